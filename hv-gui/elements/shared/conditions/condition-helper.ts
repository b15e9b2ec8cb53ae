import { RelationalOperator } from './condition-records';

export class ConditionHelper {
  /** Compares a value with an operand. Only "equal" and "not equal" tell a text from a number. */
  static isSatisfied(operator: RelationalOperator, operand: unknown, value: number): boolean {
    switch (Number(operator)) {
      case RelationalOperator.Equal:
        return value === operand;
      case RelationalOperator.NotEqual:
        return value !== operand;
      case RelationalOperator.GreaterThan:
        return value > Number(operand);
      case RelationalOperator.LessThan:
        return value < Number(operand);
      case RelationalOperator.GreaterOrEqual:
        return value >= Number(operand);
      case RelationalOperator.LessOrEqual:
        return value <= Number(operand);
      default:
        throw new Error(`Unknown RelationalOperator:${operator}.`);
    }
  }
}
