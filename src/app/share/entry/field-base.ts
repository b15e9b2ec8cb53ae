import { booleanAttribute, computed, Directive, ElementRef, inject, input, model, output } from '@angular/core';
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

/** What those have in common that are typed into. */
@Directive()
export abstract class TextBase<T extends string | null> extends FieldBase {
  /** Null, where a form allows it, until somebody types. */
  readonly value = model('' as T);
  /** How much can be typed. A form's rule for the length lets people type on, and tells them. */
  readonly limit = input<number>();

  /** Why nothing more can be typed. */
  protected readonly full = computed(() => {
    const value = this.limit();
    return value && (this.value()?.length ?? 0) >= value ? this.l('WorkOrder.EnterUpLeastCharts', { value }) : '';
  });
}
