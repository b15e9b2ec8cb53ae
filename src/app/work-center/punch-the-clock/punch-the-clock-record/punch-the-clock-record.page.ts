/*
 * Lists the punches, narrowed by `filterText`, and opens the page for a new one. The list is
 * refreshed on each entry of the page and renewed through `afterOrder`. Each row is matched to its
 * entry in `punchKinds` by the type of the attendance.
 */
import { Component, inject, signal } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { NavController } from '@ionic/angular/nav-controller';
import { WorkAttendanceDto, WorkAttendanceServiceProxy } from '../../../core/service-proxies/platform/work-attendance.service-proxy';
import { AppComponentBase } from '../../../share/app-component-base';
import { afterOrder } from '../../../share/calls/orders';
import { pagedList } from '../../../share/calls/paged-list';
import { phoneTimeText } from '../../../share/dates';
import { PageHeaderComponent } from '../../../share/page-header/page-header.component';
import { RowDirective } from '../../../share/rows/row.directive';
import { RowsComponent } from '../../../share/rows/rows.component';
import { SearchBarComponent } from '../../../share/search-bar/search-bar.component';
import { punchKinds } from '../share/punch-kinds';

/** All punches, and the way to the next one. */
@Component({
  selector: 'punch-the-clock-record',
  templateUrl: './punch-the-clock-record.page.html',
  styleUrl: '../../shared/record.scss',
  imports: [IonButton, IonButtons, PageHeaderComponent, RowDirective, RowsComponent, SearchBarComponent],
})
export class PunchTheClockRecordPage extends AppComponentBase implements ViewWillEnter {
  private readonly attendances = inject(WorkAttendanceServiceProxy);
  private readonly nav = inject(NavController);

  protected readonly filterText = signal<string | undefined>(undefined);
  /**
   * Loads ten rows at a time. Neither half of the key would do alone: one person punches many
   * times, and several people may punch at the same moment.
   */
  protected readonly list = pagedList(
    () => ({ filterText: this.filterText() }),
    ({ filterText }, page) => this.attendances.getWorkAttendances(filterText, undefined, page.maxResultCount, page.skipCount),
    { size: 10, key: ({ jobNumber, dateTime }) => `${jobNumber} ${dateTime}` },
  );
  /**
   * A template reaches only members of its class, so the imported function is held in a field.
   */
  protected readonly phoneTimeText = phoneTimeText;

  constructor() {
    super();
    afterOrder(() => void this.list.renew());
  }

  ionViewWillEnter(): void {
    // Ionic keeps a page alive while another lies on top of it, so `ngOnInit` would not run again
    // on the way back; this hook runs on the first entry and on each return.
    void this.list.refresh();
  }

  protected kindOf({ enumWorkAttendanceType }: WorkAttendanceDto) {
    // Undefined for a type that `punchKinds` doesn't list, so whoever calls it has to allow for a
    // row without a kind.
    return punchKinds.find(({ type }) => type === enumWorkAttendanceType);
  }

  protected openPunchPage(): void {
    // Goes forward on the stack, so this page stays beneath and is entered again on the way back.
    void this.nav.navigateForward('/main/work-center/punch-the-clock');
  }
}
