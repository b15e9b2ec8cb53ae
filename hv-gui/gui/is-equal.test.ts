/*
 * Runs isEqual over a table of value pairs, chiefly ones whose members lead back to where they
 * came from, where a comparison without memory would never end.
 */
import { expect, test } from 'vitest';
import { Size } from '../model/size';
import { isEqual } from './is-equal';

/**
 * Object.assign returns context itself, so context.host.context is context again.
 */
const circle = (name: string) => {
  const context: Record<string, unknown> = { name };
  return Object.assign(context, { host: { context } });
};

/** A chain whose last link leads back to the first. */
const ring = (links: number) => {
  // With one link, (0 + 1) % 1 is 0 and the link points at itself. Against a ring of two, the
  // first pair comes round again after two steps and counts as equal.
  const chain: { next?: unknown }[] = Array.from({ length: links }, () => ({}));
  chain.forEach((link, index) => (link.next = chain[(index + 1) % links]));
  return chain[0];
};

test.each([
  ['sizes by content', new Size(1, 2), new Size(1, 2), true],
  ['another size', new Size(1, 2), new Size(2, 1), false],
  ['another class', new Size(1, 2), { width: 1, height: 2 }, false],
  ['what refers back to itself', circle('a'), circle('a'), true],
  ['rings of different lengths', ring(1), ring(2), true],
  ['a difference inside of it', circle('a'), circle('b'), false],
  ['maps by their entries', { cache: new Map([['a', 1]]) }, { cache: new Map([['a', 2]]) }, false],
  ['nothing and something', undefined, new Size(), false],
  ['a member that is missing', { a: undefined, b: 1 }, { b: 1, c: undefined }, false],
])('%s', (_, a, b, equal) => expect(isEqual(a, b)).toBe(equal));
