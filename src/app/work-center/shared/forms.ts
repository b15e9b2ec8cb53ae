import { linkedSignal, Signal, WritableSignal } from '@angular/core';
import { SchemaPath, validate } from '@angular/forms/signals';
import { LocalizationService } from '../../core/localization/localization.service';

/** What the user has entered for the thing that a page shows. */
export interface Entry<T = unknown> extends WritableSignal<T> {
  /** What it is for. */
  readonly id: Signal<unknown>;
  /** Whoever comes back to that thing begins anew. */
  forget(id: unknown): void;
}

/**
 * The model of a form: `entryFor(this.repairId, () => ({ memo: null as string | null }))`. What it begins with may come late, and
 * never takes the place of what the user has entered. When the page shows the next thing, that one has an entry of its own; whoever
 * comes back finds his, until it has been sent.
 */
export function entryFor<T extends object>(id: Signal<unknown>, begins: () => T): Entry<T> {
  const left = new Map<unknown, Partial<T>>();
  const entry = linkedSignal<{ id: unknown; start: T }, T>({
    source: () => ({ id: id(), start: begins() }),
    computation: ({ id, start }, before) => {
      if (before) left.set(before.source.id, changes(before.source.start, before.value));
      return { ...start, ...left.get(id) };
    },
  });
  const forget = (id: unknown) => {
    // What has just been left is kept by the next look at the entry.
    entry();
    left.delete(id);
  };
  return Object.assign(entry, { id, forget });
}

function changes<T extends object>(start: T, entry: T): Partial<T> {
  return Object.fromEntries(Object.entries(entry).filter(([name, value]) => value !== start[name as keyof T])) as Partial<T>;
}

/** The entry as servers take it: without what nobody has filled in. A text that has been emptied is sent. */
export function filledIn<T extends object>(entry: T): { [K in keyof T]?: NonNullable<T[K]> } {
  return Object.fromEntries(Object.entries(entry).filter(([, value]) => value !== null)) as { [K in keyof T]?: NonNullable<T[K]> };
}

/** A rule whose fault is told, by the text of a key, when the form is to be sent. The first one that isn't met has the word. */
export function tellUnless<T>(path: SchemaPath<T>, isRight: (entry: T) => unknown, fault: string): void {
  validate(path, ({ value }) => (isRight(value()) ? null : { kind: fault, message: LocalizationService.getString(fault) }));
}
