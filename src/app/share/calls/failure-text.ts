import { TimeoutError } from 'rxjs';
import { SwaggerException } from '../../core/service-proxies/kit/swagger-exception';
import { LocalizationService } from '../../core/localization/localization.service';
import { unexpectedErrorMessage } from '../../../abp/http/envelope';

interface Words {
  message?: unknown;
  details?: unknown;
}

/**
 * What to tell the user of any failure: the server's own words where it gave some. `details`, which some refusals carry beside
 * a general `message`, are told instead of it when asked for.
 */
export function failureText(failure: unknown, preferred: 'message' | 'details' = 'message'): string {
  // What browsers say of a request that came to nothing is neither for users nor in their language.
  const isBrokenOff = [TypeError, DOMException, SyntaxError, TimeoutError].some(kind => failure instanceof kind);
  if (isBrokenOff) return LocalizationService.getString('BadConnection');
  const isServers = !(failure instanceof Error) || SwaggerException.isSwaggerException(failure);
  const told = (isServers && failure ? failure : {}) as Words & { error?: Words };
  // The ticket service puts its words one step deeper.
  const { message, details } = told.error ?? told;
  const words = [preferred === 'details' ? details : undefined, message, details];
  return (words.find(text => typeof text === 'string' && text.trim() !== '') as string | undefined) ?? unexpectedErrorMessage;
}
