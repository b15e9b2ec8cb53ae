import type { ToastOptions } from '@ionic/angular';
import { environment } from '../../../environments/environment';
import { schemeOf } from '../../core/domain/domain-addresses';
import { createAlert, createToast } from '../overlays/overlays';
import { PingTool } from '../utils/ping-tool';

export class AppHelper {
  /** Starts the app afresh: a real page load, which drops everything held in memory. */
  static reload(): void {
    // The start page's own address has no hash. With one, the browser would only scroll.
    location.replace(document.baseURI);
  }

  static hasNetwork(): Promise<boolean> {
    return PingTool.ping(schemeOf() + environment.checkConnectivitySite).then(
      () => true,
      () => false,
    );
  }

  /**
   * The key of what to say when a server hasn't answered, or not as itself. Whether the phone has a line at all is asked for only
   * then: where the picture can't be had, the server may be reached all the same.
   */
  static async whyUnanswered(): Promise<'ServerException' | 'BadConnection'> {
    return (await AppHelper.hasNetwork()) ? 'ServerException' : 'BadConnection';
  }

  static async showToastTip(message: string, position: ToastOptions['position'] = 'middle'): Promise<void> {
    const toast = await createToast({ message, position });
    await toast.present();
  }

  /** Done when the user has closed it. */
  static async showAlartTip(header: string, message: string, buttonText: string): Promise<void> {
    const alert = await createAlert({ header, message, cssClass: 'default', buttons: [{ text: buttonText, cssClass: 'default' }] });
    await alert.present();
    await alert.onDidDismiss();
  }
}
