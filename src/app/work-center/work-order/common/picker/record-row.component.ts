/*
 * Prepares one record for display in a row and derives, from the record its parent hands in, what
 * is needed in another shape. Both derived values hang on the row input, so a new record object
 * renews them, while a change made inside the old object does not.
 */
import { Component, computed, input } from '@angular/core';
import { AppComponentBase } from '../../../../share/app-component-base';
import { DeviceRowComponent } from '../../../../share/device-row/device-row.component';
import { readTime, timeText } from '../../step-form/form-times';
import type { PickerKind } from '../../step-form/pickers';

/** What the rows show. Each has the members of its kind, and more that goes with it into the form. */
export interface PickedRow {
  id: number | string;
  name?: string;
  eventName?: string;
  deviceName?: string;
  message?: string;
  eventContent?: string;
  triggeredTime?: string;
  levelTitle?: string;
  levelClass?: string;
  stateTitle?: string;
  stateClass?: string;
  deviceCommunicateState?: number;
}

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

  /**
   * The spread comes first, so deviceState holds the record's deviceCommunicateState even where
   * the record brings a deviceState of its own.
   */
  protected readonly device = computed(() => ({ ...this.row(), deviceState: this.row().deviceCommunicateState }));
  protected readonly time = computed(() => timeText('DateTime', readTime(this.row().triggeredTime)));
}
