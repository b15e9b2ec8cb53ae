import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { boolean, id, one, text, value } from '../kit/field';
import { record } from '../kit/record';

export class ResetPasswordInput extends record({ userId: id, resetCode: text, password: text, returnUrl: value, singleSignIn: value, c: value }) {}
export class JwtAccessToken extends record({ token: value, encryptedToken: value, expireSeconds: value }) {}
export class ResetPasswordOutput extends record({ canLogin: boolean, userName: text, newJwtAccessToken: one(() => JwtAccessToken) }) {}

@Injectable({ providedIn: 'root' })
export class AccountServiceProxy extends PlatformClient {
  resetPassword(input: ResetPasswordInput) {
    return this.anonymous.post('Account/ResetPassword', input, ResetPasswordOutput);
  }

  userSignOut() {
    return this.post('Account/UserSignOut');
  }
}
