// No page opens this one. People see a device's past alarms on `../history-alarm`, its tab for them.
import { Component, inject, input, signal } from '@angular/core';
import { UserConfiguration } from '../../../../abp/user-configuration/user-configuration';
import { AppComponentBase } from '../../../share/app-component-base';
import { CurrentAlarmPage } from '../current-alarm/current-alarm.page';
import { HistoryAlarmPage } from '../history-alarm/history-alarm.page';

/**
 * Both lists of a device's alarms in one place, with a switch between them. For any page that is about a single device and has no tabs
 * for them, as the device's own has.
 */
@Component({
  selector: 'alarm-record',
  templateUrl: './alarm-record.page.html',
  styleUrl: './alarm-record.page.scss',
  imports: [CurrentAlarmPage, HistoryAlarmPage],
})
export class AlarmRecordsPage extends AppComponentBase {
  readonly virtualDeviceId = input.required<number>();
  readonly virtualDeviceState = input<number>();
  /** Whether the device is known to have a gateway. */
  readonly loaded = input(false);

  protected readonly isCurrentAlarms = signal(true);
  protected readonly hasHistoryAlarm = inject(UserConfiguration).isGranted('Pages.Device.DevicesMonitor.HistoryAlarm');
}
