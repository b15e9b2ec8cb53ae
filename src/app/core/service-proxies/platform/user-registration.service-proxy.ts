/*
 * Registers a user and removes the registration again. The calls needed before an account exists,
 * for the SMS code, the e-mail code and the registration itself, go through `anonymous`;
 * `unRegisterUser` goes through the client itself.
 */
import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { boolean, code, text, value } from '../kit/field';
import { record } from '../kit/record';

/**
 * There is a single `verificationCode`, although a code can be requested by SMS or by e-mail, and
 * no field says which way it came.
 */
export class CreateUserInput extends record({ organizationDisplayName: text, userName: text, name: text, phoneNumber: text, emailAddress: text, password: text, verificationCode: text, carrierUserType: code<CreateUserInputCarrierUserType>() }) {}
export class UserRegisterResultDto extends record({ isNeedReview: value }) {}
export class SendSmsVerificationCodeDto extends record({ userName: text, mobilePhone: text }) {}
export class SendEmailVerificationCodeDto extends record({ userName: text, email: text }) {}
export class UnRegisterUserInput extends record({ password: text }) {}
/**
 * The outcome is part of the reply: read `isUserUnRegistered`, since a call that completes does
 * not by itself say that the user is gone.
 */
export class UserUnRegisterResultDto extends record({ result: text, isUserUnRegistered: boolean }) {}

@Injectable({ providedIn: 'root' })
export class UserRegistrationServiceProxy extends PlatformClient {
  registerUser(inputUser: CreateUserInput) {
    return this.anonymous.post('UserRegistration/RegisterUser', inputUser, UserRegisterResultDto);
  }

  unRegisterUser(input: UnRegisterUserInput) {
    return this.post('UserRegistration/UnRegisterUser', input, UserUnRegisterResultDto);
  }

  sendSmsVerificationCode(sendSmsVerificationCodeDto: SendSmsVerificationCodeDto) {
    return this.anonymous.post('UserRegistration/SendSmsVerificationCode', sendSmsVerificationCodeDto);
  }

  sendEmailVerificationCode(sendEmailVerificationCodeDto: SendEmailVerificationCodeDto) {
    return this.anonymous.post('UserRegistration/SendEmailVerificationCode', sendEmailVerificationCodeDto);
  }
}

export enum CreateUserInputCarrierUserType {
  _0 = 0,
  _1 = 1,
}
