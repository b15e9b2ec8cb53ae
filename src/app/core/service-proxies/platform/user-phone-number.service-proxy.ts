/*
 * Changes the phone number of the current user by way of a code sent by SMS: request the code,
 * verify it, then update the number. The calls go through the client itself, not through
 * `anonymous` as the SMS calls for sign-in and registration do.
 */
import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { boolean, value } from '../kit/field';
import { record } from '../kit/record';

export class SendSmsVerificationCodeInputDto extends record({ userName: value, mobilePhone: value }) {}
export class VerifySmsCodeDto extends record({ phoneNumber: value, verificationCode: value }) {}
/**
 * The code travels with the update again, so keep it after `verifySmsCode`, which answers with
 * just a boolean.
 */
export class UpdateCurrentUserPhoneNumberDto extends record({ phoneNumber: value, verificationCode: value }) {}

@Injectable({ providedIn: 'root' })
export class UserPhoneNumberServiceProxy extends PlatformClient {
  sendSmsVerificationCode(sendSmsVerificationCodeDto: SendSmsVerificationCodeInputDto) {
    return this.post('UserPhoneNumber/SendSmsVerificationCode', sendSmsVerificationCodeDto);
  }

  verifySmsCode(input: VerifySmsCodeDto) {
    return this.post('UserPhoneNumber/VerifySmsCode', input, boolean);
  }

  updateCurrentUserPhoneNumber(input: UpdateCurrentUserPhoneNumberDto) {
    return this.put('UserPhoneNumber/UpdateCurrentUserPhoneNumber', input);
  }
}
