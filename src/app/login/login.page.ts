import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { map, timer } from 'rxjs';
import { Credentials } from '../../abp/auth/credentials';
import { EventBus } from '../../abp/event-bus/event-bus';
import { noticeOn, pageChosen } from '../core/common/start-attempt';
import { DomainService } from '../core/domain/domain.service';
import { AuthenticateModel } from '../core/service-proxies/platform/token-auth.service-proxy';
import { AppSessionService } from '../core/session/app-session.service';
import { AppComponentBase } from '../share/app-component-base';
import { AppConsts } from '../share/app-consts';
import { AppEvents } from '../share/app-events';
import { AppVersionComponent } from '../share/app-version/app-version.component';
import { busyGuard } from '../share/calls/busy';
import { failureText } from '../share/calls/failure-text';
import { EntryFormDirective } from '../share/entry/entry-form.directive';
import { SubmitButtonComponent } from '../share/entry/submit-button.component';
import { TextFieldComponent } from '../share/entry/text-field.component';
import { AppHelper } from '../share/helpers/app-helper';
import { LoginService } from './login.service';

/** How long a start may keep the user waiting, in milliseconds. Its own checks give up sooner; the session's answer may never come. */
const patience = 10_000;

@Component({
  selector: 'page-login',
  imports: [AppVersionComponent, EntryFormDirective, IonContent, IonHeader, IonToolbar, SubmitButtonComponent, TextFieldComponent],
  templateUrl: './login.page.html',
  styleUrl: './login.page.scss',
})
export class LoginPage extends AppComponentBase {
  private readonly service = inject(LoginService);
  private readonly appSession = inject(AppSessionService);
  private readonly credentials = inject(Credentials);
  private readonly domains = inject(DomainService);
  private readonly nav = inject(NavController);
  private readonly passwordField = viewChild<TextFieldComponent>('passwordField');

  protected readonly username = signal('');
  protected readonly password = signal('');
  protected readonly signingIn = busyGuard();
  protected readonly isMultiTenants = AppConsts.IsMultiTenants;
  protected readonly displayName = computed(() => this.appSession.loginPageDisplayName);
  protected readonly notice = noticeOn('/login');
  protected readonly isLogoMissing = signal(false);
  protected readonly logo = computed(() => {
    const { tenant, tenantId } = this.appSession;
    if (!tenant?.appLogoId || this.isLogoMissing()) return 'assets/img/app-logo-default.png';
    return `${AppConsts.remoteServiceBaseUrl}/TenantCustomization/GetAppLogo?tenantId=${tenantId}`;
  });

  /** The start opens this page first, whoever comes. Only those who will stay here get to see the form, or who wait too long. */
  private readonly isPassedThrough = !this.domains.hasDomain || this.credentials.accessToken !== null;
  private readonly isStuck = toSignal(timer(patience).pipe(map(() => true)), { initialValue: false });
  protected readonly isShown = computed(() => pageChosen() || !this.isPassedThrough || this.isStuck());

  /** The password that stood there when the page was last left. */
  private leftPassword = '';

  constructor() {
    super();
    inject(EventBus)
      .on(AppEvents.passwordReset)
      .pipe(takeUntilDestroyed())
      // Whoever was quicker than the answer may be typing the new one.
      .subscribe(() => this.password.update(password => (password === this.leftPassword ? '' : password)));
  }

  ionViewWillLeave(): void {
    this.leftPassword = this.password();
  }

  protected login(): void {
    // A new one each time: what the pages after this one add belongs to a single sign-in.
    const model = new AuthenticateModel({
      userNameOrEmailAddressOrPhoneNumber: this.username().trim(),
      password: this.password().trim(),
      rememberClient: true,
    });
    this.signingIn(
      this.service.signIn(model),
      leadOn => leadOn(),
      failure => {
        void AppHelper.showToastTip(failureText(failure, 'details'));
        this.passwordField()?.focus();
      },
    );
  }

  protected changeDomain(): void {
    this.domains.reset();
    this.credentials.forget();
    void this.nav.navigateRoot('/domain');
  }

  protected goToSignUp(): void {
    this.service.goToSignUp();
  }

  protected goToForgotPassword(): void {
    this.service.goToForgetPassword();
  }
}
