import { Injectable } from '@angular/core';
import { createToast } from '../../share/overlays/overlays';

/** Short words on how an action went. The latest take the place of those before, which would show beneath. */
@Injectable({ providedIn: 'root' })
export class ToastService {
  private shown?: HTMLIonToastElement;
  /** Until the latest have gone. */
  private telling: Promise<unknown> = Promise.resolve();

  info = (message: string) => this.presentToast(message, 'primary');
  success = (message: string) => this.presentToast(message, 'success');
  warn = (message: string) => this.presentToast(message, 'warning');
  error = (message: string) => this.presentToast(message, 'danger');

  /** For a failure of what nobody has pressed for: it waits until what he is being told about his own doing has gone. */
  async aside(message: string): Promise<void> {
    // More may be told meanwhile.
    for (let before; before !== this.telling;) await (before = this.telling);
    await this.error(message);
  }

  private async presentToast(message: string, color: string): Promise<void> {
    const building = createToast({ message, color, position: 'top', mode: 'md' });
    this.telling = building.then(
      toast => toast.onDidDismiss(),
      () => undefined,
    );
    const toast = await building;
    void this.shown?.dismiss();
    this.shown = toast;
    await toast.present();
  }
}
