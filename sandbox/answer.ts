/** What goes over the wire in the end. Routes that return one say themselves how it looks; everything else is sent as their service sends results. */
export class Answer {
  constructor(
    readonly body: string | Uint8Array,
    readonly type = 'application/json; charset=utf-8',
    readonly status = 200,
  ) {}

  static json(value: unknown, status = 200) {
    return new Answer(value === undefined ? '' : JSON.stringify(value), undefined, status);
  }

  static svg(markup: string) {
    return new Answer(markup, 'image/svg+xml');
  }
}

/** A request that the server understood and won't carry out; the message is meant for the user. */
export class Refusal extends Error {
  constructor(
    message: string,
    /** The app tells some refusals apart by their code. */
    readonly reason: { details?: string; status?: number; code?: number | string } = {},
  ) {
    super(message);
  }
}
