/*
 * Draws a field whose value is picked rather than typed, and holds the inputs that such fields
 * share. The drawn part takes its label, flags and errors from the field that hosts it, keeps no
 * value, and only reports presses, upon which the host acts.
 */
import { booleanAttribute, Component, Directive, input, output } from '@angular/core';
import { AppComponentBase } from '../app-component-base';
import { ControlDirective, FieldComponent } from './field.component';
import { FieldBase } from './field-base';

/** What takes the place of a value that is cleared: a text becomes the empty one. */
export function emptied<T>(value: T): T | null {
  // Goes by the value at hand, not by its type: 'abc' becomes '', while 5 becomes null and null
  // stays null.
  return typeof value === 'string' ? ('' as T) : null;
}

/** What the fields have in common whose value is picked on a sheet. */
@Directive()
export abstract class PickBase extends FieldBase {
  /** Offers to empty the field. */
  readonly clearable = input(false, { transform: booleanAttribute });
  readonly cancelText = input<string>();
  readonly doneText = input<string>();
}

/** Shows what has been picked. A press opens the sheet. */
@Component({
  selector: 'app-picked',
  imports: [ControlDirective, FieldComponent],
  template: `
    <app-field [label]="of().label()" [hint]="of().hint()" [of]="of()">
      <button
        appControl
        type="button"
        role="combobox"
        aria-haspopup="dialog"
        [attr.aria-expanded]="isOpen()"
        [class.bare]="!text() && !of().placeholder()"
        (click)="of().readonly() || open.emit()"
      >
        @if (text()) {
          {{ text() }}
        } @else {
          <span class="placeholder">{{ of().placeholder() }}</span>
        }
      </button>
      @if (of().clearable() && text() && !of().disabled() && !of().readonly()) {
        <button end type="button" class="clear" [attr.aria-label]="l('Delete')" (click)="clear.emit()">
          <svg viewBox="0 0 24 24"><path d="m7 7 10 10M17 7 7 17" /></svg>
        </button>
      }
    </app-field>
  `,
  styles: `
    [appControl] {
      white-space: pre-line;
      overflow-wrap: anywhere;
    }

    .placeholder {
      color: var(--default-text-color3);
    }

    .clear {
      display: flex;
      align-items: center;
      justify-content: center;
      flex: none;
      width: 44px;
      height: 44px;
      margin-inline-end: -12px;
      padding: 0;
      background: none;
      color: var(--default-text-color2);

      svg {
        width: 20px;
        fill: none;
        stroke: currentcolor;
        stroke-width: 2;
        stroke-linecap: round;
      }
    }
  `,
})
export class PickedComponent extends AppComponentBase {
  /**
   * The hosting field itself, handed on to the frame, so that its signals are read there directly.
   */
  readonly of = input.required<PickBase>();
  /**
   * While this is empty, the placeholder stands in and nothing can be cleared.
   */
  readonly text = input.required<string>();
  /**
   * Only tells screen readers the state; it opens nothing.
   */
  readonly isOpen = input.required<boolean>();
  /**
   * Silent while the field is read-only; when disabled, the button itself takes no press.
   */
  readonly open = output();
  readonly clear = output();
}
