/** Where in the course of a work item an event stands. */
export enum ProgressEventState {
  Start = 0,
  Processing = 1,
  End = 2,
}

/** A node of the timeline, in words. */
export class ProgressEvent {
  constructor(
    readonly title: string,
    readonly handler: string,
    readonly content: string,
    readonly time: string,
    readonly state = ProgressEventState.Start,
    /** A remark. */
    readonly details?: string,
  ) {}
}
