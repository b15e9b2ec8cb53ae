/*
 * Checks the console logger against spies, which also keep its output out of the test run.
 */
import { expect, test, vi } from 'vitest';
import { ConsoleLoggerService } from './console-logger.service';

test('a level can be silenced, and a second value is written only when it says something', () => {
  const logger = new ConsoleLoggerService();
  const debug = vi.spyOn(console, 'debug').mockReturnValue();
  const error = vi.spyOn(console, 'error').mockReturnValue();
  logger.isDebugEnabled = () => false;
  logger.debug('not this');
  // 0 is falsy, so the console gets the message alone, while the object below is passed on.
  logger.error('failed', 0);
  logger.error('failed', { code: 5 });
  expect(debug).not.toHaveBeenCalled();
  expect(error.mock.calls).toEqual([['failed'], ['failed', { code: 5 }]]);
});
