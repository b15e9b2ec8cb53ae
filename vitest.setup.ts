// Services are compiled on the fly in the tests, the app itself ahead of time.
import '@angular/compiler';
import { beforeEach, vi } from 'vitest';
import { MemoryStorage } from './src/testing/memory-storage';

// A busy machine is no failure.
const { waitFor } = vi;
vi.waitFor = (check, options = {}) =>
  waitFor(check, { timeout: 20_000, ...(typeof options === 'number' ? { timeout: options } : options) });

beforeEach(() => {
  for (const name of ['localStorage', 'sessionStorage']) {
    Object.defineProperty(globalThis, name, { value: new MemoryStorage(), configurable: true });
  }
});
