/*
 * Loads one work order and offers its executor the next action, which is either accepting it or
 * going on to the report that completes it. The state on screen follows the loaded detail but can
 * be set ahead of it, so a successful acceptance changes the button without waiting for a reload.
 * Detail and progress are both asked for again each time the page is entered.
 */
import { Component, computed, inject, input, linkedSignal, viewChild } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular';
import { NavController } from '@ionic/angular/nav-controller';
import { UserConfiguration } from '../../../../abp/user-configuration/user-configuration';
import { EntityDtoOfInt32, WorkOrderServiceProxy } from '../../../core/service-proxies/platform/work-order.service-proxy';
import { AppComponentBase } from '../../../share/app-component-base';
import { loaded } from '../../../share/calls/loaded';
import { heldByOrder, orderGuard } from '../../../share/calls/orders';
import { WorkDetailComponent } from '../../shared/detail/work-detail.component';
import { unseenOpener } from '../../shared/open-unseen';
import { stateChanger } from '../../shared/state-changes';
import { WorkOrderStatus, WorkOrderType } from '../../shared/work-order-state';
import { WorkOrderInfoPage } from './work-order-info.component';
import { WorkOrderProgressPage } from './progress/work-order-progress.component';

/** What the executor can do next: the key of its button's text. */
const actions: Record<number, string | undefined> = {
  [WorkOrderStatus.Dispatched]: 'WorkOrder.Receive',
  [WorkOrderStatus.Processing]: 'WorkOrder.Complete',
  [WorkOrderStatus.Completed]: 'WorkOrder.CompletedState',
};

/** One older work order. Its executor accepts it here and goes on to its report. */
@Component({
  selector: 'work-order-detail',
  templateUrl: './work-order-detail.page.html',
  imports: [WorkDetailComponent, WorkOrderInfoPage, WorkOrderProgressPage],
})
export class WorkOrderDetailPage extends AppComponentBase implements ViewWillEnter {
  private readonly workOrders = inject(WorkOrderServiceProxy);
  private readonly configuration = inject(UserConfiguration);
  private readonly nav = inject(NavController);
  private readonly openUnseen = unseenOpener();
  private readonly accepting = orderGuard({
    // For work order 12 this is 'workOrder 12'. The same text is built for isHeld below, and the
    // two must stay alike for the page to notice its own order.
    thing: () => `workOrder ${this.workOrderId()}`,
    name: () => this.workOrder()?.serialNumber,
    isRepeatable: () => true,
  });
  private readonly changing = stateChanger('workOrder');

  /**
   * Undefined as long as the template doesn't render the progress component.
   */
  private readonly steps = viewChild(WorkOrderProgressPage);

  readonly workOrderId = input<string>();

  protected readonly detail = loaded(
    () => this.workOrderId(),
    id => this.workOrders.getMyWorkOrderInfo(id),
    { followsOrders: true },
  );
  protected readonly workOrder = computed(() => this.detail.value()?.workOrder);
  /**
   * A linked signal rather than a computed one, because accepting sets it by hand. The next change
   * of the loaded detail replaces what was set.
   */
  private readonly state = linkedSignal<number | undefined>(() => this.detail.known()?.workOrder?.state);
  protected readonly selectedTabIndex = linkedSignal({ source: this.workOrderId, computation: () => 0 });
  /**
   * For the executor, Dispatched gives 'WorkOrder.Receive', and after acceptance Processing gives
   * 'WorkOrder.Complete'. Other users get undefined, as does a state without an entry in actions.
   */
  protected readonly action = computed(() => {
    const isExecutor = this.workOrder()?.executorId === this.configuration.document.session?.userId;
    return isExecutor ? actions[this.state() ?? 0] : undefined;
  });
  protected readonly isCompleted = computed(() => this.state() === WorkOrderStatus.Completed);
  protected readonly isHeld = heldByOrder(() => `workOrder ${this.workOrderId()}`);

  ionViewWillEnter(): void {
    // Ionic keeps a page alive beneath those opened on top of it, so coming back from a report
    // runs this hook and not the constructor. Without the reload the page could still show the
    // state from before the report.
    this.detail.reload();
    this.steps()?.progress.reload();
  }

  protected act(): void {
    // Every state but Dispatched leads to the report, which for a completed order is the case too.
    if (this.state() === WorkOrderStatus.Dispatched) this.acceptedWorkOrder();
    else this.complete();
  }

  private acceptedWorkOrder(): void {
    // Kept from the start, since the input may name another work order by the time the answer
    // comes.
    const id = this.workOrderId();
    this.accepting(
      this.changing(id, WorkOrderStatus.Processing, this.workOrders.acceptedWorkOrder(new EntityDtoOfInt32({ id }))),
      (_, tell) => {
        // The next work order may have been opened meanwhile.
        if (id === this.workOrderId()) this.state.set(WorkOrderStatus.Processing);
        // Told whichever work order is on screen by now, because the acceptance has succeeded
        // either way.
        tell('success', this.l('WorkOrder.ReceiveSuccessfully'));
      },
    );
  }

  private complete(): void {
    const queryParams = { workOrderId: this.workOrderId(), code: this.workOrder()?.serialNumber };
    // The type alone picks the page. A type that isn't listed, or an order that hasn't loaded,
    // makes the tap do nothing.
    switch (this.workOrder()?.workOrderType) {
      case WorkOrderType.BrokenDownMaintenance:
        return this.openUnseen('/main/work-center/repair/create-report', queryParams);
      case WorkOrderType.PlanMaintenance:
        return void this.nav.navigateForward(['/main/work-center/maintian/create-maintain-report-page'], { queryParams });
    }
  }
}
