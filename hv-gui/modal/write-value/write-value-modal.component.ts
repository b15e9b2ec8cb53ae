import { Component, ElementRef, inject, Injector, OnInit, signal } from '@angular/core';
import { first, map, timeout } from 'rxjs';
import { LOCALIZATION } from '../../localization';
import { AccessPermission } from '../../utils/access-permission.service';
import { BsModalDragDirective } from '../bs-modal-drag.directive';
import { ValueInput, WriteValueModalArgs } from './value-input';

export interface WriteValueModalResult {
  /** What to write, as the machine keeps it. */
  value: string;
  /** The text as typed. */
  showValue: string;
  enableNumericalOperation: boolean;
  /** True when the platform transforms the variable's values: what was written isn't what comes back. */
  isNumericalOperation?: boolean;
  variableRwType: AccessPermission;
}

const longestLookup = 30000;

/**
 * Takes a new value for a variable. It hands each submission to `onClosed` and then stands in its submitting state, until the caller
 * hides it or shows an error in it. Closing it doesn't take a submission back.
 */
@Component({
  selector: 'writeValueModal',
  templateUrl: './write-value-modal.component.html',
  styleUrl: '../modal.scss',
  imports: [BsModalDragDirective],
})
export class WriteValueModalComponent implements OnInit {
  args!: WriteValueModalArgs;
  onClosed?: (result: WriteValueModalResult) => void;

  protected readonly texts = inject(LOCALIZATION);
  protected readonly isSubmitting = signal(false);
  protected readonly validationErrorText = signal('');
  protected input!: ValueInput;
  private readonly injector = inject(Injector);
  private readonly dialog = inject<ElementRef<HTMLDialogElement>>(ElementRef).nativeElement;

  ngOnInit() {
    this.input = new ValueInput(this.args, this.injector);
    this.validate('');
  }

  /** Ends the submission with a message; the user can submit again once the text is checked again. */
  showValidationErrorInfo(text: string) {
    this.isSubmitting.set(false);
    this.validationErrorText.set(text);
    this.dialog.querySelector('input')?.focus();
  }

  protected validate(text: string) {
    this.validationErrorText.set(this.input.findError(text));
  }

  /** An Enter on an error takes the text up again as it stands; only the next one sends it. */
  protected checkAgain(text: string, event: Event) {
    if (!this.validationErrorText() && !(event as KeyboardEvent).repeat) return;
    event.preventDefault();
    this.validate(text);
  }

  protected changeSign(field: HTMLInputElement) {
    field.value = field.value.startsWith('-') ? field.value.slice(1) : `-${field.value.replace('+', '')}`;
    this.validate(field.value);
  }

  protected save(text: string) {
    if (this.isSubmitting()) return;
    this.isSubmitting.set(true);
    const { releasedVariableService, variableName, numericalOperation } = this.args;
    const result = { value: this.input.toWriteValue(text), showValue: text };
    if (!releasedVariableService) {
      this.onClosed?.({ ...result, enableNumericalOperation: false, variableRwType: AccessPermission.ReadWrite });
      return;
    }
    releasedVariableService
      .getVariableWithValueTransform(variableName)
      .pipe(
        first(variable => variable !== null),
        timeout(longestLookup),
        map(({ valueTransform, variableRwType }) => ({
          ...result,
          enableNumericalOperation: !!numericalOperation.enableNumericalOperation,
          isNumericalOperation: JSON.parse(valueTransform)?.Type !== 0 || undefined,
          variableRwType,
        })),
      )
      .subscribe({
        next: complete => this.onClosed?.(complete),
        error: () => this.showValidationErrorInfo(this.texts.loadFailed),
      });
  }

  protected close() {
    this.dialog.close();
  }
}
