/*
 * Shows one of two agreements, chosen by the kind that the route hands in. The kind picks a row of
 * the table, which gives the page's title and the name of the proxy method that fetches the text.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { LocalizationService } from '../../core/localization/localization.service';
import { NotificationServiceProxy } from '../../core/service-proxies/platform/notification.service-proxy';
import { AppComponentBase } from '../../share/app-component-base';
import { loaded } from '../../share/calls/loaded';
import { AwaitedComponent } from '../../share/no-data/awaited.component';
import { PageHeaderComponent } from '../../share/page-header/page-header.component';
import { SafePipe } from '../../share/utils/safe.pipe';

/**
 * The ask entries are method names of NotificationServiceProxy. Without "as const" they would be
 * plain strings, and the compiler couldn't check the call by name.
 */
const agreements = {
  privacy: { title: 'Settings.PrivacyAgreement', ask: 'getPrivacyContent' },
  user: { title: 'Settings.UserAgreement', ask: 'getUserAgreementContent' },
} as const;

/** What the user has agreed to, as the platform words it today. */
@Component({
  selector: 'page-agreement',
  templateUrl: './agreement.page.html',
  styleUrl: './agreement.page.scss',
  imports: [AwaitedComponent, IonContent, PageHeaderComponent, SafePipe],
})
export class AgreementPage extends AppComponentBase {
  private readonly texts = inject(NotificationServiceProxy);

  /** From the route. */
  readonly kind = input.required<keyof typeof agreements>();

  protected readonly agreement = computed(() => agreements[this.kind()]);
  /**
   * Both steps are functions because a required input throws when it is read before it is set, as
   * it would be in this initialiser.
   */
  protected readonly text = loaded(
    () => this.agreement().ask,
    ask => this.texts[ask](LocalizationService.isChineseCulture()),
  );
}
