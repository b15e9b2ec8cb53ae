import { booleanAttribute, Component, input, model } from '@angular/core';
import { ControlDirective, FieldComponent } from './field.component';
import { TextBase } from './field-base';

/** One line to type into. Whatever stands in the element is shown at the end of the line; with the attribute `lead`, at its start. */
@Component({
  selector: 'app-text-field',
  imports: [ControlDirective, FieldComponent],
  templateUrl: './text-field.component.html',
  styleUrl: './text-field.component.scss',
})
export class TextFieldComponent<T extends string | null = string> extends TextBase<T> {
  /** Marks the field when the words for it are shown elsewhere. */
  readonly wrong = input(false);
  readonly type = model<'text' | 'password' | 'tel'>('text');
  /** Offers to show a hidden text. */
  readonly eye = input(false, { transform: booleanAttribute });
  /** By these the phone's password manager knows what to fill in and what to keep. */
  readonly name = input<string>();
  readonly autocomplete = input('off');
  /** Which keyboard comes up. */
  readonly keyboard = input<'text' | 'numeric' | 'decimal' | 'email' | 'url'>('text');
  readonly enterKey = input<'next' | 'done' | 'go' | 'send'>('next');

  protected toggle(): void {
    this.type.update(type => (type === 'password' ? 'text' : 'password'));
  }
}
