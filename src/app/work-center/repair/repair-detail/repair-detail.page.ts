/*
 * Loads the repair named by the repairId input, works out what the user may do with it, and leads
 * on to the pages that close it or assign a work order. Those pages get their data as query
 * parameters. The loaded detail is the one source: the buttons' conditions and the parameters all
 * derive from it, and each entry of the page asks for it again.
 */
import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { NavController } from '@ionic/angular/nav-controller';
import { UserConfiguration } from '../../../../abp/user-configuration/user-configuration';
import { RepairServiceProxy } from '../../../core/service-proxies/platform/repair.service-proxy';
import { AppComponentBase } from '../../../share/app-component-base';
import { loaded } from '../../../share/calls/loaded';
import { heldByOrder } from '../../../share/calls/orders';
import { WorkDetailComponent } from '../../shared/detail/work-detail.component';
import { RepairState } from '../../shared/repair-state';
import { RepairInfoPage } from './repair-info/repair-info.component';
import { RepairProgressPage } from './progress/repair-progress.component';

/** One repair: what was reported, how far it has come and, for those who manage repairs, what to do with it. */
@Component({
  selector: 'repair-detail',
  imports: [IonButton, IonButtons, RepairInfoPage, RepairProgressPage, WorkDetailComponent],
  templateUrl: './repair-detail.page.html',
})
export class RepairDetailPage extends AppComponentBase implements ViewWillEnter {
  private readonly repairs = inject(RepairServiceProxy);
  private readonly nav = inject(NavController);
  private readonly user = inject(UserConfiguration);

  readonly repairId = input<string>();

  protected readonly detail = loaded(
    () => this.repairId(),
    id => this.repairs.getRepairDetail(id),
    { followsOrders: true },
  );
  protected readonly repair = computed(() => this.detail.value()?.repair);
  /**
   * Writable for the tabs, yet back at 0 when repairId changes, so another repair starts on its
   * first tab.
   */
  protected readonly selectedTabIndex = linkedSignal({ source: this.repairId, computation: () => 0 });
  protected readonly canComplete = computed(
    () => this.user.isGranted('Pages.WorkCenter.DemandManage.Repair.Manage') && this.detail.known()?.repair?.state === RepairState.Wait,
  );
  /**
   * Narrower than canComplete: with isCompletedByAssigner set, a waiting repair can still be
   * closed but gets no work order. A missing flag counts as not set.
   */
  protected readonly canAssign = computed(() => this.canComplete() && !this.repair()?.isCompletedByAssigner);
  protected readonly isHeld = heldByOrder(() => `repair ${this.repairId()}`);

  /**
   * Ionic keeps a page alive beneath those opened from it, so coming back runs this hook and not
   * the constructor.
   */
  ionViewWillEnter(): void {
    this.selectedTabIndex.set(0);
    this.detail.reload();
  }

  protected goToMarkAsCompletePage(): void {
    // The names given here are those of the target page's inputs. Without a repair, the empty
    // object makes both values undefined instead of throwing.
    const { id: repairId, faultCode: code } = this.repair() ?? {};
    this.go('repair-mark', { repairId, code });
  }

  protected goToAssignWorkOrder(): void {
    const { id: repairId, faultCode: code, faultDescription, contactName, contactPhoneNumber } = this.repair() ?? {};
    this.go('repair-assign', { repairId, code, faultDescription, contactName, contactPhoneNumber });
  }

  /**
   * The address is absolute, so each page name has to be a path in this module's routes.
   */
  private go(page: string, queryParams: object): void {
    void this.nav.navigateForward([`/main/work-center/repair/repair-detail/${page}`], { queryParams });
  }
}
