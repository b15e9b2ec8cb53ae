/*
 * Takes a new password, sets it with the reset code from the address and goes on to sign in. The
 * password rules arrive as JSON and decide the hints for both fields. Saving has two steps:
 * `reset` sends the password and keeps the outcome in `done`, then `signIn` follows if that
 * outcome allows it; otherwise the user returns to the sign-in form. The kept outcome also decides
 * whether someone leaving the page is told that the new password holds.
 */
import { Component, computed, DestroyRef, inject, input, signal } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { firstValueFrom, lastValueFrom, of } from 'rxjs';
import { EventBus } from '../../abp/event-bus/event-bus';
import { ToastService } from '../core/message/toast.service';
import { AccountServiceProxy, ResetPasswordInput, ResetPasswordOutput } from '../core/service-proxies/platform/account.service-proxy';
import { PasswordComplexitySetting } from '../core/service-proxies/platform/profile.service-proxy';
import { AuthenticateModel, AuthenticateResultModel } from '../core/service-proxies/platform/token-auth.service-proxy';
import { LoginService } from '../login/login.service';
import { AppComponentBase } from '../share/app-component-base';
import { AppEvents } from '../share/app-events';
import { failureText } from '../share/calls/failure-text';
import { orderGuard } from '../share/calls/orders';
import { EntryFormDirective } from '../share/entry/entry-form.directive';
import { EntryPageComponent } from '../share/entry/entry-page.component';
import { SubmitButtonComponent } from '../share/entry/submit-button.component';
import { TextFieldComponent } from '../share/entry/text-field.component';
import { AppHelper } from '../share/helpers/app-helper';
import { PasswordFault, passwordFaults } from '../share/passwords/password-faults';

/**
 * The record must have an entry for each fault, so a fault added to the type without a hint does
 * not compile.
 */
const hints: Record<PasswordFault, string> = {
  requireDigit: 'Account.NeedDigit',
  requireLowercase: 'Account.NeedLowercase',
  requireUppercase: 'Account.NeedUppercase',
  requireNonAlphanumeric: 'Account.NeedNonDigitChar',
  requiredLength: 'Account.NeedLength',
  containsSpaces: 'Account.PasswordSpecification_ContainsSpaces',
};

/** Sets the new password that the platform demands before it lets the user in, then signs in with it. */
@Component({
  selector: 'page-reset-password',
  imports: [EntryFormDirective, EntryPageComponent, SubmitButtonComponent, TextFieldComponent],
  templateUrl: './reset-password.page.html',
})
export class ResetPasswordPage extends AppComponentBase {
  readonly userId = input<string>();
  readonly resetCode = input<string>();
  readonly userName = input<string>();
  /** As JSON: a route holds only texts. */
  readonly passwordComplexitySetting = input<string>();

  private readonly accounts = inject(AccountServiceProxy);
  private readonly service = inject(LoginService);
  private readonly events = inject(EventBus);
  private readonly toast = inject(ToastService);
  private readonly nav = inject(NavController);
  private readonly router = inject(Router);
  private readonly page = inject(DestroyRef);
  /**
   * Without a setting an empty object is parsed, since `JSON.parse` throws on undefined. The
   * result is kept until the input changes.
   */
  private readonly rules = computed(() => PasswordComplexitySetting.fromJS(JSON.parse(this.passwordComplexitySetting() ?? '{}')));
  /** A reset code works once: when only the sign-in after it fails, the next try must not use it again. */
  private done?: { password: string; output: ResetPasswordOutput | null };

  protected readonly newPassword = signal('');
  protected readonly passwordRepeat = signal('');
  /**
   * While this is false, a repeat that differs from the password gets no mismatch hint, though it
   * isn't valid either.
   */
  protected readonly isRepeatLeft = signal(false);
  protected readonly saving = orderGuard({ thing: () => 'demanded password' });

