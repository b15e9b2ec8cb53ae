import { computed, DestroyRef, inject, signal } from '@angular/core';
import { AppConsts } from '../share/app-consts';

/** Counts down until another code can be asked for. It ends with its page, in whose injection context it is made. */
export class SendCodeRemain {
  private readonly left = signal<number | undefined>(undefined);
  private timerSubscription?: ReturnType<typeof setInterval>;

  readonly hasBeenSendCode = computed(() => this.left() !== undefined);
  readonly remainingSeconds = computed(() => this.left() ?? AppConsts.defaultRemainingSeconds);

  constructor() {
    inject(DestroyRef).onDestroy(() => this.end());
  }

  /** `first` is shown at once. A count that is running begins again. */
  start(first = AppConsts.defaultRemainingSeconds): void {
    this.end();
    this.left.set(first);
    const begin = Date.now();
    this.timerSubscription = setInterval(() => {
      // By the clock, unless that is set back: phones halt timers while the user looks for the code in another app.
      const left = Math.min(first - Math.round((Date.now() - begin) / 1000), this.remainingSeconds() - 1);
      if (left > 0) this.left.set(left);
      else this.end();
    }, 1000);
  }

  end(): void {
    clearInterval(this.timerSubscription);
    this.left.set(undefined);
  }
}
