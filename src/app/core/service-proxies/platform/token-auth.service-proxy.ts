/*
 * Signs a user in and requests the codes that a sign-in may ask for on the way. `authenticate`
 * answers with one record that holds tokens as well as flags for further steps, and its `userId`
 * then serves the requests for a two-factor or confirmation code. All four calls go through
 * `anonymous` rather than through the client itself.
 */
import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { boolean, code, id, list, number, text, value } from '../kit/field';
import { record } from '../kit/record';

/**
 * `code` takes the enum as a type argument, which is erased. So the enum can stand at the end of
 * the file, although this line runs before it is filled.
 */
export class AuthenticateModel extends record({
  userNameOrEmailAddressOrPhoneNumber: text,
  userNameOrEmailAddress: value,
  password: text,
  twoFactorVerificationCode: text,
  rememberClient: boolean,
  twoFactorRememberClientToken: value,
  twoFactorConfirmationCode: text,
  confirmationType: code<AuthenticateModelConfirmationType>(),
  emailOrPhone: text,
  requestFromConfirmation: boolean,
  captcha: value,
}) {}
/**
 * Tokens and flags sit side by side, and the type does not tie one to the other. Look at
 * `requiresTwoFactorVerification`, `requiresTwoFactorConfirmation` and `shouldResetPassword`
 * before relying on `accessToken`.
 */
export class AuthenticateResultModel extends record({
  accessToken: text,
  encryptedAccessToken: text,
  expireInSeconds: number,
  shouldResetPassword: boolean,
  passwordResetCode: text,
  userId: number,
  requiresTwoFactorVerification: boolean,
  twoFactorAuthProviders: list(text),
  twoFactorRememberClientToken: value,
  requiresTwoFactorConfirmation: boolean,
  loginConfirmationType: code<AuthenticateResultModelLoginConfirmationType>(),
  emailAddress: text,
  phoneNumber: text,
  isFuzzPassword: value,
}) {}
/**
 * `provider` corresponds to an entry of `twoFactorAuthProviders` in the sign-in result.
 */
export class SendTwoFactorAuthCodeModel extends record({ userId: id, provider: text }) {}
export class SendTwoFactorConfirmationCodeModel extends record({ userId: id, confirmationType: code<SendTwoFactorConfirmationCodeModelConfirmationType>(), emailOrPhone: text }) {}
export class SendSmsVerificationCodeModel extends record({ mobilePhone: value }) {}

@Injectable({ providedIn: 'root' })
export class TokenAuthServiceProxy extends PlatformClient {
  authenticate(model: AuthenticateModel) {
    return this.anonymous.post('TokenAuth/Authenticate', model, AuthenticateResultModel);
  }

  sendTwoFactorAuthCode(model: SendTwoFactorAuthCodeModel) {
    return this.anonymous.post('TokenAuth/SendTwoFactorAuthCode', model);
  }

  sendTwoFactorConfirmationCode(model: SendTwoFactorConfirmationCodeModel) {
    return this.anonymous.post('TokenAuth/SendTwoFactorConfirmationCode', model);
  }

  sendSmsVerificationCode(model: SendSmsVerificationCodeModel) {
    return this.anonymous.post('TokenAuth/SendSmsVerificationCode', model);
  }
}

/** 0 e-mail address, 1 phone number, 2 either. */
export enum AuthenticateModelConfirmationType {
  _0 = 0,
  _1 = 1,
  _2 = 2,
}

/** 0 e-mail address, 1 phone number, 2 either. */
export enum AuthenticateResultModelLoginConfirmationType {
  _0 = 0,
  _1 = 1,
  _2 = 2,
}

/** 0 e-mail address, 1 phone number, 2 either. */
export enum SendTwoFactorConfirmationCodeModelConfirmationType {
  _0 = 0,
  _1 = 1,
  _2 = 2,
}
