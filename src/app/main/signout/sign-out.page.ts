import { Component, computed, effect, inject, Injector } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { NavController } from '@ionic/angular/nav-controller';
import { lastValueFrom } from 'rxjs';
import { Credentials } from '../../../abp/auth/credentials';
import { UserConfiguration } from '../../../abp/user-configuration/user-configuration';
import { ToastService } from '../../core/message/toast.service';
import { AccountServiceProxy } from '../../core/service-proxies/platform/account.service-proxy';
import { AppSessionService } from '../../core/session/app-session.service';
import { SessionCheck } from '../../core/session/session-check';
import { UserTraces } from '../../core/session/user-traces';
import { AppComponentBase } from '../../share/app-component-base';
import { AppVersionComponent } from '../../share/app-version/app-version.component';
import { opener } from '../../share/calls/busy';
import { failureText, isUnanswered } from '../../share/calls/failure-text';
import { isOpen } from '../../share/calls/orders';
import { AppHelper } from '../../share/helpers/app-helper';
import { createAlert } from '../../share/overlays/overlays';
import { profilePicture } from '../../share/profile-picture';

/** Milliseconds after which whoever waits to be signed out can do with less. */
const patience = 10_000;

/** Who is signed in, and the way out. */
@Component({
  selector: 'main-SignOut',
  templateUrl: './sign-out.page.html',
  styleUrl: './sign-out.page.scss',
  imports: [AppVersionComponent, IonButton, IonContent, IonIcon, IonItem, IonLabel, IonSpinner],
})
export class SignOutPage extends AppComponentBase implements ViewWillEnter {
  private readonly accounts = inject(AccountServiceProxy);
  private readonly credentials = inject(Credentials);
  private readonly sessions = inject(SessionCheck);
  private readonly traces = inject(UserTraces);
  private readonly toast = inject(ToastService);
  private readonly nav = inject(NavController);
  private readonly injector = inject(Injector);
  private readonly open = opener();
  /** What is under way ends with his session, and nobody tells him later. */
  private readonly losses = computed(() => {
    const lost = new Set(this.toast.unsettled().map(({ text }) => text));
    return lost.size ? [this.l('Account.IfExitNow'), ...lost].join('\n\n') : '';
  });
  protected readonly leaving = this.traces.isLeaving;

  protected readonly appSession = inject(AppSessionService);
  protected readonly appRecordNumber = inject(UserConfiguration).document.appRecordNumber;
  protected readonly profilePicture = profilePicture();

  ionViewWillEnter(): void {
    this.profilePicture.load();
  }

  protected goToSystemSetting(): void {
    void this.nav.navigateForward('/main/system-setting');
  }

  protected signOut(): void {
    const buttons = [
      { text: this.l('Account.TryLater'), role: 'cancel' },
      // Given a promise, the dialog would stay until it is kept.
      { text: this.l('Account.Exit'), handler: () => void this.userSignOut() },
    ];
    this.open(async () => {
      const question = await createAlert({ header: this.l('Account.SureToExit'), message: this.losses(), buttons });
      // He may well wait for it to end before he answers.
      const following = effect(() => void (question.message = this.losses()), { injector: this.injector });
      void question.onDidDismiss().then(() => following.destroy());
      return question;
    });
  }

  /** Outlives the page: whoever waits may well look at another one meanwhile. */
  private async userSignOut(): Promise<void> {
    if (this.leaving()) return;
    this.traces.leaves(this.appSession);
    const { accessToken } = this.credentials;
    let hasStayed = false;
    const stay = () => {
      hasStayed = true;
      this.traces.stays();
    };
    let dialog: Promise<HTMLIonAlertElement> | undefined;
    // Whoever hands on the phone must know how it is left: a toast may go unseen.
    const tell = async (header: string, message: string) => {
      if (hasStayed) return;
      dialog ??= this.wayOut(stay);
      await Object.assign(await dialog, { header: this.l(header), message }).present();
    };
    const tellUnanswered = () => tell('Account.NoAnswer', this.l('Account.MaybeSignedIn'));
    const waiting = setTimeout(tellUnanswered, patience);
    try {
      await lastValueFrom(this.accounts.userSignOut(), { defaultValue: undefined }).finally(() => clearTimeout(waiting));
    } catch (failure) {
      if (isUnanswered(failure) || isOpen(failure)) return tellUnanswered();
      // It may have refused him because he is out already.
      await this.sessions.refused(accessToken);
      // He goes on leaving until he has chosen to stay: the phone may close the app before he has read it.
      if (this.leaving()) await tell('Account.StillSignedIn', failureText(failure));
      return;
    }
    // Whoever has stayed meanwhile has lost his session like anybody else.
    await (this.leaving() ? this.leave() : this.sessions.refused(accessToken));
  }

  /** Without a line he can leave the phone alone, and his token runs out by itself. */
  private async wayOut(stay: () => void): Promise<HTMLIonAlertElement> {
    const buttons = [
      { text: this.l('Account.ExitHere'), role: 'exit' },
      { text: this.l('Account.StaySignedIn'), role: 'cancel' },
    ];
    const alert = await createAlert({ backdropDismiss: false, buttons });
    // The back key presses no button.
    void alert.onDidDismiss().then(({ role }) => (role === 'exit' ? this.leave() : stay()));
    return alert;
  }

  /** What both ways out end with: on the phone nothing is left of him. */
  private async leave(): Promise<void> {
    this.traces.leaves(this.appSession);
    await this.traces.remove();
    AppHelper.reload();
  }
}
