import { booleanAttribute, Component, input, output } from '@angular/core';
import { AppComponentBase } from '../../../../share/app-component-base';

interface Chip<T> {
  value: T;
  /** The key of a text, or the words themselves. */
  name: string;
}

/** One choice of a few, or none: a tap on the chosen one takes it back. */
@Component({
  selector: 'hv-chips',
  template: `
    <div class="chips" [style.--per-row]="perRow()">
      @for (chip of chips(); track chip.value) {
        <button
          type="button"
          [class]="chip.value === value() ? 'selected-chip' : 'default-chip'"
          [attr.aria-pressed]="chip.value === value()"
          (click)="valueChange.emit(chip.value === value() ? undefined : chip.value)"
        >
          {{ verbatim() ? chip.name : l(chip.name) }}
        </button>
      }
    </div>
  `,
})
export class ChipsComponent<T> extends AppComponentBase {
  readonly chips = input.required<readonly Chip<T>[]>();
  readonly perRow = input(3);
  /** For words of the server, which may happen to be the key of a text. */
  readonly verbatim = input(false, { transform: booleanAttribute });
  readonly value = input<T>();
  readonly valueChange = output<T | undefined>();
}
