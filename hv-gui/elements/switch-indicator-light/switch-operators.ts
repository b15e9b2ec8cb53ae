import { Observable } from 'rxjs';
import { ValueDoubt } from '../../communication/variable/variable-communicator';
import { VariableStateEnum, VariableValue } from '../../communication/variable/variable-records';
import { WriteOutcome } from '../../communication/variable/write-outcome';
import { OperationRecord } from '../../gui/gui-context';
import { BitSwitchOperation, SwitchType, WordSwitchOperation } from '../../model/element-model';
import { HalvaneDataType } from '../../model/shared/data-type/halvane-data-type';
import { OperationHelper } from '../../shared';
import { ElementContext } from '../base/element-context';
import { VariableReference } from '../shared/conditions/condition-records';
import { readBit } from '../shared/read-bit';
import { resolveVariable } from '../shared/resolve-variable';
import { SeenState } from './seen-state';

type SwitchContext = Pick<ElementContext, 'variableCommunicator' | 'variableStore' | 'signalRAppId' | 'painter'>;

interface SwitchVariable extends VariableReference {
  /** The variable can't be read: the switch works without knowing its value. */
  isWriteOnly?: boolean;
}

export interface BitSwitchSettings extends SwitchVariable {
  operation: BitSwitchOperation;
  /** Only the bit at `bitIndex` of the variable is switched. */
  isBitwiseIndex?: boolean;
  bitIndex?: number;
}

export interface WordSwitchSettings extends SwitchVariable {
  operation: WordSwitchOperation;
  operand: number;
  dataType?: HalvaneDataType;
  maxValue?: number;
  minValue?: number;
}

export type SwitchSettings =
  { type: SwitchType.Bit; settings: BitSwitchSettings } | { type: SwitchType.Word; settings: WordSwitchSettings };

/** A write on its way, and what it changes. */
export interface SwitchWrite {
  outcome: Observable<WriteOutcome>;
  change: Required<OperationRecord>['variableOptionModel'];
}

/** Works out and writes what a switch is there for. */
export abstract class SwitchOperator<S extends SwitchVariable = SwitchVariable> {
  private currentValue?: VariableValue;

  constructor(
    protected readonly settings: S,
    protected readonly context: SwitchContext,
  ) {
    if (!settings) throw new Error('settings cannot be null');
  }

  /** What a tap writes now; nothing, or NaN, when it can't be worked out. */
  protected abstract getNewValue(): number | undefined;

  /** Begins to follow the variable, of which a value may come at once. */
  follow(): void {
    const { variableCommunicator, signalRAppId } = this.context;
    if (!this.settings.isWriteOnly) {
      variableCommunicator.openVariable(this.variableName, signalRAppId).subscribe(value => this.take(value));
    }
    variableCommunicator.subscribeVariableState(this.variableName).subscribe();
  }

  protected take(value: VariableValue): void {
    this.currentValue = value;
  }

  /** What keeps the switch from working: it reckons from the machine's value, or needs somebody to stop the machine again. */
  protected get doubts(): ValueDoubt[] {
    return [];
  }

  get variableName(): string | undefined {
    return resolveVariable(this.context.variableStore, this.settings);
  }

  /** The one bit that the switch writes; the whole variable without it. */
  protected get bitIndex(): number | undefined {
    return undefined;
  }

  /** What quick taps count on from: the machine may not have shown yet what has just been written. */
  protected get expectedValue(): unknown {
    const { variableName } = this;
    return (variableName && this.context.variableCommunicator.getExpectedValue(variableName)) ?? this.currentValue?.value;
  }

  /** The greatest number that the switch can count to, if it counts. */
  protected get greatest(): number | undefined {
    return undefined;
  }

  /** Gives what a tap at that time is to write, whatever the machine says until the user has confirmed; nothing if its newest value counts. */
  noteTap(_time = performance.now()): number | undefined {
    return undefined;
  }

  canExecute(tapValue?: number): boolean {
    // A stop that was meant isn't held back by what has become of the machine's value since.
    if (tapValue === 0) return true;
    const doubt = this.context.variableCommunicator.getDoubt(this.variableName ?? '');
    if (this.doubts.some(each => each === doubt)) return false;
    return !!this.settings.isWriteOnly || this.currentValue?.state === VariableStateEnum.DataNormal;
  }

  /** Whether the machine's value is one that the switch can count on from. A longer one would lose digits on its way back. */
  canHoldValue(): boolean {
    const value = Number(this.currentValue?.value);
    return !this.greatest || Number.isNaN(value) || (value >= -this.greatest - 1 && value <= this.greatest);
  }

