import { Component, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { NavController } from '@ionic/angular/nav-controller';
import { lastValueFrom } from 'rxjs';
import { UserConfiguration } from '../../../abp/user-configuration/user-configuration';
import { AccountServiceProxy } from '../../core/service-proxies/platform/account.service-proxy';
import { AppSessionService } from '../../core/session/app-session.service';
import { AppComponentBase } from '../../share/app-component-base';
import { AppVersionComponent } from '../../share/app-version/app-version.component';
import { busyGuard, opener } from '../../share/calls/busy';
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
  protected readonly leaving = busyGuard();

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
      { text: this.l('Account.Exit'), handler: () => this.userSignOut() },
    ];
    this.open(() => createAlert({ header: this.l('Account.SureToExit'), buttons }));
  }

  private userSignOut(): void {
    // However late the server signs him out, and whatever he does meanwhile, the phone must forget him, too.
    const signedOut = lastValueFrom(this.accounts.userSignOut(), { defaultValue: undefined }).then(async () => {
      await this.traces.remove();
      AppHelper.reload();
    });
    this.leaving(
      () => signedOut,
      undefined,
      failure => this.warn(failureText(failure)),
    );
  }

  /** Whoever hands on the phone must know that he is still signed in: a toast may go unseen. */
  private async warn(message: string): Promise<void> {
    const header = this.l('Account.StillSignedIn');
    const alert = await createAlert({ header, message, backdropDismiss: false, buttons: [this.l('Confirm')] });
    await alert.present();
  }
}
