import { Component, input, model } from '@angular/core';
import { AppComponentBase } from '../../share/app-component-base';

export interface Chip<T> {
  value: T;
  /** The key of its name. */
  name: string;
  /** How many there are, as it stands behind the name. */
  count?: string;
}

/** A few choices side by side, of which one is taken. */
@Component({
  selector: 'choice-chips',
  template: `
    @for (choice of choices(); track choice.value) {
      <button type="button" [attr.aria-pressed]="choice.value === value()" (click)="choose(choice.value)">
        {{ l(choice.name) }}{{ choice.count }}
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
      min-width: 4rem;
      min-height: 40px;
      padding: 4px 8px;
      border-radius: 20px;
      background: var(--chip-bg-default-color);
      color: var(--chip-label-default-color);
      font: inherit;
      font-size: 0.8125rem;

      &[aria-pressed='true'] {
        background: var(--chip-bg-selected-color);
        color: var(--chip-label-selected-color);
      }
    }
  `,
})
export class ChipsComponent<T> extends AppComponentBase {
  readonly choices = input.required<readonly Chip<NoInfer<T>>[]>();
  readonly value = model<T>();
  /** Whether a second press takes the choice back. */
  readonly canBeNone = input(false);

  protected choose(value: T): void {
    this.value.set(this.canBeNone() && value === this.value() ? undefined : value);
  }
}
