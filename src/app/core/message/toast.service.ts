import { inject, Injectable } from '@angular/core';
import { ToastController } from '@ionic/angular/toast-controller';

/** Short words on how an action went. */
@Injectable({ providedIn: 'root' })
export class ToastService {
  private readonly toasts = inject(ToastController);

  info = (message: string) => this.presentToast(message, 'primary');
  success = (message: string) => this.presentToast(message, 'success');
  warn = (message: string) => this.presentToast(message, 'warning');
  error = (message: string) => this.presentToast(message, 'danger');

  private async presentToast(message: string, color: string): Promise<void> {
    const toast = await this.toasts.create({ message, color, duration: 2000, position: 'top', mode: 'md' });
    await toast.present();
  }
}
