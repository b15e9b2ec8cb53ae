import { signal } from '@angular/core';
import { expect, test } from 'vitest';
import { entryFor, filledIn } from './forms';

test('each thing has an entry of its own until it has been sent, and what comes late never takes the place of what was typed', () => {
  const id = signal(1);
  const contact = signal<string | null>(null);
  const entry = entryFor(id, () => ({ memo: null as string | null, contact: contact(), phone: contact() }));
  entry.update(begun => ({ ...begun, memo: 'Leaks', contact: '' }));
  contact.set('Ann');
  expect(entry()).toEqual({ memo: 'Leaks', contact: '', phone: 'Ann' });
  id.set(2);
  expect(entry()).toEqual({ memo: null, contact: 'Ann', phone: 'Ann' });
  id.set(1);
  expect(entry()).toEqual({ memo: 'Leaks', contact: '', phone: 'Ann' });
  id.set(2);
  entry.forget(1);
  id.set(1);
  expect(entry().memo).toBeNull();
});

test('a text that was emptied is sent, one that was never typed is not', () => {
  expect(filledIn({ memo: '', reason: null, isDone: false })).toEqual({ memo: '', isDone: false });
});
