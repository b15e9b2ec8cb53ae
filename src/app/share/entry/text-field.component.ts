import { booleanAttribute, Component, ElementRef, input, model, viewChild } from '@angular/core';

/**
 * One line to type into, with what is wrong with it below. Room for one line of errors is kept free, so nothing moves when it
 * comes. Whatever stands in the element is shown at the end of the line; with the attribute `lead`, at its start.
 */
@Component({ selector: 'app-text-field', templateUrl: './text-field.component.html', styleUrl: './text-field.component.scss' })
export class TextFieldComponent {
  readonly value = model('');
  /** Shown in the empty field, and small above what is typed. */
  readonly label = input.required<string>();
  readonly errors = input<string[]>([]);
  /** Marks the field when the words for it are shown elsewhere. */
  readonly wrong = input(false);
  readonly type = model<'text' | 'password'>('text');
  /** Offers to show a hidden text. */
  readonly eye = input(false, { transform: booleanAttribute });
  readonly readOnly = input(false);
  readonly maxLength = input<number>();
  /** By these the phone's password manager knows what to fill in and what to keep. */
  readonly name = input<string>();
  readonly autocomplete = input('off');
  /** Which keyboard comes up. */
  readonly keyboard = input<'text' | 'numeric' | 'email' | 'url'>('text');
  readonly enterKey = input<'next' | 'go' | 'send'>('next');

  private readonly field = viewChild.required<ElementRef<HTMLInputElement>>('field');

  focus(): void {
    this.field().nativeElement.focus();
  }

  protected toggle(): void {
    this.type.update(type => (type === 'password' ? 'text' : 'password'));
  }
}
