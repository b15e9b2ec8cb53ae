import { Injectable } from '@angular/core';
import type { SpinnerTypes } from '@ionic/angular';

import { createLoading } from '../../share/overlays/overlays';

export interface LoadingProperties {
  animated?: boolean;
  spinner?: SpinnerTypes;
  /** Milliseconds after which the overlay goes by itself; 0: it stays until dismissed. */
  duration?: number;
  translucent?: boolean;
  cssClass?: string;
}

/** Tells that something is under way. There is one overlay at most: a new one takes the place of the last. */
@Injectable()
export class LoadingService {
  private newest?: Promise<HTMLIonLoadingElement>;

  readonly loadingProperties: LoadingProperties = {
    animated: true,
    spinner: 'circles',
    duration: 1000,
    translucent: true,
    cssClass: 'custom-class custom-loading',
  };

  /** Gives what ends this overlay, and leaves alone the one that has taken its place. */
  showLoading(properties?: LoadingProperties): () => void {
    void this.presentLoading(properties);
    const shown = this.newest;
    return () => {
      if (this.newest === shown) this.dismissLoading();
    };
  }

  /** Given properties replace the default ones whole. */
  async presentLoading(properties: LoadingProperties = this.loadingProperties): Promise<void> {
    const older = this.newest;
    const building = (this.newest = createLoading(properties));
    const overlay = await building;
    // The toolkit can't dismiss what isn't shown yet, so an overlay whose reason has gone meanwhile never appears.
    if (this.newest === building) await overlay.present();
    else overlay.remove();
    await (await older)?.dismiss();
  }

  dismissLoading(): void {
    const last = this.newest;
    this.newest = undefined;
    void last?.then(overlay => overlay.dismiss());
  }
}
