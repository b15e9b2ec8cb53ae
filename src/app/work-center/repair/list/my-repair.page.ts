import { Component, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular';
import { RepairServiceProxy } from '../../../core/service-proxies/platform/repair.service-proxy';
import { repairList, RepairListComponent } from './repair-list.component';

/** What the user himself has reported. */
@Component({
  selector: 'main-my-repair',
  imports: [RepairListComponent],
  template: '<repair-list title="Repair.MyRepair" fallback="/main/sign-out" [list]="list" />',
})
export class MyRepairPage implements ViewWillEnter {
  private readonly repairs = inject(RepairServiceProxy);
  protected readonly list = repairList((...page) => this.repairs.getMyRepairList(...page));

  ionViewWillEnter(): void {
    void this.list.refresh();
  }
}
