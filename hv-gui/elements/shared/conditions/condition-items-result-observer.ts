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
  RelationType,
  WordConditionModel,
} from './condition-records';
import { WordConditionItemObserver } from './word-condition-item-observer';

interface RelationConditionResult {
  key: number;
  relationType: RelationType;
  value: boolean;
  /** Missing until the condition has reported. */
  state?: VariableState;
}

/**
 * Follows a list of conditions and emits after every report of any of them whether the list holds.
 * Only conditions that have reported count, from a start of true: nothing waits for a machine that stays silent. What must wait asks
 * whether the list is sure to hold.
 */
export class ConditionItemsResultObserver {
  readonly conditionResultChanged = new Subject<ConditionItemsResult>();
  /** In the order in which the conditions last reported. */
  private readonly conditionResults = new Map<number, RelationConditionResult>();
  /** The same, but with all conditions: those that haven't reported since the line came up don't hold. */
  private readonly sureResults = new Map<number, RelationConditionResult>();

  constructor(
    private readonly sourceConditionItems: ConditionItemModel[] | undefined,
    private readonly variableCommunicator: VariableCommunicator,
    private readonly variableStore: VariableStore,
  ) {}

  requestData(appId = ''): void {
    const items = [...(this.sourceConditionItems ?? [])].sort((a, b) => a.index - b.index);
    const forget = () => {
      this.sureResults.clear();
      items.forEach(({ relationType }, key) => this.sureResults.set(key, { key, relationType: Number(relationType), value: false }));
    };
    forget();
    items.forEach((item, key) => {
      const observer = this.createItemObserver(item);
      observer.conditionEffectiveChanged.subscribe(({ state, value }) => {
        const result = { key, relationType: Number(item.relationType), value, state };
        for (const results of [this.conditionResults, this.sureResults]) {
          results.delete(key);
          results.set(key, result);
        }
        this.emitConditionResult();
      });
      observer.requestData(appId);
    });
    // While the line was down, the machine may have changed.
    this.variableCommunicator.connected?.subscribe(() => {
      forget();
      if (this.conditionResults.size) this.emitConditionResult();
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
    const results = sort(this.conditionResults);
    const states = results.flatMap(({ state }) => state ?? []);
    this.conditionResultChanged.next(new ConditionItemsResult(states, join(results), join(sort(this.sureResults))));
  }
}

/** Conditions without a relation come first, in the order in which they last reported. Unknown relations take no part. */
function sort(results: Map<number, RelationConditionResult>): RelationConditionResult[] {
  const [first, joined] = [[RelationType.None], [RelationType.And, RelationType.Or]].map(types =>
    [...results.values()].filter(({ relationType }) => types.includes(relationType)),
  );
  return [...first, ...joined.sort((a, b) => a.key - b.key)];
}

function join(results: RelationConditionResult[]): boolean {
  return results.reduce((holds, { relationType, value }) => {
    if (relationType === RelationType.None) return value;
    return relationType === RelationType.Or ? holds || value : holds && value;
  }, true);
}