  protected readonly newPasswordErrors = computed(() => this.hintsOf(this.newPassword()));
  /**
   * Being equal is not enough: two empty fields match, and so do two passwords that break the same
   * rule, yet neither pair is valid.
   */
  protected readonly isRepeatValid = computed(
    () => this.passwordRepeat() !== '' && this.passwordRepeat() === this.newPassword() && !this.hintsOf(this.passwordRepeat()).length,
  );
  protected readonly passwordRepeatErrors = computed(() => [
    ...this.hintsOf(this.passwordRepeat()),
    ...(this.isRepeatLeft() && !this.isRepeatValid() ? [this.l('Account.PasswordUnmatch')] : []),
  ]);

  /**
   * The callback reads `done` when the page goes, not now, so it stays silent unless a reset has
   * succeeded by then.
   */
  constructor() {
    super();
    // Whoever goes back may have seen the sign-in fail, which reads as if all had, or not have waited for it.
    this.page.onDestroy(() => this.done && this.tellNewOneHolds());
  }

  private hintsOf(password: string): string[] {
    // The required length goes along with each hint, whichever rule it stems from, so that no
    // fault needs a case of its own.
    return passwordFaults(password, this.rules()).map(fault => this.l(hints[fault], { value: this.rules().requiredLength }));
  }

  protected back(): Promise<unknown> {
    return this.nav.navigateBack('/login');
  }

  protected save(): void {
    // Read once, so that the reset and the sign-in use the same password even if the field changes
    // in between.
    const password = this.newPassword();
    this.saving(
      () => this.reset(password),
      output => {
        // If the user left during the first reset, the destroy callback ran before `done` was set
        // and said nothing, so the message has to come from here.
        if (this.page.destroyed) this.tellNewOneHolds();
        // The sign-in uses the user name that the platform returned. Without an output, or without
        // leave to log in, the way leads back to the form.
        return () => (output?.canLogin ? this.signIn(output.userName, password) : this.back());
      },
      failure => AppHelper.showToastTip(failureText(failure, 'details')),
    );
  }

  private async signIn(userName: string, password: string): Promise<void> {
    const model = new AuthenticateModel({ userNameOrEmailAddressOrPhoneNumber: userName, password, rememberClient: true });
    // Whoever is asked for more than the password signs in the usual way.
    const next = ({ accessToken, encryptedAccessToken }: AuthenticateResultModel) =>
      accessToken ? this.service.login(accessToken, encryptedAccessToken) : of(() => this.back());
    // Waits for the stream to end and takes its last value, a function that leads on. The default
    // matters when the stream ends without a value: `lastValueFrom` would otherwise reject,
    // whereas now nothing more happens.
    const leadOn = await lastValueFrom(this.service.signIn(model, next), { defaultValue: undefined });
    await leadOn?.();
  }

  /** For whoever is back at the sign-in form, which takes the old password no longer. */
  private tellNewOneHolds(): void {
    // The destroy callback also runs after a successful sign-in; an address beneath `/main` shows
    // that the user is in and needs no message.
    if (!this.router.url.startsWith('/main')) void this.toast.success(this.l('Account.ResetPasswordSuccess'));
  }

  private async reset(password: string): Promise<ResetPasswordOutput | null> {
    // Saving the same password again after a failed sign-in skips the request and returns the kept
    // output, so the next try goes straight to the sign-in.
    if (this.done?.password !== password) {
      const input = new ResetPasswordInput({ userId: this.userId(), resetCode: this.resetCode(), password });
      // A failed request throws before the assignment, so `done` holds only resets that the
      // platform has confirmed, and the next try sends the request again.
      this.done = { password, output: await firstValueFrom(this.accounts.resetPassword(input)) };
      // Comes after the confirmation and not on a retry that uses the kept output, so listeners
      // hear of each reset once.
      this.events.trigger(AppEvents.passwordReset);
    }
    return this.done.output;
  }
}
