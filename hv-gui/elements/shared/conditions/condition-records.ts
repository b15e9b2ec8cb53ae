import { VariableState } from '../../../communication/variable/variable-records';

export enum ConditionType {
  Bit = 0,
  Word = 1,
}

/** How a condition joins what stands before it. Some screens hold the number as a text. */
export enum RelationType {
  None = 0,
  And = 1,
  Or = 2,
}

export enum RelationalOperator {
  Equal = 0,
  NotEqual = 1,
  GreaterThan = 2,
  LessThan = 3,
  GreaterOrEqual = 4,
  LessOrEqual = 5,
}

export enum VariableValueType {
  Constant = 0,
  Variable = 1,
}

export enum BitConditonLogic {
  Off = 0,
  On = 1,
}

/** How the settings of conditions, movements and switches name a variable. */
export interface VariableReference {
  variableName?: string;
  variableGroupName?: string;
  dataSourceCode?: string | number;
  variableVersion?: number;
}

export interface BitConditionModel extends VariableReference {
  bitConditionLogic: BitConditonLogic;
  isBitwiseIndex?: boolean;
  /** 0 is the least significant bit. */
  bitIndex?: number;
}

export interface ConditionOperandModel extends VariableReference {
  valueType: VariableValueType;
  constValue?: number | string;
  operator: RelationalOperator;
}

export interface WordConditionModel extends VariableReference {
  relationType: RelationType;
  baseVariableValue: ConditionOperandModel;
  /** The second operand, under the name that screens know. */
  realtionVariableValue?: ConditionOperandModel;
}

export interface ConditionItemModel {
  index: number;
  conditionType: ConditionType;
  relationType: RelationType;
  condition: BitConditionModel | WordConditionModel;
}

/** One report of one condition. */
export interface RelationConditionResultState {
  state: VariableState;
  value: boolean;
}

/** Whether a list of conditions holds, with the states of the variables that took part. */
export class ConditionItemsResult {
  constructor(
    readonly states: VariableState[],
    readonly value: boolean,
    /** Whether it holds even if those that haven't reported don't. */
    readonly isSure: boolean,
  ) {}
}
