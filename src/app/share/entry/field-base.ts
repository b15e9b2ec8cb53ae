import { booleanAttribute, Directive, ElementRef, inject, input, output } from '@angular/core';
import { AppComponentBase } from '../app-component-base';

/** What the shared fields have in common. They join a form by `[formField]`, which sets all but the first three inputs. */
@Directive({ host: { '(focusout)': 'touch.emit()' } })
export abstract class FieldBase extends AppComponentBase {
  readonly label = input.required<string>();
  readonly hint = input('');
  /** Shown in the empty field. Without one, the label stands there. */
  readonly placeholder = input('');
  readonly required = input(false, { transform: booleanAttribute });
  readonly disabled = input(false, { transform: booleanAttribute });
  readonly readonly = input(false, { transform: booleanAttribute });
  readonly errors = input([], {
    transform: (errors: readonly (string | { message?: string })[]) =>
      errors.map(error => (typeof error === 'string' ? { message: error } : error)),
  });
  /** Errors wait until a field of a form has been left once. */
  readonly touched = input(true);
  readonly touch = output();

  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  focus(): void {
    this.element.querySelector<HTMLElement>('[appControl]')?.focus();
  }
}
