import { Subject } from 'rxjs';
import { VariableCommunicator } from '../../../communication/variable/variable-communicator';
import { VariableState } from '../../../communication/variable/variable-records';
import { VariableStore } from '../../../config/variable';
import { BitConditionItemObserver } from './bit-condition-item-observer';
import {
  BitConditionModel,
  ConditionItemModel,
  ConditionItemsResult,
  ConditionType,
  RelationConditionResultState,
  RelationType,
  WordConditionModel,
} from './condition-records';
import { WordConditionItemObserver } from './word-condition-item-observer';

interface RelationConditionResult {
  key: number;
  relationType: RelationType;
  result: RelationConditionResultState;
}

/**
 * Follows a list of conditions and emits after every report of any of them whether the list holds.
 * Only conditions that have reported count, from a start of true: nothing waits for a machine that stays silent.
 */
export class ConditionItemsResultObserver {
  readonly conditionResultChanged = new Subject<ConditionItemsResult>();
  /** In the order in which the conditions last reported. */
  private readonly conditionResults = new Map<number, RelationConditionResult>();

  constructor(
    private readonly sourceConditionItems: ConditionItemModel[] | undefined,
    private readonly variableCommunicator: VariableCommunicator,
    private readonly variableStore: VariableStore,
  ) {}

  requestData(appId = ''): void {
    const items = [...(this.sourceConditionItems ?? [])].sort((a, b) => a.index - b.index);
    items.forEach((item, key) => {
      const observer = this.createItemObserver(item);
      observer.conditionEffectiveChanged.subscribe(result => {
        this.conditionResults.delete(key);
        this.conditionResults.set(key, { key, relationType: Number(item.relationType), result });
        this.emitConditionResult();
      });
      observer.requestData(appId);
    });
  }

  private createItemObserver({ conditionType, condition }: ConditionItemModel) {
    switch (conditionType) {
      case ConditionType.Bit:
        return new BitConditionItemObserver(condition as BitConditionModel, this.variableCommunicator, this.variableStore);
      case ConditionType.Word:
        return new WordConditionItemObserver(condition as WordConditionModel, this.variableCommunicator, this.variableStore);
      default:
        throw new Error(`Unknown ConditionType :${conditionType}`);
    }
  }

  private emitConditionResult(): void {
    const results = [...this.conditionResults.values()];
    const states: VariableState[] = [];
    let value = true;
    for (const { relationType, result } of results) {
      if (relationType !== RelationType.None) continue;
      value = result.value;
      states.push(result.state);
    }
    for (const { relationType, result } of results.sort((a, b) => a.key - b.key)) {
      if (relationType === RelationType.Or) value ||= result.value;
      else if (relationType === RelationType.And) value &&= result.value;
      else continue;
      states.push(result.state);
    }
    this.conditionResultChanged.next(new ConditionItemsResult(states, value));
  }
}
