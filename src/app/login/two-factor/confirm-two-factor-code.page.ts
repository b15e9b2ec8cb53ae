/*
 * Lets the user choose between e-mail and phone, checks the address he typed, has a code sent to
 * it and then repeats the sign-in with address and code together. Each channel keeps its own
 * address, count and flag, and the selected signal decides which of them sending and submitting
 * work on. Both go through validator first, which reports a fault by itself, and both leave the
 * talk with the server to SecondStep.
 */
import { Component, computed, signal, viewChild } from '@angular/core';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { SendTwoFactorConfirmationCodeModel } from '../../core/service-proxies/platform/token-auth.service-proxy';
import { AppConsts } from '../../share/app-consts';
import { AppVersionComponent } from '../../share/app-version/app-version.component';
import { EntryFormDirective } from '../../share/entry/entry-form.directive';
import { EntryPageComponent } from '../../share/entry/entry-page.component';
import { SubmitButtonComponent } from '../../share/entry/submit-button.component';
import { TextFieldComponent } from '../../share/entry/text-field.component';
import { AppHelper } from '../../share/helpers/app-helper';
import { CodeFieldComponent } from '../code-field.component';
import { SendCodeRemain } from '../send-code-remain';
import { addressFault, ConfirmationTypeEnum } from './address-fault';
import { SecondStep } from './second-step';

/** Asks for an address that the user can be reached at, and has him prove it, before he may go on. */
@Component({
  selector: 'page-confirm-two-factor-code',
  imports: [
    AppVersionComponent,
    CodeFieldComponent,
    EntryFormDirective,
    EntryPageComponent,
    IonSegment,
    IonSegmentButton,
    SubmitButtonComponent,
    TextFieldComponent,
  ],
  templateUrl: './confirm-two-factor-code.page.html',
  styleUrl: './two-factor.scss',
})
export class ConfirmTwoFactorCodePage extends SecondStep {
  private readonly addressField = viewChild.required(TextFieldComponent);

  protected readonly channels = [
    {
      type: ConfirmationTypeEnum.EmailAddress,
      name: 'Email',
      purpose: 'Account.ConfirmationEmailTip',
      label: 'Account.PleaseEnterYourEmailAddress',
      address: signal(this.result.emailAddress ?? ''),
      remain: new SendCodeRemain(),
      isAsked: signal(false),
    },
    {
      type: ConfirmationTypeEnum.PhoneNumber,
      name: 'Phone',
      purpose: 'Account.ConfirmationPhoneTip',
      label: 'Account.PleaseEnterYourPhoneNumber',
      address: signal(this.result.phoneNumber ?? ''),
      remain: new SendCodeRemain(),
      isAsked: signal(false),
    },
  ];
  protected readonly selected = signal(this.channels[0]);
  /** The address that was found wrong; the mark goes when it is changed. */
  private readonly refused = signal<string | undefined>(undefined);
  /**
   * Compares text with text, so typing the refused address again brings the mark back. The refused
   * signal starts as undefined and not as '', or an empty field would be marked before anything
   * was checked.
   */
  protected readonly isWrong = computed(() => this.refused() === this.selected().address());

  protected segmentChanged(type: unknown): void {
    this.refused.set(undefined);
    // The value is turned into a number because the enum is numeric: '1' finds the phone. A value
    // that matches no channel, such as NaN, falls back to e-mail.
    this.selected.set(this.channels.find(channel => channel.type === Number(type)) ?? this.channels[0]);
  }

  /**
   * More than a question: on a fault it also marks the field, moves the focus there and shows a
   * toast, so callers just return on false.
   */
  private validator(): boolean {
    const { type, address } = this.selected();
    const fault = addressFault(type, address());
    if (!fault) return true;
    this.refused.set(address());
    this.addressField().focus();
    void AppHelper.showToastTip(this.l(fault));
    return false;
  }

  protected async sendVerificationCode(): Promise<void> {
    if (!this.validator()) return;
    // Taken out before the wait for the server: if the user switches channels meanwhile, the count
    // that a failure ends is still the one that was started here.
    const { type: confirmationType, address, remain, isAsked } = this.selected();
    isAsked.set(true);
    // The first second has gone when the count shows.
    remain.start(AppConsts.defaultRemainingSeconds - 1);
    this.codeField()?.focus();
    const model = new SendTwoFactorConfirmationCodeModel({ userId: this.result.userId, confirmationType, emailOrPhone: address() });
    const isSent = await this.hasSent(this.tokens.sendTwoFactorConfirmationCode(model), 'Tip');
    // Only a failure ends the count early; after a success it is left to run.
    if (!isSent) remain.end();
  }

  protected submit(): void {
    if (!this.validator()) return;
    // Checked after the address, so that somebody with both fields empty is told about the address
    // first.
    if (!this.code()) {
      this.codeField()?.focus();
      void AppHelper.showToastTip(this.l('Account.PleaseEnterYourCode'));
      return;
    }
    const { type: confirmationType, address } = this.selected();
    this.signIn({ requestFromConfirmation: true, twoFactorConfirmationCode: this.code(), confirmationType, emailOrPhone: address() });
  }
}
