import { Component, input, model } from '@angular/core';
import { AppComponentBase } from '../../share/app-component-base';

/** A few choices side by side, of which one is taken. */
@Component({
  selector: 'choice-chips',
  template: `
    @for (choice of choices(); track choice) {
      <button type="button" [attr.aria-pressed]="choice.value === value()" (click)="choose(choice.value)">{{ l(choice.name) }}</button>
    }
  `,
  styles: `
    :host {
      display: flex;
      gap: 8px;
    }

    button {
      flex: auto;
      min-width: 4rem;
      min-height: 40px;
      padding: 4px 6px;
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
export class ChipsComponent extends AppComponentBase {
  /** Each with the key of its name. */
  readonly choices = input.required<readonly { value: number; name: string }[]>();
  readonly value = model<number>();
  /** Whether a second press takes the choice back. */
  readonly canBeNone = input(false);

  protected choose(value: number): void {
    this.value.set(this.canBeNone() && value === this.value() ? undefined : value);
  }
}
