import { inject, Injectable } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import {
  catchError,
  concat,
  defer,
  filter,
  finalize,
  firstValueFrom,
  fromEvent,
  map,
  merge,
  Observable,
  of,
  retry,
  startWith,
  switchMap,
  takeUntil,
  tap,
  throwError,
  timeout,
} from 'rxjs';
import { Credentials } from '../../abp/auth/credentials';
import { LocalStorageUtilsService } from '../../abp/storage/local-storage-utils.service';
import { StorageKeys } from '../../abp/storage/storage-keys';
import { UserConfiguration } from '../../abp/user-configuration/user-configuration';
import { CommonService, LeadOn } from '../core/common/common.service';
import { dropNotice } from '../core/common/start-attempt';
import { LocalizationService } from '../core/localization/localization.service';
import { PasswordComplexitySetting, ProfileServiceProxy } from '../core/service-proxies/platform/profile.service-proxy';
import {
  AuthenticateModel,
  AuthenticateResultModel,
  TokenAuthServiceProxy,
} from '../core/service-proxies/platform/token-auth.service-proxy';
import { isUnanswered } from '../share/calls/failure-text';
import { enteredText } from '../share/entry/entered-text';
import { AppHelper } from '../share/helpers/app-helper';

/** How long the answer to a password may take, and that to what a new one must be like, in milliseconds. Some never come. */
const patience = 30_000;

const stay: LeadOn = () => undefined;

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
  private readonly router = inject(Router);
  private readonly storage = inject(LocalStorageUtilsService);

  private newest?: AuthenticateModel;
  authenticateModel = new AuthenticateModel({ rememberClient: false });
  authenticateResult?: AuthenticateResultModel;

  /**
   * One sign-in: says how to lead on. Whoever changes a field or opens another page before that stays where he is, and so does whoever
   * stops listening.
   */
  signIn(model: AuthenticateModel, next = (result: AuthenticateResultModel) => this.processAuthenticateResult(result)): Observable<LeadOn> {
    return defer(() => {
      dropNotice();
      return this.authenticate(model);
    }).pipe(
      timeout(patience),
      // That the password has been answered, or never will be, is said at once: what follows may take longer.
      switchMap(result => next(result).pipe(startWith(stay))),
      catchError(failure =>
        concat(
          of(stay),
          defer(() => this.explained(failure)),
        ),
      ),
      takeUntil(this.turnsAway()),
    );
  }

  /** Says when the user has changed his mind. What he has entered by now is what he sends. */
  private turnsAway(): Observable<unknown> {
    const sent = enteredText();
    return merge(
      fromEvent(document, 'input').pipe(filter(() => enteredText() !== sent)),
      this.router.events.pipe(filter(event => event instanceof NavigationStart)),
    );
  }

  /** The same failure, with words where there was no answer. */
  private async explained(failure: unknown): Promise<never> {
    throw isUnanswered(failure) ? { message: LocalizationService.getString(await AppHelper.whyUnanswered()) } : failure;
  }

  async authenticate(authenticateModel: AuthenticateModel): Promise<AuthenticateResultModel> {
    this.newest = authenticateModel;
    const result = await firstValueFrom(this.tokens.authenticate(authenticateModel));
    // A late answer must not put an abandoned sign-in in the place of the one under way.
    if (this.newest === authenticateModel) this.authenticateModel = authenticateModel;
    return result ?? new AuthenticateResultModel();
  }

  /** How to go on after the answer to a password. */
  processAuthenticateResult(result: AuthenticateResultModel): Observable<LeadOn> {
    this.authenticateResult = result;
    const { userId, emailAddress, phoneNumber, loginConfirmationType } = result;
    if (result.shouldResetPassword) {
      const rules = this.profiles.getPasswordComplexitySetting().pipe(retry({ count: 2, delay: 5000 }), timeout(patience));
      return rules.pipe(map(reply => () => this.goToForcedReset(result, reply?.setting)));
    }
    if (result.requiresTwoFactorConfirmation) return this.askForCode('/login/confirm-code', { userId, emailAddress, phoneNumber });
    if (result.requiresTwoFactorVerification) return this.askForCode('/login/send-code', { userId, loginConfirmationType });
    if (result.accessToken) return this.login(result.accessToken, result.encryptedAccessToken);
    console.warn('Unexpected authenticateResult!');
    throw new Error('The sign-in was answered with nothing to go on with.');
  }

  /** Signs in whom the tokens name, unless nobody waits any more for how to lead him on. */
  login(accessToken: string, encryptedAccessToken?: string): Observable<LeadOn> {
    return defer(() => {
      // A session that ended by itself may have been somebody else's.
      this.storage.deleteCookie(StorageKeys.deviceFilter);
      this.credentials.keep(accessToken, encryptedAccessToken);
      let isKnown = false;
      return this.common.setUserConfiguration().pipe(
        tap(() => (isKnown = true)),
        finalize(() => isKnown || this.credentials.forget()),
      );
    });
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

  /** A server may answer a wrong code by asking for it again, which leads nowhere from where it was typed. */
  private askForCode(path: string, queryParams: object): Observable<LeadOn> {
    if (this.router.url.startsWith(path)) return throwError(() => ({ message: LocalizationService.getString('Account.CodeError') }));
    return of(() => this.go(path, queryParams));
  }

  private async goToForcedReset(result: AuthenticateResultModel, setting: PasswordComplexitySetting | undefined): Promise<void> {
    const { userId, passwordResetCode: resetCode } = result;
    const tenantId = this.configuration.document.session?.tenantId ?? undefined;
    // The router turns every value into a text, an object into a useless one.
    const passwordComplexitySetting = JSON.stringify(setting ?? {});
    const userName = this.authenticateModel.userNameOrEmailAddressOrPhoneNumber;
    await this.goUnseen('/reset-password', { userId, tenantId, resetCode, passwordComplexitySetting, userName });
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
