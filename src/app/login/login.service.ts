import { inject, Injectable } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { defer, firstValueFrom, Observable, ObservableInput, switchMap, timeout } from 'rxjs';
import { Credentials } from '../../abp/auth/credentials';
import { LocalStorageUtilsService } from '../../abp/storage/local-storage-utils.service';
import { StorageKeys } from '../../abp/storage/storage-keys';
import { UserConfiguration } from '../../abp/user-configuration/user-configuration';
import { CommonService } from '../core/common/common.service';
import { PasswordComplexitySetting, ProfileServiceProxy } from '../core/service-proxies/platform/profile.service-proxy';
import {
  AuthenticateModel,
  AuthenticateResultModel,
  TokenAuthServiceProxy,
} from '../core/service-proxies/platform/token-auth.service-proxy';

/** How long a sign-in may take, in milliseconds. On a line that has died unnoticed no answer would ever come. */
const patience = 30_000;

/**
 * Carries a sign-in from the server's answer to the next page. Its body and answer stay here for the pages that add to them, so
 * each area has a service of its own.
 */
@Injectable()
export class LoginService {
  private readonly tokens = inject(TokenAuthServiceProxy);
  private readonly profiles = inject(ProfileServiceProxy);
  private readonly credentials = inject(Credentials);
  private readonly configuration = inject(UserConfiguration);
  private readonly common = inject(CommonService);
  private readonly nav = inject(NavController);
  private readonly storage = inject(LocalStorageUtilsService);

  private newest?: AuthenticateModel;
  authenticateModel = new AuthenticateModel({ rememberClient: false });
  authenticateResult?: AuthenticateResultModel;

  /** One sign-in, from its body to the page that it leads to. Whoever stops listening before the answer stays where he is. */
  signIn(model: AuthenticateModel): Observable<unknown> {
    return defer(() => this.authenticate(model)).pipe(
      switchMap(result => this.processAuthenticateResult(result)),
      timeout(patience),
    );
  }

  async authenticate(authenticateModel: AuthenticateModel): Promise<AuthenticateResultModel> {
    this.newest = authenticateModel;
    const result = await firstValueFrom(this.tokens.authenticate(authenticateModel));
    // A late answer must not put an abandoned sign-in in the place of the one under way.
    if (this.newest === authenticateModel) this.authenticateModel = authenticateModel;
    return result ?? new AuthenticateResultModel();
  }

  /** Goes on where the answer leads, and is done when the next page is there. */
  processAuthenticateResult(result: AuthenticateResultModel): ObservableInput<unknown> {
    this.authenticateResult = result;
    const { userId, emailAddress, phoneNumber, loginConfirmationType } = result;
    if (result.shouldResetPassword) {
      const rules = this.profiles.getPasswordComplexitySetting();
      return rules.pipe(switchMap(reply => this.goToForcedReset(result, reply?.setting)));
    }
    if (result.requiresTwoFactorConfirmation) return this.go('/login/confirm-code', { userId, emailAddress, phoneNumber });
    if (result.requiresTwoFactorVerification) return this.go('/login/send-code', { userId, loginConfirmationType });
    if (result.accessToken) return this.login(result.accessToken, result.encryptedAccessToken);
    console.warn('Unexpected authenticateResult!');
    throw new Error('The sign-in was answered with nothing to go on with.');
  }

  /** Opens the app for whom the tokens name. */
  async login(accessToken: string, encryptedAccessToken?: string): Promise<void> {
    // A session that ended by itself has left it behind, and may have been somebody else's.
    this.storage.deleteCookie(StorageKeys.deviceFilter);
    this.credentials.keep(accessToken, encryptedAccessToken);
    await this.common.setUserConfiguration();
  }

  clear(): void {
    this.authenticateModel = new AuthenticateModel({ rememberClient: false });
    this.authenticateResult = undefined;
  }

  goToSignUp(): void {
    void this.nav.navigateForward('/login/sign-up', { skipLocationChange: true });
  }

  goToCommitSignUp(): Promise<unknown> {
    return this.go('/login/commit-sign-up');
  }

  goToForgetPassword(): void {
    void this.go('/login/forget-password');
  }

  async goToResetPassword(contact: string, token: string | undefined, userName: string): Promise<void> {
    if (contact && token) await this.goUnseen('/login/reset-password', { contact, token, userName });
  }

  private async goToForcedReset(result: AuthenticateResultModel, setting: PasswordComplexitySetting | undefined): Promise<void> {
    const { userId, passwordResetCode: resetCode } = result;
    const tenantId = this.configuration.document.session?.tenantId ?? undefined;
    // The router turns every value into a text, an object into a useless one.
    const passwordComplexitySetting = JSON.stringify(setting ?? {});
    await this.goUnseen('/reset-password', { userId, tenantId, resetCode, passwordComplexitySetting });
    this.clear();
  }

  private go(path: string, queryParams?: object) {
    return this.nav.navigateForward([path], { queryParams });
  }

  /** For a route with a secret: it stays out of the address, and so out of the browser's history. */
  private goUnseen(path: string, queryParams: object) {
    return this.nav.navigateForward([path], { queryParams, skipLocationChange: true });
  }
}
