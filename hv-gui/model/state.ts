/** How an element stands, worked out from its variables; not the variables' own numbers. */
export enum State {
  Normal = 0,
  Offline = 1,
  Unbind = 2,
  Abnormal = 3,
  Loading = 4,
  Disable = 9,
}
