/** One number space for the communication state of a variable (0 to 3) and the quality of a value (9 and 99). */
export enum VariableStateEnum {
  Normal = 0,
  Offline = 1,
  Unbind = 3,
  DataNormal = 9,
  Abnormal = 99,
}

export class VariableValue {
  constructor(
    readonly variableName: string,
    readonly state?: VariableStateEnum,
    readonly value?: number | string,
    readonly timeStamp?: string,
  ) {}
}

/** The communication state of a variable; absent until the machine has reported one. */
export class VariableState {
  constructor(
    readonly variableName: string,
    readonly state?: VariableStateEnum,
  ) {}
}

/** A variable as a screen names it: on its data source, or, with a `variableVersion`, by the platform's own name. */
export class VariableDefinition {
  readonly groupName?: string;
  readonly dataSourceCode: string | number;
  readonly variableVersion?: number;

  constructor(
    readonly name: string,
    groupName?: string | null,
    dataSourceCode?: string | number | null,
    variableVersion?: number | null,
  ) {
    this.groupName = groupName || undefined;
    this.dataSourceCode = dataSourceCode || 0;
    this.variableVersion = variableVersion || undefined;
  }
}
