/*
 * Has the server send a code by e-mail or phone and signs in with what the user types. The answer
 * to the first sign-in decides at construction which channels are offered and which of those count
 * as verified. The selected signal then steers the sending, while the submit needs nothing but the
 * code. Both server calls run through SecondStep, which also reports their failures.
 */
import { Component, computed, input, signal } from '@angular/core';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { SendTwoFactorAuthCodeModel } from '../../core/service-proxies/platform/token-auth.service-proxy';
import { AppConsts } from '../../share/app-consts';
import { AppVersionComponent } from '../../share/app-version/app-version.component';
import { EntryFormDirective } from '../../share/entry/entry-form.directive';
import { EntryPageComponent } from '../../share/entry/entry-page.component';
import { SubmitButtonComponent } from '../../share/entry/submit-button.component';
import { CodeFieldComponent } from '../code-field.component';
import { SendCodeRemain } from '../send-code-remain';
import { SecondStep } from './second-step';

/** Where the server may send codes to; anything else means both. */
enum EnumTwoFactorCodeType {
  EmailAddress = 0,
  PhoneNumber = 1,
  EmailOrPhone = 2,
}

const { email, phone } = AppConsts.twoFactorProviders;

/** The second factor: a code that the server sends to one of the user's own addresses. */
@Component({
  selector: 'page-send-two-factor-code',
  imports: [
    AppVersionComponent,
    CodeFieldComponent,
    EntryFormDirective,
    EntryPageComponent,
    IonSegment,
    IonSegmentButton,
    SubmitButtonComponent,
  ],
  templateUrl: './send-two-factor-code.page.html',
  styleUrl: './two-factor.scss',
})
export class SendTwoFactorCodePage extends SecondStep {
  readonly userId = input<string>();

  private readonly channels = [
    { provider: email, label: 'Email', address: this.result.emailAddress, remain: new SendCodeRemain(), isSent: signal(false) },
    {
      provider: phone,
      label: 'Account.PhoneNumber',
      address: this.result.phoneNumber,
      remain: new SendCodeRemain(),
      isSent: signal(false),
    },
  ];
  /**
   * Keeps the channels that the server's setting allows. With 1 the table gives phone, so the
   * e-mail row drops out. With 2, or with no setting, the table gives nothing, each provider is
   * compared with itself and both rows stay.
   */
  protected readonly offered = this.channels.filter(({ provider }) => {
    const only: Partial<Record<EnumTwoFactorCodeType, string>> = {
      [EnumTwoFactorCodeType.EmailAddress]: email,
      [EnumTwoFactorCodeType.PhoneNumber]: phone,
    };
    return provider === (only[this.result.loginConfirmationType as EnumTwoFactorCodeType] ?? provider);
  });
  /**
   * There is a first entry in every case, because the filter above leaves at least one channel
   * whatever the setting is.
   */
  protected readonly selected = signal(this.offered[0]);

  /** The channels that the server holds an address for. */
  protected readonly authProviders = this.result.twoFactorAuthProviders;
  /**
   * The comparison with true makes a missing list count as not verified, where the bare optional
   * call would give undefined.
   */
  protected readonly isVerified = computed(() => this.authProviders?.includes(this.selected().provider) === true);

  protected select(provider: unknown): void {
    // An unknown provider, or one that isn't offered, selects the first channel offered, so the
    // selection can't leave that list.
    this.selected.set(this.offered.find(channel => channel.provider === provider) ?? this.offered[0]);
  }

  protected async sendTwoFactorAuthCode(): Promise<void> {
    // Taken once, before the wait: the answer marks the channel that was asked for, even if the
    // user has turned to the other one meanwhile.
    const { provider, remain, isSent } = this.selected();
    // The first second has gone when the count shows.
    remain.start(AppConsts.defaultRemainingSeconds - 1);
    this.codeField()?.focus();
    const model = new SendTwoFactorAuthCodeModel({ userId: this.userId(), provider });
    // Follows the latest attempt: a repeated request that fails sets the flag back to false,
    // though an earlier one had succeeded.
    isSent.set(await this.hasSent(this.tokens.sendTwoFactorAuthCode(model), 'Account.GetCode'));
  }

  protected submitVerificationCode(): void {
    // Names no provider: the code alone is added to the sign-in model that the login service
    // holds.
    this.signIn({ twoFactorVerificationCode: this.code() });
  }
}
