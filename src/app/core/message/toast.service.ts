import { Injectable } from '@angular/core';
import { createToast } from '../../share/overlays/overlays';

/** Short words on how an action went. */
@Injectable({ providedIn: 'root' })
export class ToastService {
  info = (message: string) => this.presentToast(message, 'primary');
  success = (message: string) => this.presentToast(message, 'success');
  warn = (message: string) => this.presentToast(message, 'warning');
  error = (message: string) => this.presentToast(message, 'danger');

  private async presentToast(message: string, color: string): Promise<void> {
    const toast = await createToast({ message, color, duration: 2000, position: 'top', mode: 'md' });
    await toast.present();
  }
}
