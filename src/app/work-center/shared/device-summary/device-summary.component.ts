/*
 * Shows a device's picture, name, serial number and a mark for its connection, all derived from
 * inputs. A picture that fails to load sets a flag in the template, and the computed address then
 * falls back to a drawing, as it does when there is no picture.
 */
import { Component, computed, input, linkedSignal } from '@angular/core';
import { AppComponentBase } from '../../../share/app-component-base';
import { AppConsts } from '../../../share/app-consts';
import { deviceDrawing } from '../../../share/device-row/device-drawing';
import { stateMark } from '../../../share/device-row/state-mark';
import { VirtualDeviceMapState } from '../../../share/virtual-device/hub-records';

/** Which device a repair or a work order is about. */
@Component({
  selector: 'device-summary',
  template: `
    <img alt="" width="48" height="48" [src]="shownPicture()" (error)="isPictureMissing.set(true)" />
    <div class="name">
      @if (mark(); as mark) {
        <img class="mark" [src]="mark.picture" [alt]="l(mark.text)" />
      }
      {{ name() }}
    </div>
    <div class="serial">{{ serialNumber() }}</div>
  `,
  styleUrl: './device-summary.component.scss',
})
export class DeviceSummaryComponent extends AppComponentBase {
  readonly name = input<string>();
  readonly serialNumber = input<string>();
  readonly state = input<number>();
  /** Below the platform's address. */
  readonly picture = input<string | null>();

  /**
   * Goes back to false whenever `picture` changes, so one broken picture doesn't keep the next
   * device's from being tried.
   */
  protected readonly isPictureMissing = linkedSignal({ source: this.picture, computation: () => false });
  protected readonly shownPicture = computed(() =>
    this.picture() && !this.isPictureMissing() ? AppConsts.remoteServiceBaseUrl + this.picture() : deviceDrawing(),
  );

  /** Whether it can be reached, which it can with an alarm, too. */
  protected readonly mark = computed(() => {
    // An alarm is passed on as Connected, so the mark tells only of the connection. Other states,
    // undefined too, go through as they are.
    const deviceState = this.state() === VirtualDeviceMapState.Alarming ? VirtualDeviceMapState.Connected : this.state();
    return stateMark({ deviceState }, false);
  });
}
