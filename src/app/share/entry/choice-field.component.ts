import { Component, computed, Directive, input, linkedSignal, model, Signal } from '@angular/core';
import { Loaded } from '../calls/loaded';
import { SheetComponent } from '../sheet/sheet.component';
import { emptied, PickBase, PickedComponent } from './picked.component';

export interface Choice<T> {
  value: T;
  name: string | undefined;
}

@Directive()
abstract class ChoiceBase<T> extends PickBase {
  readonly choices = input.required<readonly Choice<T>[] | Loaded<readonly Choice<T>[]>>();

  protected abstract readonly type: 'radio' | 'checkbox';
  protected abstract readonly chosen: Signal<readonly T[]>;
  protected abstract choose(values: readonly T[]): void;

  /** What is ticked on the sheet, for as long as that is there. */
  protected readonly ticked = linkedSignal<readonly T[], readonly T[] | undefined>({
    source: () => this.chosen(),
    // A default can come with the choices, and these when the sheet is there already.
    computation: (chosen, before) => before?.value && chosen,
  });
  protected readonly offered = computed(() => {
    const choices = this.choices();
    return 'reload' in choices ? (choices.value() ?? []) : choices;
  });
  protected readonly text = computed(() => {
    const chosen = new Set(this.chosen());
    const names = this.offered().flatMap(({ value, name }) => (chosen.has(value) && name) || []);
    return names.join(', ');
  });

  /** Why there is nothing to choose from. */
  protected readonly excuse = computed(() => {
    const choices = this.choices();
    if ('reload' in choices && choices.loading()) return this.l('Loading');
    return ('reload' in choices && choices.failure()) || this.l('NoData');
  });

  protected open(): void {
    const choices = this.choices();
    if ('reload' in choices && choices.failure()) choices.reload();
    this.ticked.set(this.chosen());
  }

  protected tick(value: T): void {
    const ticked = this.ticked() ?? [];
    if (this.type === 'radio') this.ticked.set([value]);
    else this.ticked.set(ticked.includes(value) ? ticked.filter(each => each !== value) : [...ticked, value]);
  }
}

/** Has one thing chosen from a list, which may still be on its way. */
@Component({
  selector: 'app-choice-field',
  imports: [PickedComponent, SheetComponent],
  templateUrl: './choice-field.component.html',
  styleUrl: './choice-field.component.scss',
})
export class ChoiceFieldComponent<T> extends ChoiceBase<T> {
  readonly value = model<T | null>(null);
  protected readonly type = 'radio';
  protected readonly chosen = computed(() => [this.value()].filter(value => value !== null));

  protected choose(values: readonly T[]): void {
    if (values.length) this.value.set(values[0]);
    else this.value.update(emptied);
  }
}

/** Has any number of things chosen from a list. They stand in the list's order. */
@Component({
  selector: 'app-choices-field',
  imports: [PickedComponent, SheetComponent],
  templateUrl: './choice-field.component.html',
  styleUrl: './choice-field.component.scss',
})
export class ChoicesFieldComponent<T> extends ChoiceBase<T> {
  readonly value = model<readonly T[]>([]);
  protected readonly type = 'checkbox';
  protected readonly chosen = this.value;

  protected choose(values: readonly T[]): void {
    const chosen = new Set(values);
    this.value.set(this.offered().flatMap(({ value }) => (chosen.has(value) ? [value] : [])));
  }
}
