import { Injectable } from '@angular/core';
import { createToast } from '../../share/overlays/overlays';

/** Short words on how an action went. The latest take the place of those before, which would show beneath. */
@Injectable({ providedIn: 'root' })
export class ToastService {
  private shown?: HTMLIonToastElement;

  info = (message: string) => this.presentToast(message, 'primary');
  success = (message: string) => this.presentToast(message, 'success');
  warn = (message: string) => this.presentToast(message, 'warning');
  error = (message: string) => this.presentToast(message, 'danger');

  private async presentToast(message: string, color: string): Promise<void> {
    const toast = await createToast({ message, color, duration: 2000, position: 'top', mode: 'md' });
    void this.shown?.dismiss();
    this.shown = toast;
    await toast.present();
  }
}
