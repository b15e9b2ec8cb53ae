import { TimeoutError } from 'rxjs';
import { SwaggerException } from '../../core/service-proxies/kit/swagger-exception';
import { LocalizationService } from '../../core/localization/localization.service';
import { unexpectedErrorMessage } from '../../../abp/http/envelope';
import { LostConnection } from '../../../abp/http/lost-connection';

interface Words {
  message?: unknown;
  details?: unknown;
}

/** Whether there was no answer, or only a part of one. */
export function isUnanswered(failure: unknown): boolean {
  return failure instanceof LostConnection || failure instanceof TimeoutError;
}

/**
 * What to tell the user of any failure: the server's own words where it gave some. `details`, which some refusals carry beside
 * a general `message`, are told instead of it when asked for.
 */
export function failureText(failure: unknown, preferred: 'message' | 'details' = 'message'): string {
  if (isUnanswered(failure)) return LocalizationService.getString('BadConnection');
  const isServers = !(failure instanceof Error) || SwaggerException.isSwaggerException(failure);
  const told = (isServers && failure ? failure : {}) as Words & { error?: Words };
  // The ticket service puts its words one step deeper.
  const { message, details } = told.error ?? told;
  const words = [preferred === 'details' ? details : undefined, message, details];
  const found = words.find(text => typeof text === 'string' && text.trim() !== '') as string | undefined;
  // What stands in for the words of a server that gave none is English.
  return found && found !== unexpectedErrorMessage ? found : LocalizationService.getString('UnexpectedError');
}
