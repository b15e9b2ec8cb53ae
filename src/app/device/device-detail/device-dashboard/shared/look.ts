/** How a code of the servers is shown: its text key and its colour. Filters offer it by the same name. */
export interface Look<T extends number = number> {
  value: T;
  name: string;
  colour?: string;
}

export const stateColour = (number: number) => `var(--default-state-color${number})`;
