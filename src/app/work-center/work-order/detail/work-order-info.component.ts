/*
 * Turns a work order into two lists of labelled facts and, where there is a report, offers the
 * page that shows it. The parent loads the data and hands it in; nothing is fetched here. The
 * report itself doesn't travel in the address but through a shared service, which has to hold it
 * before the page changes.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonItem } from '@ionic/angular/ion-item';
import { NavController } from '@ionic/angular/nav-controller';
import type {
  MaintenanceReportDto,
  MyWorkOrderInfoDto,
  WorkOrderImageUrlDto,
} from '../../../core/service-proxies/platform/work-order.service-proxy';
import { AppComponentBase } from '../../../share/app-component-base';
import { phoneTimeText } from '../../../share/dates';
import { Fact, FactsComponent } from '../../shared/detail/facts.component';
import { PictureStripComponent } from '../../shared/pictures/picture-strip.component';
import { WorkOrderType } from '../../shared/work-order-state';
import { WorkOrderService } from '../../shared/work-order.service';

interface ReportPage {
  title: string;
  /**
   * Relative to /main/work-center/ and without a slash in front, as showReport puts the two
   * together.
   */
  path: string;
}

const reportPages: Record<number, ReportPage | undefined> = {
  [WorkOrderType.BrokenDownMaintenance]: { title: 'Repair.MaintainceReport', path: 'repair/repair-info' },
  [WorkOrderType.PlanMaintenance]: { title: 'Maintain.Report', path: 'maintian/maintain-report-info' },
};

/** What is known of a work order, and the way to its report. */
@Component({
  selector: 'work-order-info',
  imports: [FactsComponent, IonItem, PictureStripComponent],
  templateUrl: './work-order-info.component.html',
  styles: `
    ion-item {
      margin: 12px;
      border-radius: 12px;
    }
  `,
})
export class WorkOrderInfoPage extends AppComponentBase {
  private readonly holder = inject(WorkOrderService);
  private readonly nav = inject(NavController);

  readonly workOrder = input<MyWorkOrderInfoDto>();
  readonly images = input<WorkOrderImageUrlDto[]>();
  readonly report = input<MaintenanceReportDto>();

  /**
   * The rows are there even before the work order is, with undefined values, so the list keeps its
   * length when the data arrives.
   */
  protected readonly basics = computed((): Fact[] => {
    const order = this.workOrder();
    return [
      { label: 'WorkOrder.SerialNumber', value: order?.serialNumber },
      { label: 'WorkOrder.Description', value: order?.description },
      { label: 'WorkOrder.Customer', value: order?.customerName },
      { label: 'WorkOrder.CustomerPhoneNumber', value: order?.customerConcat, isPhoneNumber: true },
    ];
  });
  /**
   * Whoever created the order is shown as its dispatcher, and the time of creation as the time of
   * dispatch.
   */
  protected readonly dispatch = computed((): Fact[] => {
    const order = this.workOrder();
    return [
      { label: 'WorkOrder.Dispatcher', value: order?.workOrderCreatorName },
      { label: 'WorkOrder.DispatcherPhoneNumber', value: order?.workOrderCreatorConcat, isPhoneNumber: true },
      { label: 'WorkOrder.DispatchTime', value: phoneTimeText(order?.creationTime) },
    ];
  });
  /**
   * Needs both a report and a type that has a page. A missing type is looked up as 0.
   */
  protected readonly reportPage = computed(() => (this.report() ? reportPages[this.workOrder()?.workOrderType ?? 0] : undefined));

  protected showReport({ path }: ReportPage): void {
    // The assertion holds for a page taken from reportPage, which is undefined without a report.
    // Storing comes before navigating, so that the report is in place when the next page starts.
    this.holder.setReport(this.report()!);
    void this.nav.navigateForward(`/main/work-center/${path}`);
  }
}
