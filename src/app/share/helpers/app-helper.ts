import type { ToastOptions } from '@ionic/angular';
import { AlertController } from '@ionic/angular/alert-controller';
import { ToastController } from '@ionic/angular/toast-controller';
import { environment } from '../../../environments/environment';
import { PingTool } from '../utils/ping-tool';

export class AppHelper {
  /** Starts the app afresh: a real page load, which drops everything held in memory. */
  static reload(): void {
    // The start page's own address has no hash. With one, the browser would only scroll.
    location.replace(document.baseURI);
  }

  static hasNetwork(): Promise<boolean> {
    const scheme = environment.enableHttps ? 'https://' : 'http://';
    return PingTool.ping(scheme + environment.checkConnectivitySite).then(
      () => true,
      () => false,
    );
  }

  static async showToastTip(toasts: ToastController, message: string, position: ToastOptions['position'] = 'middle'): Promise<void> {
    const toast = await toasts.create({ message, position, duration: 1500 });
    await toast.present();
  }

  static async showAlartTip(alerts: AlertController, header: string, message: string, buttonText: string): Promise<void> {
    const alert = await alerts.create({ header, message, cssClass: 'default', buttons: [{ text: buttonText, cssClass: 'default' }] });
    await alert.present();
  }
}
