/*
 * Lets the user choose the language of the app. A choice goes into a signal for the template first
 * and then, when it differs from the language in force, to the localization service that `l` reads
 * its texts from.
 */
import { Component, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonItem } from '@ionic/angular/ion-item';
import { IonList } from '@ionic/angular/ion-list';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { LocalizationService } from '../../core/localization/localization.service';
import { AppComponentBase } from '../../share/app-component-base';
import { PageHeaderComponent } from '../../share/page-header/page-header.component';

@Component({
  selector: 'language-setting',
  templateUrl: './language-setting.page.html',
  styleUrl: './system-setting.page.scss',
  imports: [IonContent, IonItem, IonList, IonRadio, IonRadioGroup, PageHeaderComponent],
})
export class LanguageSettingPage extends AppComponentBase {
  protected readonly availableLanguages = this.localization.getAvaliableLanguages();
  protected readonly selectedLanguage = signal<string>(LocalizationService.getCurrentLanguage());

  protected applyLanguage(name: string): void {
    this.selectedLanguage.set(name);
    // Choosing the language already in force ends here, so the service is not asked to set it
    // again.
    if (name !== LocalizationService.getCurrentLanguage()) this.localization.setCurrentLanguage(name);
  }
}
