// Services are compiled on the fly in the tests, the app itself ahead of time.
import '@angular/compiler';
import { beforeEach } from 'vitest';
import { MemoryStorage } from './src/testing/memory-storage';

beforeEach(() => {
  for (const name of ['localStorage', 'sessionStorage']) {
    Object.defineProperty(globalThis, name, { value: new MemoryStorage(), configurable: true });
  }
});
