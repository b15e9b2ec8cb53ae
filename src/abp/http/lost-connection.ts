/** No answer came, or only a part of one: there is no line, it was cut, or the server took too long. */
export class LostConnection extends Error {
  constructor(
    reason: string,
    /** Whether the request may have reached its server all the same, which then has done what it was asked for. */
    readonly mayHaveArrived = true,
    /** Whether it has been waited for in vain: a server there may just be slow. */
    readonly isLate = false,
  ) {
    super(reason);
  }
}
