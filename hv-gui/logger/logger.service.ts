/*
 * Sets what a logger must offer, and the token under which one is injected. An interface is gone
 * at run time, so Angular needs the token as its key.
 */
import { InjectionToken } from '@angular/core';

export interface LoggerService {
  error(message: unknown, optionalParams?: unknown): void;
  warn(message: unknown, optionalParams?: unknown): void;
  info(message: unknown, optionalParams?: unknown): void;
  debug(message: unknown, optionalParams?: unknown): void;
  log(message: unknown, optionalParams?: unknown): void;
  isErrorEnabled(): boolean;
  isWarnEnabled(): boolean;
  isInfoEnabled(): boolean;
  isDebugEnabled(): boolean;
  isLogEnabled(): boolean;
}

export const LOGGER_SERVICE_TOKEN = new InjectionToken<LoggerService>('hv.gui.logger');
