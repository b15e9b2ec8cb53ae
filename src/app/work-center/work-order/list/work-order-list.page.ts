/*
 * Fetches the user's work orders for one state, ten at a time, and leads from a row to its detail
 * page. The chosen state is a signal that the list's question reads, while the constructor ties
 * the list to state changes of work orders. Loading starts when the page is about to be shown, not
 * on construction.
 */
import { Component, inject, signal } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular';
import { NavController } from '@ionic/angular/nav-controller';
import { map } from 'rxjs';
import { rows } from '../../../core/service-proxies/kit/rows';
import { State5, WorkOrderServiceProxy } from '../../../core/service-proxies/platform/work-order.service-proxy';
import { AppComponentBase } from '../../../share/app-component-base';
import { pagedList } from '../../../share/calls/paged-list';
import { Chip, ChipsComponent } from '../../../share/chips/chips.component';
import { PageHeaderComponent } from '../../../share/page-header/page-header.component';
import { RowDirective } from '../../../share/rows/row.directive';
import { RowsComponent } from '../../../share/rows/rows.component';
import { followStates } from '../../shared/state-changes';
import { workOrderAddress } from '../../shared/work-order-address';
import { workOrderBadges, workOrderStatusList } from '../../shared/work-order-state';
import { WorkRowComponent } from '../../shared/work-row/work-row.component';

/** The user's own older work orders. */
@Component({
  selector: 'work-order-list',
  templateUrl: './work-order-list.page.html',
  imports: [ChipsComponent, PageHeaderComponent, RowDirective, RowsComponent, WorkRowComponent],
})
export class WorkOrderListPage extends AppComponentBase implements ViewWillEnter {
  private readonly workOrders = inject(WorkOrderServiceProxy);
  private readonly nav = inject(NavController);

  protected readonly workOrderStatusList: readonly Chip<State5>[] = workOrderStatusList;
  protected readonly badges = workOrderBadges;
  protected readonly stateId = signal<State5 | undefined>(State5._0);
  /**
   * The service takes its arguments by position, so the undefined holds the place of one that this
   * page doesn't use. The answer is reduced to its rows before the list gets it.
   */
  protected readonly list = pagedList(
    () => ({ state: this.stateId() }),
    ({ state }, { maxResultCount, skipCount }) =>
      this.workOrders.getMyWorkOrders(state, undefined, maxResultCount, skipCount).pipe(map(rows)),
    { size: 10, key: ({ id }) => id, endless: true },
  );

  constructor() {
    super();
    followStates('workOrder', this.list);
  }

  /**
   * Ionic keeps a page alive beneath the one opened from it and calls this on each return, when
   * the constructor doesn't run again. Without it, coming back from a detail would start no
   * refresh here.
   */
  ionViewWillEnter(): void {
    void this.list.refresh();
  }

  protected goToWorkOrderDetail(id: number): void {
    void this.nav.navigateForward(workOrderAddress(String(id)));
  }
}
