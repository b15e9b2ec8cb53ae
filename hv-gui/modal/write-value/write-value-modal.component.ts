import { Component, inject, Injector, OnInit } from '@angular/core';
import { first, map, timeout } from 'rxjs';
import { AccessPermission } from '../../utils/access-permission.service';
import { BsModalDragDirective } from '../bs-modal-drag.directive';
import { longestLookup, SubmittingDialog } from '../submitting-dialog';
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

/** Takes a new value for a variable that holds numbers. */
@Component({
  selector: 'writeValueModal',
  templateUrl: './write-value-modal.component.html',
  styleUrl: '../modal.scss',
  imports: [BsModalDragDirective],
})
export class WriteValueModalComponent extends SubmittingDialog<WriteValueModalResult> implements OnInit {
  args!: WriteValueModalArgs;

  protected input!: ValueInput;
  private readonly injector = inject(Injector);

  ngOnInit() {
    this.input = new ValueInput(this.args, this.injector);
    this.validate('');
  }

  protected findError(text: string) {
    return this.input.findError(text);
  }

  protected take(field: HTMLInputElement, event: Event) {
    // What is pasted may mean thousands.
    if ((event as InputEvent).data === ',' && this.input.keyboard === 'decimal' && hasDecimalComma()) {
      const caret = field.selectionStart!;
      field.setRangeText('.', caret - 1, caret, 'end');
    }
    this.validate(field.value);
  }

  protected changeSign(field: HTMLInputElement) {
    field.value = field.value.startsWith('-') ? field.value.slice(1) : `-${field.value.replace('+', '')}`;
    this.validate(field.value);
  }

  protected submit(text: string) {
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
}

/** Where people write decimals behind a comma, a phone's number keyboard has no point. Elsewhere "1,000" is a thousand. */
function hasDecimalComma() {
  return (0.5).toLocaleString(navigator.language).includes(',');
}
