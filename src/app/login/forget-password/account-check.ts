import { computed, DestroyRef, inject, Signal, signal } from '@angular/core';
import { catchError, EMPTY, finalize, map, Observable, timeout } from 'rxjs';
import {
  UserResetPasswordServiceProxy,
  VerificationCodeInputDto,
} from '../../core/service-proxies/platform/user-reset-password.service-proxy';
import { newestOnly } from '../../share/calls/newest';

/** How long a check may hold up the user, in milliseconds. The server judges what he sends all the same. */
const patience = 10_000;

type Field = 'userName' | 'contact';

/** What the server said of a text, and of the other field's text where that played a part. */
interface Verdict {
  text: string;
  other?: string;
  error: string;
}

/**
 * Asks the server whether there is such an account, as soon as the user rests. An answer holds only for the texts that it was
 * given for: it neither marks newer ones nor is lost when they are restored. Made in an injection context.
 */
export class AccountCheck {
  static readonly debounceTime = 500;

  readonly userName = signal('');
  readonly contact = signal('');
  private readonly pending = signal(0);
  readonly asyncValidating = computed(() => this.pending() > 0);

  private readonly verdicts = { userName: signal<Verdict | undefined>(undefined), contact: signal<Verdict | undefined>(undefined) };
  readonly errors: Record<Field, Signal<string | undefined>> = {
    userName: computed(() => this.errorOf('userName')),
    contact: computed(() => this.errorOf('contact')),
  };

  private readonly newest = { userName: newestOnly(), contact: newestOnly() };
  private readonly rested: Partial<Record<Field, string>> = {};
  private readonly timers: Partial<Record<Field, ReturnType<typeof setTimeout>>> = {};

  constructor(private readonly accounts: Pick<UserResetPasswordServiceProxy, 'checkUserName' | 'checkEmailPhoneExist'>) {
    inject(DestroyRef).onDestroy(() => Object.values(this.timers).forEach(clearTimeout));
  }

  edit(field: Field, text: string): void {
    this[field].set(text);
    clearTimeout(this.timers[field]);
    this.timers[field] = setTimeout(() => this.test(field), AccountCheck.debounceTime);
  }

  private test(field: Field): void {
    const text = this[field]();
    if (text === this.rested[field]) return;
    this.rested[field] = text;
    const userName = this.userName();
    const emailOrPhone = this.contact();
    if (!text || !userName) return;

    const isPair = emailOrPhone !== '';
    const call: Observable<boolean> = isPair
      ? this.accounts
          .checkEmailPhoneExist(new VerificationCodeInputDto({ emailOrPhone, userName }))
          .pipe(map(reply => reply?.validate === true))
      : this.accounts.checkUserName(userName).pipe(map(exists => exists === true));
    const verdict: Verdict = {
      text,
      other: isPair ? (field === 'userName' ? emailOrPhone : userName) : undefined,
      error: field === 'contact' ? 'InvalidPhoneNumberOrEmail' : isPair ? 'EmailOrPhoneAndUserIdNotExist' : 'UserNameNotExists',
    };

    this.pending.update(count => count + 1);
    this.newest[field](call)
      .pipe(
        timeout(patience),
        catchError(() => {
          // The text counts as untested, so that typing it again asks again.
          delete this.rested[field];
          return EMPTY;
        }),
        finalize(() => this.pending.update(count => count - 1)),
      )
      .subscribe(isRight => {
        this.verdicts[field].set(isRight ? undefined : verdict);
        // Two texts that belong together are both right.
        if (isRight && isPair) this.verdicts[field === 'userName' ? 'contact' : 'userName'].set(undefined);
      });
  }

  private errorOf(field: Field): string | undefined {
    const verdict = this.verdicts[field]();
    const other = field === 'userName' ? this.contact() : this.userName();
    return verdict?.text === this[field]() && (verdict.other ?? other) === other ? `Account.${verdict.error}` : undefined;
  }
}
