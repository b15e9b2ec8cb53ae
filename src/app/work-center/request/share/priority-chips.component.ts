/*
 * Draws one button per entry of the shared priorities and keeps the chosen value in a two-way
 * model. A press goes through choose(), which sets the model, and aria-pressed follows from it,
 * which in turn selects the colours.
 */
import { Component, input, model } from '@angular/core';
import { AppComponentBase } from '../../../share/app-component-base';
import { priorities } from './request-kinds';

/** The three priorities, of which one is chosen. */
@Component({
  selector: 'priority-chips',
  template: `
    @for (priority of priorities; track priority) {
      <button type="button" [attr.aria-pressed]="priority.value === value()" (click)="choose(priority.value)">
        {{ l(priority.name) }}
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
      gap: 8px;
    }

    button {
      min-width: 4rem;
      min-height: 40px;
      padding: 4px 12px;
      border-radius: 20px;
      background: var(--chip-bg-default-color);
      color: var(--chip-label-default-color);
      font: inherit;
      font-size: 0.875rem;

      &[aria-pressed='true'] {
        background: var(--chip-bg-selected-color);
        color: var(--chip-label-selected-color);
      }
    }
  `,
})
export class PriorityChipsComponent extends AppComponentBase {
  /**
   * Undefined means that no button is pressed. HIGH is 0, so compare with === and never by
   * truthiness.
   */
  readonly value = model<number>();
  /** Whether a second press takes the choice back. */
  readonly canBeNone = input(false);

  protected readonly priorities = priorities;

  /**
   * With canBeNone, pressing 0 while 0 is chosen gives undefined. Without it the value stays 0,
   * and since a model ignores an equal value, no change is reported.
   */
  protected choose(priority: number): void {
    this.value.set(this.canBeNone() && priority === this.value() ? undefined : priority);
  }
}
