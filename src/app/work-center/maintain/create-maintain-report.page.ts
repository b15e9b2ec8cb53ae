import { Component, computed, inject, input, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { ToastService } from '../../core/message/toast.service';
import { CreateMaintenanceReportDto, WorkOrderServiceProxy } from '../../core/service-proxies/platform/work-order.service-proxy';
import { AppComponentBase } from '../../share/app-component-base';
import { failureText } from '../../share/calls/failure-text';
import { entryFor } from '../shared/entry-for';
import { FormHeaderComponent } from '../shared/form-header.component';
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
    <form-header #header [fallback]="fallback()" [title]="l('Maintain.Report')" (send)="save()" />
    <ion-content><maintain-list [inert]="header.isBusy()" [(report)]="report" /></ion-content>
  `,
})
export class CreateMaintainReportPage extends AppComponentBase {
  private readonly workOrders = inject(WorkOrderServiceProxy);
  private readonly toast = inject(ToastService);
  private readonly changing = stateChanger('workOrder');
  private readonly header = viewChild.required(FormHeaderComponent);

  readonly workOrderId = input<string>();

  protected readonly fallback = computed(() => workOrderAddress(this.workOrderId()));
  protected readonly report = entryFor<MaintainReport>(this.workOrderId, {});

  protected save(): void {
    const [workOrderId, header] = [this.workOrderId(), this.header()];
    this.report.update(reportedOnly);
    header.submit(
      this.changing(
        workOrderId,
        WorkOrderStatus.Completed,
        this.workOrders.completedWorkOrder(new CreateMaintenanceReportDto({ workOrderId, ...this.report() })),
      ),
      () => {
        void this.toast.success(header.named(this.l('WorkOrder.Completed')));
      },
      failure => this.toast.error(header.named(`${this.l('WorkOrder.Failed')}\r\n${failureText(failure)}`)),
    );
  }
}
