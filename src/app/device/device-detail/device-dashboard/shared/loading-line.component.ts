import { Component } from '@angular/core';

/** A line that runs along the upper edge of what is being loaded. */
@Component({
  selector: 'hv-loading-line',
  template: '',
  host: { role: 'progressbar' },
  styles: `
    :host {
      position: absolute;
      top: 0;
      left: 0;
      width: 30%;
      height: 2px;
      background: var(--ion-color-primary);
      /* Most answers are there sooner. */
      animation: run 1.2s 0.3s infinite both;
    }

    @keyframes run {
      from {
        transform: translateX(-100%);
      }

      to {
        transform: translateX(350%);
      }
    }
  `,
})
export class LoadingLineComponent {}
