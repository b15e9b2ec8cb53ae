import { Injectable } from '@angular/core';
import type { ToastOptions } from '@ionic/angular';
import { createToast } from '../../share/overlays/overlays';

/** Short words on how an action went. The latest take the place of those before, which would show beneath. */
@Injectable({ providedIn: 'root' })
export class ToastService {
  private newest?: Promise<HTMLIonToastElement>;
  private shown?: HTMLIonToastElement;

  info = (message: string) => this.presentToast(message, 'primary');
  success = (message: string) => this.presentToast(message, 'success');
  warn = (message: string) => this.presentToast(message, 'warning');
  error = (message: string) => this.presentToast(message, 'danger');
  /** In the middle of the screen, without a colour of a kind. */
  plain = (message: string) => this.presentToast(message, undefined, 'middle');

  /** For a failure of what nobody has pressed for: it waits until what he is being told about his own doing has gone. */
  async aside(message: string): Promise<void> {
    // More may be told meanwhile.
    for (let before; before !== this.newest;) {
      before = this.newest;
      const toast = await before;
      if (toast?.isConnected) await toast.onDidDismiss();
    }
    await this.error(message);
  }

  private async presentToast(message: string, color?: string, position: ToastOptions['position'] = 'top'): Promise<void> {
    const building = (this.newest = createToast({ message, color, position, mode: 'md' }));
    const toast = await building;
    // Of two at once, the first may be built last.
    if (building !== this.newest) return toast.remove();
    void this.shown?.dismiss();
    this.shown = toast;
    await toast.present();
  }
}
