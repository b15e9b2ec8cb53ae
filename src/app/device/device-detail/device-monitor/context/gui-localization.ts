import { Injectable } from '@angular/core';
import { DefaultLocalization } from '@marlune/hv-gui';
import { AppComponentBase } from '../../../../share/app-component-base';

/** Texts that the engine shares with the rest of the app. */
const shared = ['submit', 'submitting', 'cancel'];

/** The engine's texts in the app's language, each looked up when it is read. */
@Injectable()
export class GuiLocalization extends AppComponentBase {
  constructor() {
    super();
    for (const name of Object.keys(DefaultLocalization)) {
      const key = name[0].toUpperCase() + name.slice(1);
      Object.defineProperty(this, name, { get: () => this.l(shared.includes(name) ? key : `Configure.${key}`) });
    }
  }
}
