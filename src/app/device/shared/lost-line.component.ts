/*
 * Shows a small notice while the hub's connection is down. The paragraph exists only for that
 * time, so its 1.5 second delay starts anew with each loss, and a line that is back after one
 * second shows nothing.
 */
import { Component, inject } from '@angular/core';
import { AppComponentBase } from '../../share/app-component-base';
import { VirtualDeviceSignalRService } from '../../share/virtual-device/virtual-device-signalr.service';

/** Tells that live data stands still, at the top of what it speaks of. */
@Component({
  selector: 'app-lost-line',
  template: `
    @if (!hub.isUp()) {
      <p>{{ l('BadConnection') }}</p>
    }
  `,
  styles: `
    /* Over the rest, which mustn't jump. */
    p {
      position: absolute;
      top: 8px;
      left: 50%;
      z-index: 10;
      margin: 0;
      padding: 4px 12px;
      border-radius: 12px;
      background: var(--default-state-color1);
      color: white;
      font-size: 0.8125rem;
      transform: translateX(-50%);
      pointer-events: none;
      /* A line that is only just being opened isn't lost. */
      animation: tell 0s 1.5s both;
    }

    @keyframes tell {
      from {
        visibility: hidden;
      }
    }
  `,
})
export class LostLineComponent extends AppComponentBase {
  /**
   * Protected rather than private, since the template reads it.
   */
  protected readonly hub = inject(VirtualDeviceSignalRService);
}
