export class GetVariableNameArgs {
  constructor(
    readonly name?: string,
    readonly groupName?: string,
    readonly code?: string | number,
  ) {}
}

export interface VariableStore {
  /** The platform's name of the variable, or nothing when the released screen maps none to it. */
  getVariableName(args: GetVariableNameArgs): string | undefined;
}
