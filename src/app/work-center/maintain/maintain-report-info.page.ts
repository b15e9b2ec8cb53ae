/*
 * Shows a report in the same check list that it is filled in with, here set to `readonly` and
 * bound one way.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { AppComponentBase } from '../../share/app-component-base';
import { PageHeaderComponent } from '../../share/page-header/page-header.component';
import { WorkOrderService } from '../shared/work-order.service';
import { MaintainListComponent } from './maintain-list.component';

/** The report of a work order of a maintenance plan. */
@Component({
  selector: 'maintain-report-info',
  imports: [IonContent, MaintainListComponent, PageHeaderComponent],
  template: `
    <app-page-header fallback="/main/work-center" [title]="l('Maintain.Report')" />
    <ion-content><maintain-list readonly [report]="report" /></ion-content>
  `,
})
export class MaintainReportInfoPage extends AppComponentBase {
  /**
   * Read once, when the page is created. Without a report the list gets an empty one and shows
   * each item unticked.
   */
  protected readonly report = inject(WorkOrderService).getReport() ?? {};
}
