import { expect, test } from 'vitest';
import { getWebAddress } from './hyperlink-element';

test.each([
  ['example.com', 'http://example.com'],
  ['https://example.com', 'https://example.com'],
  ['HTTPS://example.com', 'http://HTTPS://example.com'],
  ['http://', 'http://http://'],
])('the link %s opens %s', (address, opened) => expect(getWebAddress(address)).toBe(opened));
