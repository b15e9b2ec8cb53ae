/*
 * Shows one device of a request and lets two of its texts be edited in an alert. The component
 * never alters the device it was given: a confirmed text leaves through the changed output, and
 * the parent has to apply it and pass the new device in. A table of fields supplies the label,
 * length limit and height for each alert.
 */
import { booleanAttribute, Component, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { ServiceRequestDeviceDto } from '../../../core/service-proxies/field-service/service-request.records';
import { AppComponentBase } from '../../../share/app-component-base';
import { opener } from '../../../share/calls/busy';
import { createAlert } from '../../../share/overlays/overlays';
import { DeviceSummaryComponent } from '../../shared/device-summary/device-summary.component';

/**
 * Partial, because one alert edits one field and reports only that one.
 */
type Texts = Partial<Pick<ServiceRequestDeviceDto, 'description' | 'malfunctionCode'>>;

const texts: { field: keyof Texts; label: string; limit: number; rows: number }[] = [
  { field: 'description', label: 'RequestManage.Description', limit: 100, rows: 6 },
  { field: 'malfunctionCode', label: 'RequestManage.MalfunctionCode', limit: 20, rows: 2 },
];

/** A device of a request and what is wrong with it. What stands in the element follows. */
@Component({
  selector: 'request-device',
  imports: [DeviceSummaryComponent, IonIcon],
  templateUrl: './request-device.component.html',
  styleUrl: './request-device.component.scss',
})
export class RequestDeviceComponent extends AppComponentBase {
  private readonly open = opener();

  readonly device = input.required<ServiceRequestDeviceDto>();
  /**
   * Thanks to booleanAttribute the bare attribute is enough: hasOwnPicture without a value arrives
   * as an empty string and becomes true.
   */
  readonly hasOwnPicture = input(false, { transform: booleanAttribute });
  /** Whether it can be taken out and its texts changed. */
  readonly editable = input(false, { transform: booleanAttribute });
  /** While it is being sent. */
  readonly locked = input(false);
  readonly changed = output<Texts>();
  readonly removed = output();

  protected readonly texts = texts;

  /**
   * Ionic hands the confirm handler the typed values keyed by input name, so the name must be the
   * device's own field. Editing the malfunction code emits { malfunctionCode: '...' }, with at
   * most 20 characters. Cancel has no handler and emits nothing.
   */
  protected edit({ field, label, limit, rows }: (typeof texts)[number]): void {
    const inputs = [{ name: field, type: 'textarea' as const, value: this.device()[field], attributes: { maxlength: limit, rows } }];
    const buttons = [
      { text: this.l('Cancel'), role: 'cancel' },
      { text: this.l('RequestManage.Confirm'), handler: (typed: Texts) => this.changed.emit(typed) },
    ];
    this.open(() => createAlert({ header: this.l(label), inputs, buttons }));
  }
}
