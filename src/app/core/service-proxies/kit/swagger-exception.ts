/** An answer with a status that no operation expects. */
export class SwaggerException extends Error {
  readonly isSwaggerException = true;

  constructor(
    message: string,
    readonly status: number,
    readonly response: string,
    readonly headers: Headers,
    readonly result: unknown = null,
  ) {
    super(message);
  }

  static isSwaggerException(failure: unknown): failure is SwaggerException {
    return (failure as SwaggerException | null)?.isSwaggerException === true;
  }
}
