/*
 * Shows the settings, with a contact address taken from the environment, and leads from there to
 * other pages beneath `/main`.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonItem } from '@ionic/angular/ion-item';
import { IonList } from '@ionic/angular/ion-list';
import { NavController } from '@ionic/angular/nav-controller';
import { environment } from '../../../environments/environment';
import { AppComponentBase } from '../../share/app-component-base';
import { PageHeaderComponent } from '../../share/page-header/page-header.component';

@Component({
  selector: 'system-setting',
  templateUrl: './system-setting.page.html',
  styleUrl: './system-setting.page.scss',
  imports: [IonContent, IonItem, IonList, PageHeaderComponent],
})
export class SystemSettingPage extends AppComponentBase {
  private readonly nav = inject(NavController);

  protected readonly contactEmail = environment.contactEmail;

  protected open(page: string): void {
    // Callers pass only the last part: `open('language-setting')` goes to
    // `/main/language-setting`, which `isSubpage` counts among the pages that cover the tabs.
    void this.nav.navigateForward(`/main/${page}`);
  }
}
