import { Component, inject, signal } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { NavController } from '@ionic/angular/nav-controller';
import { from, lastValueFrom, timeout } from 'rxjs';
import { UserConfiguration } from '../../../abp/user-configuration/user-configuration';
import { AccountServiceProxy } from '../../core/service-proxies/platform/account.service-proxy';
import { AppSessionService } from '../../core/session/app-session.service';
import { AppComponentBase } from '../../share/app-component-base';
import { AppVersionComponent } from '../../share/app-version/app-version.component';
import { opener, patience } from '../../share/calls/busy';
import { failureText } from '../../share/calls/failure-text';
import { AppHelper } from '../../share/helpers/app-helper';
import { createAlert } from '../../share/overlays/overlays';
import { profilePicture } from '../../share/profile-picture';
import { UserTraces } from '../user-traces';

/** Who is signed in, and the way out. */
@Component({
  selector: 'main-SignOut',
  templateUrl: './sign-out.page.html',
  styleUrl: './sign-out.page.scss',
  imports: [AppVersionComponent, IonButton, IonContent, IonIcon, IonItem, IonLabel, IonSpinner],
})
export class SignOutPage extends AppComponentBase implements ViewWillEnter {
  private readonly accounts = inject(AccountServiceProxy);
  private readonly traces = inject(UserTraces);
  private readonly nav = inject(NavController);
  private readonly open = opener();
  protected readonly leaving = signal(false);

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
    this.open(() => createAlert({ header: this.l('Account.SureToExit'), buttons }));
  }

  /** Outlives the page: whoever waits may well look at another one meanwhile. */
  private async userSignOut(): Promise<void> {
    if (this.leaving()) return;
    this.leaving.set(true);
    // However late the server signs him out, and whatever he does meanwhile, the phone must forget him, too.
    const signedOut = lastValueFrom(this.accounts.userSignOut(), { defaultValue: undefined }).then(() => this.leave());
    try {
      await lastValueFrom(from(signedOut).pipe(timeout(patience)));
    } catch (failure) {
      this.leaving.set(false);
      await this.warn(failureText(failure));
    }
  }

  /** What both ways out end with: on the phone nothing is left of him. */
  private async leave(): Promise<void> {
    await this.traces.remove();
    AppHelper.reload();
  }

  /**
   * Whoever hands on the phone must know that he is still signed in: a toast may go unseen. Without a line, he can leave the phone
   * alone, and his token runs out by itself.
   */
  private async warn(message: string): Promise<void> {
    const buttons = [
      { text: this.l('Account.ExitHere'), handler: () => void this.leave() },
      { text: this.l('Confirm'), role: 'cancel' },
    ];
    const alert = await createAlert({ header: this.l('Account.StillSignedIn'), message, backdropDismiss: false, buttons });
    await alert.present();
  }
}
