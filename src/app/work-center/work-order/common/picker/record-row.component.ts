import { Component, computed, input } from '@angular/core';
import type { Json } from '../../../../core/service-proxies/kit/record';
import type { DeviceRow, HistoryAlarmDto, HistoryEventDto } from '../../../../core/service-proxies/ticket/device.records';
import { AppComponentBase } from '../../../../share/app-component-base';
import { DeviceRowComponent } from '../../../../share/device-row/device-row.component';
import { readTime, timeText } from '../../step-form/form-times';
import type { alarmRow, eventRow } from '../../step-form/picked-record';
import type { PickerKind } from '../../step-form/pickers';

/** What a picker lists: each row has the members of its kind. */
export type PickedRow = { id: string | number } & Partial<DeviceRow> &
  Partial<Omit<Json<HistoryAlarmDto>, 'id'>> &
  Partial<Omit<Json<HistoryEventDto>, 'id'>> &
  Partial<ReturnType<typeof alarmRow>> &
  Partial<ReturnType<typeof eventRow>>;

@Component({
  selector: 'record-row',
  imports: [DeviceRowComponent],
  templateUrl: './record-row.component.html',
  styleUrl: './record-row.component.scss',
})
export class RecordRowComponent extends AppComponentBase {
  readonly kind = input.required<PickerKind>();
  readonly row = input.required<PickedRow>();
  readonly isChosen = input(false);

  protected readonly device = computed(() => ({ ...this.row(), deviceState: this.row().deviceCommunicateState }));
  protected readonly time = computed(() => timeText('DateTime', readTime(this.row().triggeredTime)));
}
