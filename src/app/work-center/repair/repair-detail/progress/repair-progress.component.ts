/*
 * Shows the course of a repair as a timeline. The id of the repair leads to its progress events,
 * and a fixed table says how each kind of event is worded and whether it starts, continues or ends
 * the course. The drawing is left to the shared timeline component.
 */
import { Component, inject, input } from '@angular/core';
import { RepairProgressServiceProxy } from '../../../../core/service-proxies/platform/repair-progress.service-proxy';
import { loaded } from '../../../../share/calls/loaded';
import { dateTimeText } from '../../../../share/dates';
import { ProgressEventState } from '../../../shared/timeline/progress-event';
import { Steps, WorkProgressComponent } from '../../../shared/timeline/work-progress.component';

const { Start, Processing, End } = ProgressEventState;

/**
 * Looked up by number: 20, for example, is shown as 'Dispatch' and counts as Processing. 100 and
 * 200 both end the course under the same title, but only 200 names a remark.
 */
const steps: Steps = {
  0: { title: 'Repair.Repair', content: 'Repair.Created', state: Start },
  20: { title: 'Dispatch', content: 'Repair.DispatchedWorkOrder', state: Processing },
  30: { title: 'Receive', content: 'Repair.ReceivedWorkOrder', state: Processing },
  100: { title: 'Complete', content: 'Repair.SubmitReport', state: End },
  200: { title: 'Complete', content: 'Repair.SetAsCompleted', state: End, remark: 'Memo' },
};

/** Who has done what for a repair, and when: by the user's clock on the platform. */
@Component({
  selector: 'repair-progress',
  imports: [WorkProgressComponent],
  template: '<work-progress [of]="progress" [steps]="steps" [timeText]="timeText" />',
})
export class RepairProgressPage {
  private readonly service = inject(RepairProgressServiceProxy);

  readonly repairId = input<string>();

  protected readonly steps = steps;
  /**
   * The function itself is handed over, for the timeline to call with its times.
   */
  protected readonly timeText = dateTimeText;
  protected readonly progress = loaded(
    () => this.repairId(),
    id => this.service.getProgresses(id),
    { followsOrders: true },
  );
}
