/*
 * Shows two date-time fields and holds what is picked in two models, so a parent can both set the
 * times and hear of changes. Only the field of the end gets bounds, and these come from the
 * parent.
 */
import { Component, input, model } from '@angular/core';
import { DateTime } from 'luxon';
import { AppComponentBase } from '../../../../share/app-component-base';
import { DateTimeFieldComponent } from '../../../../share/date-time-field/date-time-field.component';

/** Has a start and an end picked, side by side. */
@Component({
  selector: 'hv-time-span',
  imports: [DateTimeFieldComponent],
  template: `
    <date-time-field [label]="l('Dashboard.StartTime')" [disabled]="disabled()" [value]="start()" (valueChange)="start.set(time($event))" />
    ——
    <date-time-field
      [label]="l('Dashboard.EndTime')"
      [disabled]="disabled()"
      [earliest]="earliest()"
      [latest]="latest()"
      [value]="end()"
      (valueChange)="end.set(time($event))"
    />
  `,
  styleUrl: './time-span.component.scss',
})
export class TimeSpanComponent extends AppComponentBase {
  readonly start = model<DateTime>();
  readonly end = model<DateTime>();
  readonly disabled = input(false);
  /** What the end can be. */
  readonly earliest = input<DateTime>();
  /**
   * Like `earliest`, it may be left out, and the field then gets undefined.
   */
  readonly latest = input<DateTime>();

  /**
   * Changes the type for the template and nothing else: whatever the field emits goes into the
   * model as it is, without being converted or checked.
   */
  protected readonly time = (picked: unknown) => picked as DateTime;
}
