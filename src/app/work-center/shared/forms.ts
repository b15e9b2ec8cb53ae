import { computed, linkedSignal, Signal, signal, untracked, WritableSignal } from '@angular/core';
import { SchemaPath, validate } from '@angular/forms/signals';
import { LocalizationService } from '../../core/localization/localization.service';
import { Draft, draftFor } from './drafts';

/** What the user has entered for the thing that a page shows. */
export interface Entry<T = unknown, F = unknown> extends WritableSignal<T> {
  readonly draft: Signal<Draft | undefined>;
  readonly files: Signal<F>;
}

/** `Uploads`, whatever they hold. */
interface Files {
  end(): void;
  leftBehind(): unknown;
  restore(left: unknown): void;
}

/**
 * The model of a form: `entryFor('done', this.repairId, () => ({ memo: null as string | null }))`. What it begins with may come late,
 * and never takes the place of what the user has entered. When the page shows the next thing, that one has an entry of its own; whoever
 * comes back finds his, until it has been taken. `makeFiles` gives the `Uploads` that belong to it.
 */
export function entryFor<T extends object, F extends Files | undefined = undefined>(
  form: string,
  id: Signal<unknown>,
  begins: () => T,
  makeFiles = () => undefined as F,
): Entry<T, F> {
  const draft = draftFor(
    () => `${form} ${id()}`,
    (left?: { entered: Partial<T>; files?: unknown }) => {
      const entered = signal<Partial<T>>(left?.entered ?? {});
      const files = makeFiles();
      if (left?.files) files?.restore(left.files);
      return {
        entered,
        files,
        end: () => files?.end(),
        leftBehind: () => (Object.keys(entered()).length ? { entered: entered(), files: files?.leftBehind() } : undefined),
      };
    },
  );
  const content = computed(() => draft()!.content);
  const entry = linkedSignal(() => ({ ...begins(), ...content().entered() }));
  // It has no value of its own.
  const set = (value: T) => untracked(() => content().entered.set(changes(begins(), value)));
  const update = (change: (value: T) => T) => set(change(untracked(entry)));
  return Object.assign(entry, { draft, files: computed(() => content().files), set, update });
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
