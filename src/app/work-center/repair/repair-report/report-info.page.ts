/*
 * Shows a finished report in two blocks, the findings and who wrote them. It loads nothing itself:
 * the report is taken from WorkOrderService, which has to hold it before this page is created.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { AppComponentBase } from '../../../share/app-component-base';
import { PageHeaderComponent } from '../../../share/page-header/page-header.component';
import { Fact, FactsComponent } from '../../shared/detail/facts.component';
import { WorkOrderService } from '../../shared/work-order.service';

/** The report of a work order that came of a repair. */
@Component({
  selector: 'report-info',
  imports: [FactsComponent, IonContent, PageHeaderComponent],
  template: `
    <app-page-header fallback="/main/work-center" [title]="l('Repair.MaintainceReport')" />
    <ion-content>
      <fact-lines [facts]="findings" />
      <fact-lines [facts]="author" />
    </ion-content>
  `,
})
export class ReportInfoPage extends AppComponentBase {
  /**
   * Read once, at creation, and declared first because the two lists below use it while they are
   * initialised. They are plain arrays, so a later report doesn't change them; without a report,
   * the labels show with undefined values.
   */
  private readonly report = inject(WorkOrderService).getReport();

  protected readonly findings: Fact[] = [
    { label: 'Repair.FaultType', value: this.report?.faultTypeName },
    { label: 'Repair.Reason', value: this.report?.faultDescription },
    { label: 'Repair.Result', value: this.report?.treatmentResult },
  ];
  protected readonly author: Fact[] = [{ label: 'Repair.Creator', value: this.report?.creatorUserName }];
}
