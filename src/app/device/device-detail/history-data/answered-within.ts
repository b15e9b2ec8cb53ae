import { MonoTypeOperatorFunction, throwError, timeout } from 'rxjs';
import { LocalizationService } from '../../../core/localization/localization.service';

/** Gives an answer up that takes too long, and says so. */
export function answeredWithin<T>(milliseconds: number): MonoTypeOperatorFunction<T> {
  return timeout({ first: milliseconds, with: () => throwError(() => ({ message: LocalizationService.getString('TimeoutError') })) });
}
