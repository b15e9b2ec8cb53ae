/*
 * Loads the progress of a work order and passes it to the shared timeline, together with the texts
 * and states of its three steps. The two inputs work apart: the id decides what is loaded, the
 * type only how the last step is worded.
 */
import { Component, computed, inject, input } from '@angular/core';
import { WorkOrderProgressServiceProxy } from '../../../../core/service-proxies/platform/work-order-progress.service-proxy';
import { loaded } from '../../../../share/calls/loaded';
import { WorkOrderType } from '../../../shared/work-order-state';
import { ProgressEventState } from '../../../shared/timeline/progress-event';
import { Steps, WorkProgressComponent } from '../../../shared/timeline/work-progress.component';

const { Start, Processing, End } = ProgressEventState;

/** What completes a work order of each kind. */
const reports: Record<number, string | undefined> = {
  [WorkOrderType.BrokenDownMaintenance]: 'WorkOrder.SubmitRepairReport',
  [WorkOrderType.PlanMaintenance]: 'WorkOrder.SubmitMaintainReport',
};

/** Who has done what for a work order, and when. */
@Component({
  selector: 'work-order-progress',
  imports: [WorkProgressComponent],
  template: '<work-progress [of]="progress" [steps]="steps()" />',
})
export class WorkOrderProgressPage {
  private readonly service = inject(WorkOrderProgressServiceProxy);

  readonly workOrderId = input<string>();
  readonly workOrderType = input<number>();

  /**
   * Not protected like its neighbour, because the detail page holds this component as a view child
   * and reloads the progress itself.
   */
  readonly progress = loaded(
    () => this.workOrderId(),
    id => this.service.getProgresses(id),
    { followsOrders: true },
  );
  /**
   * Only the last content varies: PlanMaintenance gives 'WorkOrder.SubmitMaintainReport'. A
   * missing type is looked up as 0, and a type without an entry in reports leaves the content
   * undefined.
   */
  protected readonly steps = computed((): Steps => ({
    0: { title: 'WorkOrder.Dispatch', content: 'WorkOrder.DispatchWorkOrder', state: Start },
    100: { title: 'WorkOrder.Receive', content: 'WorkOrder.ReceiveWorkOrder', state: Processing },
    200: { title: 'WorkOrder.Complete', content: reports[this.workOrderType() ?? 0], state: End },
  }));
}
