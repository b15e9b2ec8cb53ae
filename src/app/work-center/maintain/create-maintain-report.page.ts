/*
 * Collects what was done on a maintenance and completes the work order with it. The check list
 * writes into `entry` through its two-way `report` binding; when the header emits `send`, `save`
 * trims the entry, builds the order from it and hands that back to the header to submit. While the
 * header is busy the list is inert, so the answers can't be changed under a running order.
 */
import { Component, computed, inject, input, viewChild } from '@angular/core';
import { form } from '@angular/forms/signals';
import { IonContent } from '@ionic/angular/ion-content';
import { CreateMaintenanceReportDto, WorkOrderServiceProxy } from '../../core/service-proxies/platform/work-order.service-proxy';
import { AppComponentBase } from '../../share/app-component-base';
import { FormHeaderComponent } from '../shared/form-header.component';
import { entryFor } from '../shared/forms';
import { stateChanger } from '../shared/state-changes';
import { workOrderAddress } from '../shared/work-order-address';
import { WorkOrderStatus } from '../shared/work-order-state';
import { MaintainReport, reportedOnly } from './maintain-items';
import { MaintainListComponent } from './maintain-list.component';

/** Completes a work order of a maintenance plan. */
@Component({
  selector: 'create-maintain-report-page',
  imports: [FormHeaderComponent, IonContent, MaintainListComponent],
  template: `
    <form-header
      #header
      isRepeatable
      [form]="form()"
      [draft]="entry.draft()"
      [fallback]="fallback()"
      [title]="l('Maintain.Report')"
      [about]="code()"
      (send)="save()"
    />
    <ion-content><maintain-list [inert]="header.isBusy()" [(report)]="entry" /></ion-content>
  `,
})
export class CreateMaintainReportPage extends AppComponentBase {
  private readonly workOrders = inject(WorkOrderServiceProxy);
  private readonly changing = stateChanger('workOrder');
  private readonly header = viewChild.required(FormHeaderComponent);

  readonly workOrderId = input<string>();
  /** What people call it by. */
  readonly code = input<string>();

  protected readonly fallback = computed(() => workOrderAddress(this.workOrderId()));
  /**
   * Takes the input itself, not its value, because inputs have none yet while the fields are set
   * up.
   */
  protected readonly entry = entryFor<MaintainReport>('maintenance report', this.workOrderId, () => ({}));
  protected readonly form = form(this.entry);

  protected save(): void {
    const workOrderId = this.workOrderId();
    // Has to come before the order is built, which reads the entry again. It changes the entry and
    // not just the order: `{ isChangeOil: false, changeOilMaintenanceMemo: '20 l' }` is left as `{
    // isChangeOil: false }`.
    this.entry.update(reportedOnly);
    const order = this.workOrders.completedWorkOrder(new CreateMaintenanceReportDto({ workOrderId, ...this.entry() }));
    this.header().submit(this.changing(workOrderId, WorkOrderStatus.Completed, order), 'WorkOrder.Completed', 'WorkOrder.Failed');
  }
}