  execute(tapValue?: number): SwitchWrite | undefined {
    if (!this.canExecute(tapValue)) throw new Error('Can not execute.');
    const newValue = tapValue ?? this.getNewValue();
    return newValue === undefined || Number.isNaN(newValue) ? undefined : this.writeValue(newValue);
  }

  /** What is owed reaches the machine even if the line is down now. */
  writeValue(newValue: number, isOwed = false): SwitchWrite | undefined {
    const { variableName, bitIndex } = this;
    if (!variableName) return undefined;
    const { variableCommunicator } = this.context;
    const write = () =>
      bitIndex === undefined
        ? variableCommunicator.write(variableName, newValue)
        : variableCommunicator.writeWordByBit(variableName, bitIndex, newValue);
    return {
      outcome: isOwed ? variableCommunicator.writeSurely(variableName, newValue, bitIndex) : write(),
      change: { variableName, originValue: this.currentValue?.value, newValue },
    };
  }
}

class BitSwitchOperator extends SwitchOperator<BitSwitchSettings> {
  private readonly isToggle = this.settings.operation === BitSwitchOperation.Inverse;
  private readonly seen = new SeenState(this.context.painter);

  protected override get bitIndex() {
    return this.settings.isBitwiseIndex ? (this.settings.bitIndex ?? 0) : undefined;
  }

  protected override get doubts(): ValueDoubt[] {
    return this.isToggle || this.settings.operation === BitSwitchOperation.Restoration ? ['offline'] : [];
  }

  protected override take(value: VariableValue): void {
    super.take(value);
    if (this.isToggle && value.state === VariableStateEnum.DataNormal) this.seen.note(this.isOff(value.value));
  }

  override noteTap(time = performance.now()) {
    switch (this.settings.operation) {
      case BitSwitchOperation.On:
        return 1;
      case BitSwitchOperation.Off:
        return 0;
      case BitSwitchOperation.Inverse: {
        const isOff = this.seen.tap(time);
        return isOff === undefined ? undefined : Number(isOff);
      }
      default:
        return undefined;
    }
  }

  protected getNewValue() {
    const { operation } = this.settings;
    if (!(operation in BitSwitchOperation)) throw new Error(`Unknown BitSwitchOperation:${operation}`);
    return this.noteTap();
  }

  /** As lights show it: some machines say `false` for 0, and any text is on. Where nothing is known, nothing may start. */
  private isOff(value: unknown): boolean {
    if (!String(value ?? '').trim()) return false;
    return this.bitIndex === undefined ? value === 0 || value === false : !readBit(value, this.bitIndex);
  }
}

class WordSwitchOperator extends SwitchOperator<WordSwitchSettings> {
  protected override get doubts(): ValueDoubt[] {
    const { operation, isWriteOnly } = this.settings;
    return isWriteOnly || operation === WordSwitchOperation.SetConstant ? [] : ['offline', 'unheard'];
  }

  protected override get greatest() {
    const { operation, dataType } = this.settings;
    if (operation === WordSwitchOperation.SetConstant || dataType === HalvaneDataType.Float) return undefined;
    return dataType === HalvaneDataType.Int32 ? 2 ** 31 - 1 : Number.MAX_SAFE_INTEGER;
  }

  protected getNewValue() {
    const { operation, operand, dataType, maxValue, minValue, isWriteOnly } = this.settings;
    // No value isn't zero: counting from there would reset the machine's.
    const known = isWriteOnly ? '' : String(this.expectedValue ?? '').trim();
    const value = known ? Number(known) : NaN;
    switch (operation) {
      case WordSwitchOperation.SetConstant:
        // An operand that the screen has left empty would reach the machine as 0.
        return String(operand ?? '') ? operand : undefined;
      case WordSwitchOperation.Add:
        return OperationHelper.add(value, Number(operand), dataType, maxValue);
      case WordSwitchOperation.Subtract:
        return OperationHelper.subtract(value, Number(operand), dataType, minValue);
      default:
        throw new Error(`Unknown WordSwitchOperator:${operation}`);
    }
  }
}

export function createSwitchOperator(context: SwitchContext, settings?: Partial<SwitchSettings>): SwitchOperator {
  const operator = chooseOperator(context, settings);
  operator.follow();
  return operator;
}

function chooseOperator(context: SwitchContext, { type, settings }: Partial<SwitchSettings> = {}): SwitchOperator {
  if (type === SwitchType.Bit) return new BitSwitchOperator(settings as BitSwitchSettings, context);
  if (type === SwitchType.Word) return new WordSwitchOperator(settings as WordSwitchSettings, context);
  throw new Error(`Unknown switchType:${type}`);
}
