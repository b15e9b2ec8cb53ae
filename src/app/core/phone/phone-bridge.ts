import { Injectable } from '@angular/core';
import { onPhone } from './phone';

/** The way to the phone's facilities. It opens only when the user has accepted the privacy agreement. */
@Injectable({ providedIn: 'root' })
export class PhoneBridge {
  private open!: () => void;
  private opened = false;

  /** Never comes in a browser. */
  readonly loaded = new Promise<void>(resolve => (this.open = resolve));

  get isLoaded(): boolean {
    return this.opened;
  }

  load(): Promise<void> {
    if (onPhone()) {
      this.opened = true;
      this.open();
    }
    return this.loaded;
  }
}
