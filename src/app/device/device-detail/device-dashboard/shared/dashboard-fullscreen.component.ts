import { Component, inject, input, output, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonModal } from '@ionic/angular/ion-modal';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { close, refreshOutline } from 'ionicons/icons';
import { closedByBack } from '../../../../core/back-key/closed-by-back';
import { AppComponentBase } from '../../../../share/app-component-base';
import { LostLineComponent } from '../../../shared/lost-line.component';

/**
 * A panel of the dashboard over the whole screen. What is marked `menu` stands in a drawer, whose choices the panel takes when
 * told to load.
 */
@Component({
  selector: 'hv-dashboard-fullscreen',
  templateUrl: './dashboard-fullscreen.component.html',
  styleUrl: './dashboard-fullscreen.component.scss',
  imports: [IonButton, IonButtons, IonHeader, IonIcon, IonTitle, IonToolbar, LostLineComponent],
})
export class DashboardFullscreenComponent extends AppComponentBase {
  protected readonly modal = inject(IonModal);

  readonly title = input.required<string>();
  /** Whether what the drawer holds can be asked for. */
  readonly check = input<() => boolean>(() => true);
  readonly reload = output();
  readonly clear = output();

  readonly isOpen = signal(false);

  constructor() {
    super();
    addIcons({ close, refreshOutline });
    closedByBack(() => {
      const wasOpen = this.isOpen();
      this.isOpen.set(false);
      return wasOpen;
    });
  }

  protected confirm(): void {
    if (!this.check()()) return;
    this.isOpen.set(false);
    this.reload.emit();
  }

  /** Pulls the drawer open, or pushes it shut. */
  protected drag(down: PointerEvent): void {
    const handle = down.target as HTMLElement;
    handle.setPointerCapture(down.pointerId);
    handle.onpointerup = up => {
      const way = up.clientX - down.clientX;
      if (Math.abs(way) > 10) this.isOpen.set(way < 0);
    };
  }
}
