import { Injectable } from '@angular/core';
import { MaintenanceReportDto } from '../../core/service-proxies/platform/work-order.service-proxy';

/** Holds the report of the work order being viewed, for the pages that show it. */
@Injectable({ providedIn: 'root' })
export class WorkOrderService {
  private report?: MaintenanceReportDto;

  setReport(report: MaintenanceReportDto): void {
    this.report = report;
  }

  getReport(): MaintenanceReportDto | undefined {
    return this.report;
  }
}
