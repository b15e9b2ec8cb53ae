/*
 * Writes to the browser console, one console method for each level. A call first asks its level's
 * own switch, then items() builds the arguments.
 */
import { Injectable } from '@angular/core';
import type { LoggerService } from './logger.service';

@Injectable()
export class ConsoleLoggerService implements LoggerService {
  // Fields, so that whoever holds the logger can silence a level.
  isErrorEnabled = () => true;
  isWarnEnabled = () => true;
  isInfoEnabled = () => true;
  isDebugEnabled = () => true;
  isLogEnabled = () => true;

  error(message: unknown, optionalParams?: unknown) {
    if (this.isErrorEnabled()) console.error(...items(message, optionalParams));
  }

  warn(message: unknown, optionalParams?: unknown) {
    if (this.isWarnEnabled()) console.warn(...items(message, optionalParams));
  }

  info(message: unknown, optionalParams?: unknown) {
    if (this.isInfoEnabled()) console.info(...items(message, optionalParams));
  }

  debug(message: unknown, optionalParams?: unknown) {
    if (this.isDebugEnabled()) console.debug(...items(message, optionalParams));
  }

  log(message: unknown, optionalParams?: unknown) {
    if (this.isLogEnabled()) console.log(...items(message, optionalParams));
  }
}

function items(message: unknown, optionalParams: unknown) {
  // A falsy second value, such as 0, false, null or '', is dropped, so the console prints no
  // trailing "undefined". A 0 that matters belongs in the message.
  return optionalParams ? [message, optionalParams] : [message];
}
