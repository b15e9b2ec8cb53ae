/*
 * Leads the user from a warning through an alert to the step where his password is sent with the
 * request to remove the account. If the server confirms the removal, leave signs him out, clears
 * his traces from the phone and restarts the app after a short pause. Any other answer leaves him
 * on the page, with the server's text as a toast if there is one.
 */
import { Component, inject, signal } from '@angular/core';
import type { ViewDidLeave } from '@ionic/angular';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { AccountServiceProxy } from '../../core/service-proxies/platform/account.service-proxy';
import { UnRegisterUserInput, UserRegistrationServiceProxy } from '../../core/service-proxies/platform/user-registration.service-proxy';
import { AppSessionService } from '../../core/session/app-session.service';
import { UserTraces } from '../../core/session/user-traces';
import { AppComponentBase } from '../../share/app-component-base';
import { opener } from '../../share/calls/busy';
import { orderGuard } from '../../share/calls/orders';
import { EntryFormDirective } from '../../share/entry/entry-form.directive';
import { TextFieldComponent } from '../../share/entry/text-field.component';
import { AppHelper } from '../../share/helpers/app-helper';
import { createAlert } from '../../share/overlays/overlays';
import { PageHeaderComponent } from '../../share/page-header/page-header.component';

enum DeleteStepType {
  /**
   * Has the value 0 and so counts as false: compare with it, don't test the step for truth.
   */
  STEP_1,
  STEP_2,
}

/** How long the user can read that his account is gone, in milliseconds. */
const farewell = 1500;

/** Removes the user's own account: first a warning, then his password. */
@Component({
  selector: 'delete-account',
  templateUrl: './delete-account.page.html',
  styleUrl: './delete-account.page.scss',
  imports: [EntryFormDirective, IonButton, IonContent, PageHeaderComponent, TextFieldComponent],
})
export class DeleteAccountPage extends AppComponentBase implements ViewDidLeave {
  private readonly registrations = inject(UserRegistrationServiceProxy);
  private readonly accounts = inject(AccountServiceProxy);
  private readonly session = inject(AppSessionService);
  private readonly traces = inject(UserTraces);
  private readonly open = opener();
  /** Once the server has removed the account, the phone must forget it, too. */
  private readonly removing = orderGuard({ thing: () => 'own account', name: () => this.l('Settings.DeleteAccount') });
  /**
   * Set once and not taken back. It stops a second request while the page still stands during the
   * farewell.
   */
  private isRemoved = false;

  protected readonly steps = DeleteStepType;
  protected readonly deleteStep = signal(DeleteStepType.STEP_1);
  protected readonly password = signal<string | undefined>(undefined);

  ionViewDidLeave(): void {
    // Ionic may keep a page that is covered by another one, so coming back must begin with the
    // warning again.
    this.deleteStep.set(DeleteStepType.STEP_1);
  }

  protected handleClickDelete(): void {
    // Deletes nothing yet, it only opens the second step. The handler returns nothing, so the
    // alert closes; Ionic would keep it open on false.
    const buttons = [
      { text: this.l('DeleteAccount.DeleteNow'), cssClass: 'delete', handler: () => this.deleteStep.set(DeleteStepType.STEP_2) },
      { text: this.l('DeleteAccount.ThinkAgain'), role: 'cancel' },
    ];
    const message = this.l('DeleteAccount.ContinueDeleteTip');
    this.open(() => createAlert({ header: ' ', message, cssClass: 'delete-account-alert-class', buttons }));
  }

  protected confirmDelete(): void {
    if (this.isRemoved) return;
    // An answer without an error isn't yet a removal: the text is shown in either case, but only
    // isUserUnRegistered leads to leave. An empty answer does neither.
    this.removing(this.registrations.unRegisterUser(new UnRegisterUserInput({ password: this.password() })), verdict => {
      if (verdict?.result) void AppHelper.showToastTip(verdict.result, 'top');
      if (verdict?.isUserUnRegistered) this.leave();
    });
  }

  private leave(): void {
    // Comes first, before anything that takes time, so that confirmDelete is already blocked while
    // the rest runs.
    this.isRemoved = true;
    // The server may well refuse somebody who is no more. It has the token by the time that the phone forgets it.
    this.accounts.userSignOut().subscribe({ error: failure => console.warn('Signed out by the removal alone.', failure) });
    // Marks the user as leaving before his traces are removed, in the same order as on the
    // sign-out page.
    this.traces.leaves(this.session);
    void this.traces.remove();
    // Nothing cancels this timer, so the app starts afresh even if the user has gone to another
    // page meanwhile.
    setTimeout(() => AppHelper.reload(), farewell);
  }
}
