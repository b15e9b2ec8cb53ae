/**
 * What has become of a write: the server has taken it; it has surely never left the phone; it may have arrived, but the line went before an
 * answer came; or it has failed otherwise, such as when the server has said no.
 */
export type WriteOutcome = 'taken' | 'unsent' | 'unanswered' | 'refused';
