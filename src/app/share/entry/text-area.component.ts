/*
 * Typing writes the textarea's text to `value`, which flows back into it and into `data-text` on
 * the span around it. A non-empty `full()` takes the hint's place, and without a placeholder the
 * label stands in for it.
 */
import { Component, input } from '@angular/core';
import { ControlDirective, FieldComponent } from './field.component';
import { TextBase } from './field-base';

/** Room for a longer text. It grows with what is typed. */
@Component({
  selector: 'app-text-area',
  imports: [ControlDirective, FieldComponent],
  template: `
    <app-field [label]="label()" [hint]="full() || hint()" [of]="this">
      <span class="text" [attr.data-text]="value()" [style.min-height.rem]="rows() * 1.4">
        <textarea
          #field
          appControl
          [class.bare]="!placeholder()"
          [value]="value()"
          rows="1"
          [readOnly]="readonly()"
          [placeholder]="placeholder() || label()"
          [attr.maxlength]="limit()"
          (input)="value.set($any(field.value))"
        ></textarea>
      </span>
    </app-field>
  `,
  styleUrl: './text-area.component.scss',
})
export class TextAreaComponent<T extends string | null = string> extends TextBase<T> {
  /**
   * Sets only the least height: 3 gives the span 3 * 1.4 = 4.2rem, while the textarea's own `rows`
   * stays 1.
   */
  readonly rows = input(3);
}
