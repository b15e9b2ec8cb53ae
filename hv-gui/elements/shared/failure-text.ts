/** What a failed load says about itself, if anything. */
export function getFailureText(failure: unknown): string | undefined {
  const message = failure && typeof failure === 'object' && 'message' in failure ? failure.message : failure;
  return typeof message === 'string' && message ? message : undefined;
}
