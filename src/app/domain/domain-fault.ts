import { HttpReply } from '../../abp/http/http-reply';
import { LostConnection } from '../../abp/http/lost-connection';
import { failureText } from '../share/calls/failure-text';
import { AppHelper } from '../share/helpers/app-helper';

interface DomainFault {
  /** The key of what to tell. */
  words: string;
  /** What the domain's own server has said. */
  reason?: string;
}

/** Why a domain hasn't passed. A right one may have a server that is slow or out of order. */
export async function domainFault(failure: unknown): Promise<DomainFault> {
  const isSilent = failure instanceof HttpReply ? failure.status >= 500 : failure instanceof LostConnection;
  if (!isSilent) {
    const isRefusal = !(failure instanceof Error || failure instanceof HttpReply);
    return { words: 'Domain.InCorrect', reason: isRefusal ? failureText(failure) : undefined };
  }
  const words = await AppHelper.whyUnanswered();
  // No server stands behind a name that fails at once, unless the phone has no line.
  const isNobodyThere = words === 'ServerException' && failure instanceof LostConnection && !failure.isLate;
  return { words: isNobodyThere ? 'Domain.InCorrect' : words };
}
