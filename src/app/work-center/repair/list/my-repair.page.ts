/*
 * Shows what getMyRepairList gives, in the same component as the list of all repairs. Only the
 * call, the title and the fallback of the header differ; the page owns the list and refreshes it.
 */
import { Component, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular';
import { RepairServiceProxy } from '../../../core/service-proxies/platform/repair.service-proxy';
import { repairList, RepairListComponent } from './repair-list.component';

/** What the user himself has reported. */
@Component({
  selector: 'main-my-repair',
  imports: [RepairListComponent],
  template: `<repair-list fallback="/main/sign-out" [list]="list" [title]="'Repair.MyRepair'" />`,
})
export class MyRepairPage implements ViewWillEnter {
  private readonly repairs = inject(RepairServiceProxy);
  /**
   * The page's arguments are passed on in the order that repairList gives them: sorting, size,
   * skip.
   */
  protected readonly list = repairList((...page) => this.repairs.getMyRepairList(...page));

  ionViewWillEnter(): void {
    void this.list.refresh();
  }
}
