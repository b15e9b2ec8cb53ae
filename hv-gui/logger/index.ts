export { ConsoleLoggerService } from './console-logger.service';
export { LOGGER_SERVICE_TOKEN, type LoggerService } from './logger.service';
