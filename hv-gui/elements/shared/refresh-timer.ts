import { DateTime } from 'luxon';
import { LoggerService } from '../../logger';

/** Browsers run a timer with a longer wait at once. */
const longestWait = 2 ** 31 - 1;

/** Loads an element anew from time to time. Without a positive interval it does nothing. */
export class RefreshTimer {
  private readonly timer?: ReturnType<typeof setInterval>;

  /** `name` is what the log calls the element. */
  constructor(
    private readonly logger: LoggerService,
    private readonly name: string,
    seconds: number,
    refresh: () => void,
  ) {
    if (!(seconds > 0)) return;
    const wait = Math.min(seconds * 1000, longestWait);
    this.timer = setInterval(() => {
      this.log('Refresh', '');
      refresh();
    }, wait);
  }

  stop(): void {
    clearInterval(this.timer);
    this.log('Dispose', ' Refresh Interval');
  }

  private log(action: string, what: string): void {
    this.logger.debug(`[GUI]${action} ${this.name}${what}:${DateTime.local({ zone: 'system' }).toFormat('MM/dd/yyyy HH:mm:ss')}`);
  }
}
