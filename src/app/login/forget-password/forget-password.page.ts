/*
 * Has a code sent to the user and exchanges it for the token that allows a new password to be set.
 * `AccountCheck` tests name and contact while they are typed, and `isAccountNamed` sums up whether
 * they can be used. `sendResetVerificationCode` then orders the code and starts the countdown, and
 * `goToResetPassword` has the typed code checked and hands contact, token and user name on.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { ToastService } from '../../core/message/toast.service';
import {
  UserResetPasswordServiceProxy,
  VerificationCodeInputDto,
  VerificationCodeVerifyDto,
} from '../../core/service-proxies/platform/user-reset-password.service-proxy';
import { AppComponentBase } from '../../share/app-component-base';
import { busyGuard } from '../../share/calls/busy';
import { orderGuard } from '../../share/calls/orders';
import { EntryFormDirective } from '../../share/entry/entry-form.directive';
import { EntryPageComponent } from '../../share/entry/entry-page.component';
import { SubmitButtonComponent } from '../../share/entry/submit-button.component';
import { TextFieldComponent } from '../../share/entry/text-field.component';
import { CodeFieldComponent } from '../code-field.component';
import { LoginService } from '../login.service';
import { SendCodeRemain } from '../send-code-remain';
import { AccountCheck } from './account-check';

/** Whoever has forgotten his password proves here, by a code sent to him, that the account is his. */
@Component({
  selector: 'page-forget-password',
  imports: [CodeFieldComponent, EntryFormDirective, EntryPageComponent, SubmitButtonComponent, TextFieldComponent],
  templateUrl: './forget-password.page.html',
})
export class ForgetPasswordPage extends AppComponentBase {
  private readonly accounts = inject(UserResetPasswordServiceProxy);
  private readonly service = inject(LoginService);
  private readonly toast = inject(ToastService);
  private readonly nav = inject(NavController);
  private readonly codeField = viewChild.required(CodeFieldComponent);

  /**
   * A field initialiser is an injection context, as `AccountCheck` needs. It must stay below
   * `accounts`, since fields are set in order.
   */
  protected readonly check = new AccountCheck(this.accounts);
  protected readonly captcha = signal('');
  protected readonly remain = new SendCodeRemain();
  protected readonly sending = orderGuard({ thing: () => 'code for forgotten password', isRepeatable: () => true });
  protected readonly proving = busyGuard();
  /**
   * Both texts are looked at as well as the errors, because an empty one has no error. Neither has
   * one whose check failed or timed out, so that doesn't block the user.
   */
  protected readonly isAccountNamed = computed(() => {
    const { userName, contact, errors, asyncValidating } = this.check;
    return !asyncValidating() && Boolean(userName() && contact()) && !errors.userName() && !errors.contact();
  });

  /**
   * At most one text, translated here because `AccountCheck` gives only keys such as
   * 'Account.UserNameNotExists'.
   */
  protected errorsOf(field: 'userName' | 'contact'): string[] {
    const error = this.check.errors[field]();
    return error ? [this.l(error)] : [];
  }

  protected goBack(): void {
    void this.nav.navigateRoot('/login');
  }

  protected sendResetVerificationCode(): void {
    // Read once before the call, so the toast names the address that the code was ordered for,
    // even if the field has been edited since.
    const emailOrPhone = this.check.contact();
    const input = new VerificationCodeInputDto({ emailOrPhone, userName: this.check.userName() });
    this.sending(this.accounts.sendResetVerificationCode(input), () => {
      void this.toast.success(this.l('Account.SendTwoFactorCodeFirstTip') + emailOrPhone + this.l('Account.SendTwoFactorCodeAfterTip'));
      return () => {
        this.remain.start();
        this.codeField().focus();
      };
    });
  }

  protected goToResetPassword(): void {
    // Also read before the call: the next page gets the contact that the code was checked against,
    // not a later edit. A missing reply is treated like a wrong code.
    const emailOrPhone = this.check.contact();
    const userName = this.check.userName();
    const input = new VerificationCodeVerifyDto({ emailOrPhone, captcha: this.captcha() });
    this.proving(this.accounts.checkVerificationCodeIsValid(input), reply =>
      reply?.validate
        ? this.service.goToResetPassword(emailOrPhone, reply.token, userName)
        : void this.toast.error(this.l('Account.CodeError')),
    );
  }
}
