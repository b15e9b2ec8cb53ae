/*
 * Collects the details of a new account, has a code sent to the contact entered, and registers the
 * account with that code. A sent code starts the countdown and moves the focus to the code field;
 * a successful registration ends the countdown and leads on through LoginService. The contact
 * decides both how the code is sent and which field of the registration it fills. The two
 * agreements share one reader, which opens the text in a modal.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { ModalController } from '@ionic/angular/modal-controller';
import { NavController } from '@ionic/angular/nav-controller';
import { LocalizationService } from '../../core/localization/localization.service';
import { ToastService } from '../../core/message/toast.service';
import { NotificationServiceProxy } from '../../core/service-proxies/platform/notification.service-proxy';
import {
  CreateUserInput,
  SendEmailVerificationCodeDto,
  SendSmsVerificationCodeDto,
  UserRegistrationServiceProxy,
} from '../../core/service-proxies/platform/user-registration.service-proxy';
import { AppComponentBase } from '../../share/app-component-base';
import { busyGuard, opener } from '../../share/calls/busy';
import { orderGuard } from '../../share/calls/orders';
import { sayWhile } from '../../share/calls/say-while';
import { EntryFormDirective } from '../../share/entry/entry-form.directive';
import { EntryPageComponent } from '../../share/entry/entry-page.component';
import { SubmitButtonComponent } from '../../share/entry/submit-button.component';
import { TextFieldComponent } from '../../share/entry/text-field.component';
import { containsSpaces } from '../../share/passwords/password-faults';
import { CodeFieldComponent } from '../code-field.component';
import { LoginService } from '../login.service';
import { SendCodeRemain } from '../send-code-remain';
import { AgreementModalComponent } from './agreement-modal.component';

/** Where somebody without an account asks for one. He signs in afterwards, on the sign-in page. */
@Component({
  selector: 'page-sign-up',
  imports: [CodeFieldComponent, EntryFormDirective, EntryPageComponent, SubmitButtonComponent, TextFieldComponent],
  templateUrl: './sign-up.page.html',
  styleUrl: './sign-up.page.scss',
})
export class SignUpPage extends AppComponentBase {
  private readonly registration = inject(UserRegistrationServiceProxy);
  private readonly notifications = inject(NotificationServiceProxy);
  private readonly service = inject(LoginService);
  private readonly toast = inject(ToastService);
  private readonly modals = new ModalController();
  private readonly nav = inject(NavController);
  private readonly open = opener();
  /**
   * A required query throws when read before the view exists. It is read only after a code has
   * been sent, when the field is there.
   */
  private readonly codeField = viewChild.required(CodeFieldComponent);

  protected readonly organization = signal('');
  protected readonly username = signal('');
  protected readonly name = signal('');
  protected readonly contact = signal('');
  protected readonly captcha = signal('');
  protected readonly password = signal('');
  protected readonly isAgree = signal(false);
  /**
   * Each field must hold something and the agreement must be ticked. This looks at emptiness
   * alone: a username of one space counts as filled in here and is turned down in signUp.
   */
  protected readonly isValid = computed(() =>
    [this.organization(), this.username(), this.name(), this.contact(), this.captcha(), this.password(), this.isAgree()].every(Boolean),
  );

  /**
   * Has to be made while the page is being constructed, since it injects the DestroyRef that stops
   * its timer.
   */
  protected readonly remain = new SendCodeRemain();
  protected readonly sending = orderGuard({ thing: () => 'code for new account', isRepeatable: () => true });
  protected readonly registering = orderGuard({ thing: () => 'new account' });
  private readonly reading = busyGuard();

  constructor() {
    super();
    sayWhile(this.reading.active);
  }

  protected goBack(): void {
    void this.nav.navigateRoot('/login');
  }

  protected getCaptcha(): void {
    // Read once, so the toast names the contact the code went to, even if the field is changed
    // before the answer comes.
    const contact = this.contact();
    const userName = this.username();
    const call = isEmail(contact)
      ? this.registration.sendEmailVerificationCode(new SendEmailVerificationCodeDto({ userName, email: contact }))
      : this.registration.sendSmsVerificationCode(new SendSmsVerificationCodeDto({ userName, mobilePhone: contact }));
    // The toast belongs to the answer itself. The countdown and the focus are in the function
    // handed back, which is left to the guard to call.
    this.sending(call, () => {
      void this.toast.success(this.l('Account.SendTwoFactorCodeFirstTip') + contact + this.l('Account.SendTwoFactorCodeAfterTip'));
      return () => {
        // Without an argument it begins at the default number of seconds, and a count still
        // running starts over.
        this.remain.start();
        this.codeField().focus();
      };
    });
  }

  protected signUp(): void {
    // Yields a text key, or false when nothing is wrong. The username comes first, so with two
    // faults only that one is told: 'wei_7' fails for its underscore, 'wei7' passes. An empty name
    // would pass too; isValid covers that.
    const fault = !/^[0-9a-zA-Z]*$/.test(this.username())
      ? 'Account.UserNameIllegalTip'
      : containsSpaces(this.password()) && 'Account.PasswordSpecification_ContainsSpaces';
    // Ends here with the toast, before anything is sent.
    if (fault) return void this.toast.error(this.l(fault));

    const contact = this.contact();
    // The contact fills exactly one of two fields: emailAddress if it has an @, otherwise
    // phoneNumber. The other is not set at all.
    const input = new CreateUserInput({
      organizationDisplayName: this.organization(),
      userName: this.username(),
      name: this.name(),
      [isEmail(contact) ? 'emailAddress' : 'phoneNumber']: contact,
      password: this.password(),
      verificationCode: this.captcha(),
    });
    this.registering(this.registration.registerUser(input), () => {
      void this.toast.success(this.l('Account.SignUpSuccess'));
      // Ionic keeps a page in its stack when it navigates forward, so the countdown cannot rely on
      // the page being destroyed to stop it.
      this.remain.end();
      return () => this.service.goToCommitSignUp();
    });
  }

  protected goToPrivacyAgreement(): void {
    this.read('Settings.PrivacyAgreement', isZh => this.notifications.getPrivacyContent(isZh));
  }

  protected goToUserAgreement(): void {
    this.read('Settings.UserAgreement', isZh => this.notifications.getUserAgreementContent(isZh));
  }

  /**
   * Takes the key of the title and the question to ask, which differ between the agreements. The
   * language is looked up on each call, so the text follows the culture in use at that moment.
   */
  private read(title: string, ask: (isZh: boolean) => ReturnType<NotificationServiceProxy['getPrivacyContent']>): void {
    this.reading(ask(LocalizationService.isChineseCulture()), agreement => {
      const componentProps = { title: this.l(title), content: agreement?.content };
      // An empty answer opens nothing.
      if (agreement) this.open(() => this.modals.create({ component: AgreementModalComponent, componentProps }));
    });
  }
}

/**
 * Tells the two kinds of contact apart and does not check either: '@' alone counts as an email.
 * getCaptcha and signUp must both decide by it, or the code would be sent to one kind of contact
 * and registered under the other.
 */
function isEmail(contact: string): boolean {
  return contact.includes('@');
}
