import { Injectable } from '@angular/core';
import { AppComponentBase } from '../../share/app-component-base';
import { createAlert } from '../../share/overlays/overlays';
import { appInfo } from './app-info';

/** Android apps of tenants with a store of their own: their manifest names the newest build and where it can be had. */
@Injectable({ providedIn: 'root' })
export class AppUpdate extends AppComponentBase {
  async check(url: string): Promise<void> {
    const { CapacitorHttp } = await import('@capacitor/core');
    // The phone's own request: the manifest's host needn't know of web pages.
    const { data } = await CapacitorHttp.get({ url, responseType: 'text' });
    const newest = readManifest(String(data));
    const installed = await appInfo();
    if (newest && Number(newest.build) > Number(installed?.build)) await this.offer(newest.address);
  }

  private async offer(url: string): Promise<void> {
    const open = async () => (await import('@capacitor/browser')).Browser.open({ url });
    const alert = await createAlert({
      header: this.l('Tip'),
      message: this.l('Configure.AppNeedUpdate'),
      buttons: [
        { text: this.l('Cancel'), role: 'cancel' },
        { text: this.l('Confirm'), handler: () => void open() },
      ],
    });
    await alert.present();
  }
}

/** `<update><version>42</version><url>https://…/app.apk</url></update>` */
function readManifest(xml: string): { build: string; address: string } | undefined {
  const manifest = new DOMParser().parseFromString(xml, 'text/xml');
  const valueOf = (name: string) => manifest.querySelector(`update > ${name}`)?.textContent?.trim() ?? '';
  const address = valueOf('url');
  return /^https?:/i.test(address) ? { build: valueOf('version'), address } : undefined;
}
