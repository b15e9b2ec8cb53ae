/*
 * Takes a new password twice and sends it with the contact, token and user name given as inputs.
 * `typed` pairs a text with the faults found in it, `hints` puts those into words, and `isValid`
 * wants both texts filled and free of faults. Whether the two are the same is looked at only in
 * `commitResetPassword`, which then orders the reset and, once it is done, triggers an event and
 * leads to the login.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { catchError, EMPTY, map } from 'rxjs';
import { EventBus } from '../../../abp/event-bus/event-bus';
import { ToastService } from '../../core/message/toast.service';
import { ProfileServiceProxy } from '../../core/service-proxies/platform/profile.service-proxy';
import {
  ResetPasswordInputDto,
  UserResetPasswordServiceProxy,
} from '../../core/service-proxies/platform/user-reset-password.service-proxy';
import { AppComponentBase } from '../../share/app-component-base';
import { AppEvents } from '../../share/app-events';
import { orderGuard } from '../../share/calls/orders';
import { EntryFormDirective } from '../../share/entry/entry-form.directive';
import { EntryPageComponent } from '../../share/entry/entry-page.component';
import { SubmitButtonComponent } from '../../share/entry/submit-button.component';
import { TextFieldComponent } from '../../share/entry/text-field.component';
import { PasswordFault, passwordFaults } from '../../share/passwords/password-faults';

/**
 * The `Record` type makes the compiler demand an entry here for each new `PasswordFault`.
 */
const hints: Record<PasswordFault, string> = {
  requireDigit: 'Account.PasswordComplexity_RequireDigit_Hint',
  requireLowercase: 'Account.PasswordComplexity_RequireLowercase_Hint',
  requireUppercase: 'Account.PasswordComplexity_RequireUppercase_Hint',
  requireNonAlphanumeric: 'Account.PasswordComplexity_RequireNonAlphanumeric_Hint',
  requiredLength: 'Account.PasswordComplexity_RequiredLength_Hint',
  containsSpaces: 'Account.PasswordSpecification_ContainsSpaces',
};

/**
 * The faults are kept beside the text instead of being computed from it, so they stay as they were
 * when it was typed.
 */
interface Typed {
  text: string;
  faults: PasswordFault[];
}

/**
 * Both signals start with this one object, so it has to be replaced, not changed in place.
 */
const untyped: Typed = { text: '', faults: [] };

/** Sets a new password for whoever has proven his account by a code. */
@Component({
  selector: 'page-reset-password',
  imports: [EntryFormDirective, EntryPageComponent, SubmitButtonComponent, TextFieldComponent],
  templateUrl: './reset-password.page.html',
})
export class ResetPasswordPage extends AppComponentBase {
  /**
   * This and the next two are undefined unless the page is given them, and go into the reset
   * request as they are.
   */
  readonly contact = input<string>();
  readonly token = input<string>();
  readonly userName = input<string>();

  private readonly accounts = inject(UserResetPasswordServiceProxy);
  private readonly events = inject(EventBus);
  private readonly toast = inject(ToastService);
  private readonly nav = inject(NavController);
  private readonly router = inject(Router);

  protected readonly newPassword = signal(untyped);
  protected readonly checkPassword = signal(untyped);
  protected readonly type = signal<'text' | 'password'>('password');
  protected readonly resetting = orderGuard({ thing: () => 'forgotten password' });
  /**
   * `untyped` has no faults, so the text has to be tested too, or an untouched form would pass.
   */
  protected readonly isValid = computed(() =>
    [this.newPassword(), this.checkPassword()].every(({ text, faults }) => text && !faults.length),
  );

  /** None until they arrive, or when they can't be had: the server judges anyway. */
  private readonly passwordComplexitySetting = toSignal(
    inject(ProfileServiceProxy)
      .getPasswordComplexitySetting()
      .pipe(
        map(reply => reply?.setting),
        catchError(() => EMPTY),
      ),
  );

  /** Judged by the rules known at this moment. What stands there already isn't turned down when they arrive. */
  protected typed(text: string): Typed {
    // As long as there is no setting, the text is judged against an empty set of rules.
    return { text, faults: passwordFaults(text, this.passwordComplexitySetting() ?? {}) };
  }

  protected hints({ faults }: Typed): string[] {
    // The required length goes along as `value` with each hint, whether or not the fault is about
    // length.
    return faults.map(fault => this.l(hints[fault], { value: this.passwordComplexitySetting()?.requiredLength }));
  }

  protected goBack(): void {
    void this.nav.navigateBack('/login/forget-password');
  }

  protected commitResetPassword(): void {
    const password = this.newPassword().text;
    // Not part of `isValid`, so a mismatch doesn't make the form invalid but is told by a toast,
    // and nothing is sent.
    if (password !== this.checkPassword().text) {
      void this.toast.warn(this.l('Account.PasswordUnmatch'));
      return;
    }
    const input = new ResetPasswordInputDto({ emailOrPhone: this.contact(), password, token: this.token(), userName: this.userName() });
    this.resetting(this.accounts.resetPassword(input), () => {
      // Triggered wherever the user is by now, unlike the toast below, which is left out under
      // '/main'.
      this.events.trigger(AppEvents.passwordReset);
      // Whoever has gone back may be in by now.
      if (!this.router.url.startsWith('/main')) void this.toast.success(this.l('Account.ResetPasswordSuccess'));
      // Makes the login the root of Ionic's page stack, so this form isn't kept behind it.
      return () => this.nav.navigateRoot('/login');
    });
  }
}
