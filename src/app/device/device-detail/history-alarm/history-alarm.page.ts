/*
 * Shows the past alarms of one data source of a device, over a range of days. The device and the
 * range lead to the data sources, the first of which is selected, and the selection leads to the
 * list. An effect refreshes that list once the sources have loaded or another one is picked. The
 * first page is asked for back from the end of the range, and later pages go on from the alarms
 * held, through `olderAlarms`.
 */
import { Component, effect, inject, input, linkedSignal, signal, untracked } from '@angular/core';
import { DateTime } from 'luxon';
import { map, of } from 'rxjs';
import {
  VirtualDeviceAlarmServiceProxy,
  VirtualDeviceHistoryAlarmDto,
} from '../../../core/service-proxies/platform/virtual-device-alarm.service-proxy';
import { rows } from '../../../core/service-proxies/kit/rows';
import { VirtualDeviceDataSourceServiceProxy } from '../../../core/service-proxies/platform/virtual-device-data-source.service-proxy';
import { AppComponentBase } from '../../../share/app-component-base';
import { loaded } from '../../../share/calls/loaded';
import { pagedList, RowSource } from '../../../share/calls/paged-list';
import { DateTimeFieldComponent } from '../../../share/date-time-field/date-time-field.component';
import { PickedTime } from '../../../share/date-time-field/time-kinds';
import { dateTimeText } from '../../../share/dates';
import { ChoiceFieldComponent } from '../../../share/entry/choice-field.component';
import { AwaitedComponent } from '../../../share/no-data/awaited.component';
import { RowDirective } from '../../../share/rows/row.directive';
import { RowsComponent } from '../../../share/rows/rows.component';
import { whenLineIsBack } from '../../../share/virtual-device/when-line-is-back';
import { olderAlarms } from './older-alarms';

/** The platform files alarms by days of UTC, whatever the zone in which the user reads the date. */
const utcDay = (date: PickedTime) => DateTime.fromISO(String(date), { zone: 'utc' });

/** What was wrong with a device, source by source, the newest first. */
@Component({
  selector: 'history-alarm',
  templateUrl: './history-alarm.page.html',
  styleUrl: './history-alarm.page.scss',
  imports: [AwaitedComponent, ChoiceFieldComponent, DateTimeFieldComponent, RowDirective, RowsComponent],
})
export class HistoryAlarmPage extends AppComponentBase {
  private readonly alarms = inject(VirtualDeviceAlarmServiceProxy);
  private readonly sources = inject(VirtualDeviceDataSourceServiceProxy);

  readonly virtualDeviceId = input.required<number>();

  /**
   * Compared with `endDate` to tell whether the range still ends on the day set by this page. Both
   * must move together, or the next change of day goes unnoticed.
   */
  private today = DateTime.local().toISODate();
  /**
   * On 4 May the range begins as 27 April to 4 May. The question makes that 27 April 00:00 to 4
   * May 23:59:59.999 in UTC, so both days count in full.
   */
  protected readonly startDate = signal<PickedTime>(DateTime.local().minus({ days: 7 }).toISODate());
  protected readonly endDate = signal<PickedTime>(this.today);
  /** Read anew for each range, which begins with the first of them. */
  protected readonly deviceDataSources = loaded(
    () => ({ id: this.virtualDeviceId(), range: [this.startDate(), this.endDate()] }),
    ({ id }) =>
      this.sources
        .getVirtualDeviceDataSources(id)
        .pipe(map(reply => (reply?.items ?? []).map(({ code, name }) => ({ value: code, name })))),
  );
  /**
   * Falls back to the first source whenever the sources change, even if another had been picked,
   * and to null where there are none.
   */
  protected readonly selectedDataSourceCode = linkedSignal<string | null>(() => this.deviceDataSources.value()?.[0]?.value ?? null);

  protected readonly formatAlarmTime = dateTimeText;
  /**
   * The type is written out because the callback reads `historyAlarms` itself, and TypeScript
   * can't infer a type in such a circle.
   */
  protected readonly historyAlarms: RowSource<VirtualDeviceHistoryAlarmDto> = pagedList(
    () => ({
      id: this.virtualDeviceId(),
      dataSourceCode: this.selectedDataSourceCode(),
      startDate: utcDay(this.startDate()),
      endDate: utcDay(this.endDate()).endOf('day'),
    }),
    ({ dataSourceCode, ...question }, { maxResultCount, last }) => {
      // Without a source there is nothing to ask for, so the list is empty and no request goes
      // out.
      if (dataSourceCode === null) return of([]);
      const upTo = (endDate: DateTime, limit: number) =>
        this.alarms.getHistoryAlarms({ ...question, dataSourceCode, endDate, limit: -limit }).pipe(map(rows));
      // `last` is there only after a first page. `olderAlarms` needs all the rows held, not just
      // the last, to count those of its instant.
      return last ? olderAlarms(this.historyAlarms.rows(), maxResultCount, upTo) : upTo(question.endDate, maxResultCount);
    },
  );

  constructor() {
    super();
    // Whoever comes back the next morning looks for the alarms of the night, unless he has picked another day.
    whenLineIsBack(
      () => this.endDate() === this.today && this.today !== DateTime.local().toISODate(),
      () => this.endDate.set((this.today = DateTime.local().toISODate())),
    );
    // The code is read so that a new choice runs this again. While the sources load nothing is
    // asked, as the code may still be that of the former range. `untracked` keeps whatever
    // `refresh` reads from becoming a trigger too.
    effect(() => {
      this.selectedDataSourceCode();
      if (!this.deviceDataSources.loading()) untracked(() => void this.historyAlarms.refresh());
    });
  }
}
