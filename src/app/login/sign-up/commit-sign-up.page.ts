/*
 * Confirms a sent sign-up with a picture and a line of text, and offers the way back to the
 * sign-in page.
 */
import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { AppComponentBase } from '../../share/app-component-base';
import { deviceDrawing } from '../../share/device-row/device-drawing';
import { EntryPageComponent } from '../../share/entry/entry-page.component';

/** Tells that the server has taken the sign-up. */
@Component({
  selector: 'page-commit-sign-up',
  imports: [EntryPageComponent],
  template: `
    <app-entry-page [title]="l('Account.SignUp')" (back)="goBack()">
      <img [src]="drawing" width="100" height="100" alt="" />
      <h1>{{ l('SubmitSuccess') }}</h1>
    </app-entry-page>
  `,
  styles: `
    img {
      margin: 18vh auto 20px;
    }

    h1 {
      margin: 0;
      color: var(--default-text-color1);
      font-size: 1.375rem;
      font-weight: 600;
      text-align: center;
    }
  `,
})
export class CommitSignUpPage extends AppComponentBase {
  private readonly nav = inject(NavController);

  /**
   * Asked for once, when the page is made, so the picture stays the same while the page is open.
   */
  protected readonly drawing = deviceDrawing();

  /**
   * Makes the sign-in page the root of Ionic's stack, so the form that was just sent is not
   * waiting underneath.
   */
  protected goBack(): void {
    void this.nav.navigateRoot('/login');
  }
}
