/*
 * Resets a forgotten password without a login, so its calls go through `anonymous`. The steps
 * build on each other: check the address or user name, have a code sent, check that code, then set
 * the new password.
 */
import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { boolean, text } from '../kit/field';
import { record } from '../kit/record';

export class VerificationCodeInputDto extends record({ emailOrPhone: text, userName: text }) {}
export class EmailPhoneVerifyResultDto extends record({ validate: boolean }) {}
export class VerificationCodeVerifyDto extends record({ emailOrPhone: text, captcha: text }) {}
/**
 * `token` is the link to the last step: it goes into `ResetPasswordInputDto`, which has no field
 * for the code itself.
 */
export class VerificationCodeVerifyResultDto extends record({ validate: boolean, token: text }) {}
export class ResetPasswordInputDto extends record({ emailOrPhone: text, password: text, token: text, userName: text }) {}

@Injectable({ providedIn: 'root' })
export class UserResetPasswordServiceProxy extends PlatformClient {
  checkEmailPhoneExist(input: VerificationCodeInputDto) {
    return this.anonymous.post('UserResetPassword/CheckEmailPhoneExist', input, EmailPhoneVerifyResultDto);
  }

  checkUserName(userName?: string) {
    // The body is `undefined` and the name goes in the fourth argument, apart from the body;
    // passing it second would send it as the body.
    return this.anonymous.post('UserResetPassword/CheckUserName', undefined, boolean, { userName });
  }

  sendResetVerificationCode(input: VerificationCodeInputDto) {
    return this.anonymous.post('UserResetPassword/SendResetVerificationCode', input);
  }

  checkVerificationCodeIsValid(input: VerificationCodeVerifyDto) {
    return this.anonymous.post('UserResetPassword/CheckVerificationCodeIsValid', input, VerificationCodeVerifyResultDto);
  }

  resetPassword(input: ResetPasswordInputDto) {
    return this.anonymous.post('UserResetPassword/ResetPassword', input);
  }
}
