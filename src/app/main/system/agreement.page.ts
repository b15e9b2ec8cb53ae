import { Component, computed, inject, input, signal } from '@angular/core';
import type { ViewDidLeave, ViewWillEnter } from '@ionic/angular';
import { IonContent } from '@ionic/angular/ion-content';
import { finalize } from 'rxjs';
import { LoadingService } from '../../core/loading/loading.service';
import { LocalizationService } from '../../core/localization/localization.service';
import { NotificationServiceProxy } from '../../core/service-proxies/platform/notification.service-proxy';
import { AppComponentBase } from '../../share/app-component-base';
import { failureText } from '../../share/calls/failure-text';
import { PageHeaderComponent } from '../../share/page-header/page-header.component';
import { SafePipe } from '../../share/utils/safe.pipe';
import { whenLineIsBack } from '../../share/virtual-device/when-line-is-back';

const agreements = {
  privacy: { title: 'Settings.PrivacyAgreement', ask: 'getPrivacyContent' },
  user: { title: 'Settings.UserAgreement', ask: 'getUserAgreementContent' },
} as const;

/** What the user has agreed to, as the platform words it today. */
@Component({
  selector: 'page-agreement',
  templateUrl: './agreement.page.html',
  styleUrl: './agreement.page.scss',
  imports: [IonContent, PageHeaderComponent, SafePipe],
})
export class AgreementPage extends AppComponentBase implements ViewDidLeave, ViewWillEnter {
  private readonly texts = inject(NotificationServiceProxy);
  private readonly loading = inject(LoadingService);

  /** From the route. */
  readonly kind = input.required<keyof typeof agreements>();

  protected readonly agreement = computed(() => agreements[this.kind()]);
  protected readonly privacyDetailContent = signal('');
  /** Why there is no text. */
  protected readonly failure = signal('');

  constructor() {
    super();
    whenLineIsBack(
      () => this.failure() !== '' && !this.privacyDetailContent(),
      () => this.load(),
    );
  }

  ionViewWillEnter(): void {
    this.load();
  }

  ionViewDidLeave(): void {
    this.loading.dismissLoading();
  }

  private load(): void {
    this.loading.showLoading();
    this.texts[this.agreement().ask](LocalizationService.isChineseCulture())
      .pipe(finalize(() => this.loading.dismissLoading()))
      .subscribe({
        next: reply => this.privacyDetailContent.set(reply?.content ?? ''),
        error: failure => this.failure.set(failureText(failure)),
      });
  }
}
