/*
 * Draws a foldable section for each group of a choice, with a checkbox button for each variable
 * and counts of chosen against total. It holds no ticks itself: a tap goes to the choice, whose
 * signals then bring the marks and counts up to date. A tick that would leave too many or none is
 * refused there, so the button stays as it was.
 */
import { Component, input } from '@angular/core';
import { AppComponentBase } from '../../../../share/app-component-base';
import { VariableChoice } from './variable-choice';

/** Has variables ticked, group by group. */
@Component({
  selector: 'hv-variable-picker',
  template: `
    <h2>{{ l(title()) }}({{ choice().chosen().length }}/{{ choice().variables().length }})</h2>
    <p>{{ l(hint()) }}</p>
    @for (group of choice().groups(); track group.name) {
      <details [open]="opened()?.includes(group.name) ?? $first">
        <summary>{{ group.name }}({{ group.chosen }}/{{ group.variables.length }})</summary>
        @for (variable of group.variables; track variable.name) {
          <button type="button" role="checkbox" [attr.aria-checked]="choice().has(variable)" (click)="choice().tick(variable)">
            {{ variable.name }}
          </button>
        }
      </details>
    }
  `,
  styleUrl: './variable-picker.component.scss',
})
export class VariablePickerComponent extends AppComponentBase {
  readonly choice = input.required<VariableChoice>();
  /**
   * A key, not the text itself: the template puts it through l, as it does the hint.
   */
  readonly title = input.required<string>();
  readonly hint = input.required<string>();
  /** The groups that are open at first; without them it is the first one. */
  readonly opened = input<string[]>();
}
