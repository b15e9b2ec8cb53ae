import { Component, computed, input, output } from '@angular/core';
import { AppComponentBase } from '../../../../share/app-component-base';
import { ChipsComponent } from '../../../../share/chips/chips.component';
import { TimeSpanComponent } from './time-span.component';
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
  imports: [ChipsComponent, TimeSpanComponent],
  template: `
    <choice-chips [choices]="chips()" [value]="window().days()" (tapped)="take($event)" />
    <hv-time-span
      [start]="window().start()"
      [end]="window().end()"
      [earliest]="window().start()"
      [latest]="latestEnd(window().start())"
      (startChange)="window().pick($event!, window().end())"
      (endChange)="window().pick(window().start(), $event!)"
      (click)="window().days.set(undefined)"
    />
  `,
  styles: `
    hv-time-span {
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

  protected take(days: number): void {
    this.window().tap(days);
    this.taken.emit();
  }
}
