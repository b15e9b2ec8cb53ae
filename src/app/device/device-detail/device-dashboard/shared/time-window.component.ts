import { Component, computed, effect, inject, input, output, untracked } from '@angular/core';
import { AppComponentBase } from '../../../../share/app-component-base';
import { ChipsComponent } from '../../../../share/chips/chips.component';
import { DashboardFullscreenComponent } from './dashboard-fullscreen.component';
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
    @let times = window().times();
    <hv-time-span
      [start]="times.start"
      [end]="times.end"
      [earliest]="times.start"
      [latest]="latestEnd(times.start)"
      (startChange)="window().pick($event!, times.end)"
      (endChange)="window().pick(times.start, $event!)"
      (click)="window().hold()"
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

  constructor() {
    super();
    const { isOpen } = inject(DashboardFullscreenComponent);
    // The day may have changed since the drawer was last looked at.
    effect(() => isOpen() && untracked(() => this.window().renew()));
  }

  protected take(days: number): void {
    this.window().tap(days);
    this.taken.emit();
  }
}
