/*
 * Shows what getRepairList gives in the shared repair list. The page makes the list and refreshes
 * it, while the component that it hands it to draws the rows and leads on to a repair.
 */
import { Component, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular';
import { RepairServiceProxy } from '../../../core/service-proxies/platform/repair.service-proxy';
import { repairList, RepairListComponent } from './repair-list.component';

/** What anybody has reported. */
@Component({
  selector: 'all-repair',
  imports: [RepairListComponent],
  template: `<repair-list fallback="/main/work-center" [list]="list" [title]="'WorkCenter.DemandManage'" />`,
})
export class AllRepairsPage implements ViewWillEnter {
  private readonly repairs = inject(RepairServiceProxy);
  protected readonly list = repairList((...page) => this.repairs.getRepairList(...page));

  /**
   * Ionic keeps a page that another one has been pushed over, so coming back from a repair runs
   * this again but not the constructor.
   */
  ionViewWillEnter(): void {
    void this.list.refresh();
  }
}
