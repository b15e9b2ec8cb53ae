import { booleanAttribute, Component, input, model, output } from '@angular/core';
import { AppComponentBase } from '../app-component-base';

export interface Chip<T> {
  value: T;
  /** The key of its name, or the words themselves. */
  name: string;
  /** How many there are, as it stands behind the name. */
  count?: string;
}

/** A few choices side by side, of which one is taken, or several where `taken` says which. */
@Component({
  selector: 'choice-chips',
  template: `
    @for (choice of choices(); track choice.value) {
      @let isTaken = taken()?.includes(choice.value) ?? choice.value === value();
      <button
        type="button"
        [class]="isTaken ? 'selected-chip' : 'default-chip'"
        [attr.aria-pressed]="isTaken"
        (click)="choose(choice.value)"
      >
        {{ verbatim() ? choice.name : l(choice.name) }}{{ choice.count }}
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      gap: 8px;
    }

    button {
      flex: auto;
      overflow: hidden;
      min-width: 4rem;
      min-height: 44px;
      padding: 0 8px;
      border-radius: 8px;
      font: inherit;
      font-size: 0.8125rem;
      text-overflow: ellipsis;
      white-space: nowrap;
    }

    .default-chip {
      background: var(--chip-bg-default-color);
      color: var(--chip-label-default-color);
    }

    .selected-chip {
      background: var(--chip-bg-selected-color);
      color: var(--chip-label-selected-color);
    }
  `,
  host: { '[style.--per-row]': 'perRow()' },
})
export class ChipsComponent<T> extends AppComponentBase {
  readonly choices = input.required<readonly Chip<T>[]>();
  readonly value = model<T>();
  readonly taken = input<readonly T[]>();
  /** Whether a second tap takes the choice back. */
  readonly canBeNone = input(false, { transform: booleanAttribute });
  /** For words of the server, which may happen to be the key of a text. */
  readonly verbatim = input(false, { transform: booleanAttribute });
  /** Among the choices of a filter, where it is three unless said otherwise. */
  readonly perRow = input<number>();
  readonly tapped = output<T>();

  protected choose(value: T): void {
    this.value.set(this.canBeNone() && value === this.value() ? undefined : value);
    this.tapped.emit(value);
  }
}
