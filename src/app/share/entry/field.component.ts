import { Component, computed, contentChild, Directive, inject, input, Signal } from '@angular/core';

/** A field of a form is one, and so is each of the shared fields. */
export interface FieldLook {
  required: Signal<boolean>;
  disabled: Signal<boolean>;
  touched: Signal<boolean>;
  errors: Signal<readonly { message?: string }[]>;
  wrong?: Signal<boolean>;
}

let count = 0;

/** What is typed into or pressed: by this, those who hear the page learn what belongs to it. */
@Directive({
  selector: '[appControl]',
  host: {
    '[id]': 'field.id',
    '[attr.disabled]': "field.of().disabled() ? '' : null",
    '[attr.aria-labelledby]': "field.id + '-label'",
    '[attr.aria-describedby]': "field.id + '-notes'",
    '[attr.aria-required]': 'field.of().required()',
    '[attr.aria-invalid]': 'field.isWrong()',
  },
})
export class ControlDirective {
  protected readonly field = inject(FieldComponent);
}

/**
 * The frame of a field: its name, whether it must be filled in, what helps to do so and what is wrong. It takes any control. Room
 * for one line of errors is kept free, so nothing moves when it comes.
 */
@Component({
  selector: 'app-field',
  templateUrl: './field.component.html',
  styleUrl: './field.component.scss',
  host: { '[attr.role]': "control() ? null : 'group'", '[attr.aria-labelledby]': "control() ? null : id + '-label'" },
})
export class FieldComponent {
  readonly label = input.required<string>();
  readonly hint = input('');
  readonly of = input.required<FieldLook>();

  readonly id = `field-${++count}`;
  protected readonly control = contentChild(ControlDirective);
  protected readonly messages = computed(() =>
    this.of().touched()
      ? this.of()
          .errors()
          .flatMap(({ message }) => message || [])
      : [],
  );
  readonly isWrong = computed(() => this.messages().length > 0 || this.of().wrong?.() === true);
}
