import { Component, computed, input, output } from '@angular/core';
import { DateTime } from 'luxon';
import { AppComponentBase } from '../../../../share/app-component-base';
import { DateTimeFieldComponent } from '../../../../share/date-time-field/date-time-field.component';
import { ChipsComponent } from './chips.component';
import { latestEnd, TimeWindow } from './time-window';

const names: Record<number, string> = {
  1: 'Dashboard.Today',
  7: 'Dashboard.Recent7Days',
  30: 'Dashboard.Recent1Month',
  90: 'Dashboard.Recent3Months',
};

/** Has a time window chosen: a range up to today, or any start and end. */
@Component({
  selector: 'hv-time-window',
  imports: [ChipsComponent, DateTimeFieldComponent],
  template: `
    <hv-chips [chips]="chips()" [value]="window().days()" (valueChange)="take($event)" />
    <div class="times">
      <date-time-field
        [label]="l('Dashboard.StartTime')"
        [value]="window().start()"
        (valueChange)="window().pick(time($event), window().end())"
      />
      <date-time-field
        [label]="l('Dashboard.EndTime')"
        [earliest]="window().start()"
        [latest]="latestEnd(window().start())"
        [value]="window().end()"
        (valueChange)="window().pick(window().start(), time($event))"
      />
    </div>
  `,
  styles: `
    .times {
      padding-top: 12px;
    }
  `,
})
export class TimeWindowComponent extends AppComponentBase {
  readonly window = input.required<TimeWindow>();
  /** In days, today included. */
  readonly ranges = input.required<number[]>();
  /** The window has become that of a range. */
  readonly taken = output();

  protected readonly chips = computed(() => this.ranges().map(value => ({ value, name: names[value] })));
  protected readonly latestEnd = latestEnd;
  protected readonly time = (picked: unknown) => picked as DateTime;

  protected take(days: number | undefined): void {
    this.window().tap(days);
    this.taken.emit();
  }
}
