/*
 * Holds what the two-factor pages have in common: the answer to the first sign-in, the code typed
 * so far and the calls to the server. A page calls hasSent to have a code sent and gets a plain
 * yes or no, then signIn to send the login again with its additions. Failures of both end in tell,
 * which shows an alert and afterwards puts the focus into the code field.
 */
import { DestroyRef, Directive, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import { finalize, lastValueFrom, map, Observable, throwError, timeout } from 'rxjs';
import { LostConnection } from '../../../abp/http/lost-connection';
import {
  AuthenticateModel,
  AuthenticateResultModel,
  TokenAuthServiceProxy,
} from '../../core/service-proxies/platform/token-auth.service-proxy';
import { AppComponentBase } from '../../share/app-component-base';
import { busyGuard, patience } from '../../share/calls/busy';
import { failureText } from '../../share/calls/failure-text';
import { isOpen } from '../../share/calls/orders';
import { sayWhile } from '../../share/calls/say-while';
import { AppHelper } from '../../share/helpers/app-helper';
import { CodeFieldComponent } from '../code-field.component';
import { LoginService } from '../login.service';

/** What the pages between the password and the app share: they add to the sign-in that is under way and send it again. */
@Directive()
export abstract class SecondStep extends AppComponentBase {
  /**
   * Must stand above result, whose initialiser reads it.
   */
  private readonly service = inject(LoginService);
  private readonly nav = inject(NavController);
  private readonly page = inject(DestroyRef);
  protected readonly tokens = inject(TokenAuthServiceProxy);
  /**
   * Undefined while the template shows no code field, hence the optional calls on it.
   */
  protected readonly codeField = viewChild(CodeFieldComponent);

  /** The answer that led here. */
  protected readonly result = this.service.authenticateResult ?? new AuthenticateResultModel();
  protected readonly code = signal('');
  protected readonly signingIn = busyGuard();
  private readonly isCodeAsked = signal(false);

  constructor() {
    super();
    sayWhile(this.isCodeAsked);
  }

  protected back(): void {
    void this.nav.navigateBack('/login');
  }

  protected signIn(added: Partial<AuthenticateModel>): void {
    // Writes into the service's own model, not a copy. What a failed attempt added stays there,
    // and the next attempt overwrites the fields that it gives again, such as a mistyped code.
    const model = Object.assign(this.service.authenticateModel, added);
    this.signingIn(
      this.service.signIn(model),
      leadOn => leadOn(),
      failure => this.tell('Tip', failureText(failure)),
    );
  }

  private async tell(title: string, message: string): Promise<void> {
    await AppHelper.showAlartTip(this.l(title), message, this.l('Confirm'));
    this.codeField()?.focus();
  }

  /** Whether the server has sent a code. Says why, when it hasn't. */
  protected hasSent(call: Observable<unknown>, title: string): Promise<boolean> {
    this.isCodeAsked.set(true);
    // Any first value counts as sent, even an empty one. The finalize step clears the flag however
    // the call ends: by an answer, a failure, the timeout or the page's end.
    const answer = call.pipe(
      timeout({ first: patience, with: () => throwError(() => new LostConnection('The code may have been sent all the same.')) }),
      map(() => true),
      // Whoever has gone back meanwhile may be signed in.
      takeUntilDestroyed(this.page),
      finalize(() => this.isCodeAsked.set(false)),
    );
    // When the page is destroyed first, the stream completes without a value. The default turns
    // that into a quiet false, where lastValueFrom would otherwise reject and raise an alert for a
    // page that is gone.
    return lastValueFrom(answer, { defaultValue: false }).catch(failure => {
      // Not awaited, so the caller gets its false at once and not only after the alert is closed.
      void this.tell(title, isOpen(failure) ? this.l('NotAnswered') : failureText(failure));
      return false;
    });
  }
}
