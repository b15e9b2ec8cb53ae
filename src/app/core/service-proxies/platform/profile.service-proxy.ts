/*
 * Fetches the user's profile picture and the rules for a password. The picture goes through the
 * client itself, the rules through `anonymous`, so the two requests are not interchangeable in how
 * they are sent.
 */
import { Injectable } from '@angular/core';
import { PlatformClient } from '../kit/families';
import { boolean, number, one, text } from '../kit/field';
import { record } from '../kit/record';

/** A JPEG in Base64. */
export class GetProfilePictureOutput extends record({ profilePicture: text }) {}
export class PasswordComplexitySetting extends record({ requireDigit: boolean, requireLowercase: boolean, requireNonAlphanumeric: boolean, requireUppercase: boolean, requiredLength: number }) {}
/**
 * The rules lie one level down: a caller reads `setting.requiredLength`, not `requiredLength`.
 */
export class GetPasswordComplexitySettingOutput extends record({ setting: one(() => PasswordComplexitySetting) }) {}

@Injectable({ providedIn: 'root' })
export class ProfileServiceProxy extends PlatformClient {
  getProfilePicture() {
    return this.get('Profile/GetProfilePicture', {}, GetProfilePictureOutput);
  }

  getPasswordComplexitySetting() {
    return this.anonymous.get('Profile/GetPasswordComplexitySetting', {}, GetPasswordComplexitySettingOutput);
  }
}
