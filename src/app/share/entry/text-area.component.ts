import { Component, input, model } from '@angular/core';
import { ControlDirective, FieldComponent } from './field.component';
import { FieldBase } from './field-base';

/** Room for a longer text. It grows with what is typed. */
@Component({
  selector: 'app-text-area',
  imports: [ControlDirective, FieldComponent],
  template: `
    <app-field [label]="label()" [hint]="hint()" [of]="this">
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
export class TextAreaComponent<T extends string | null = string> extends FieldBase {
  /** Null, where a form allows it, until somebody types. */
  readonly value = model('' as T);
  readonly rows = input(3);
  /** How much can be typed. A form's rule for the length lets people type on, and tells them. */
  readonly limit = input<number>();
}
