/*
 * Lists the user's service requests page by page, narrowed by a search text, a priority and a
 * status, and leads to a request's details or to the form for a new one. The three filter signals
 * make up the question that the paged list asks. Every entry to the page empties the search and
 * loads afresh, and the callback given to afterOrder renews the list as well. A flag remembers
 * that the form was opened, which decides whether the chosen filters survive the return.
 */
import { Component, inject, signal } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonIcon } from '@ionic/angular/ion-icon';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { add } from 'ionicons/icons';
import { ServiceRequestMobileServiceProxy } from '../../core/service-proxies/field-service/service-request-mobile.service-proxy';
import { ServiceRequestDto } from '../../core/service-proxies/field-service/service-request.records';
import { AppComponentBase } from '../../share/app-component-base';
import { afterOrder } from '../../share/calls/orders';
import { pagedList } from '../../share/calls/paged-list';
import { ChipsComponent } from '../../share/chips/chips.component';
import { phoneTimeText } from '../../share/dates';
import { DropDownComponent } from '../../share/drop-down/drop-down.component';
import { PageHeaderComponent } from '../../share/page-header/page-header.component';
import { RowDirective } from '../../share/rows/row.directive';
import { RowsComponent } from '../../share/rows/rows.component';
import { SearchBarComponent } from '../../share/search-bar/search-bar.component';
import { unseenOpener } from '../shared/open-unseen';
import { EnumRequestPriorityType, EnumRequestStatusType, priorities, priorityOf, statuses, statusName } from './share/request-kinds';
import { RequestService } from './share/request.service';

/** The server wants to be told that nothing narrows these. */
const everywhere = { provinceId: '', cityId: '', districtId: '', serviceRequestType: '' };

/** What the user has asked the field service for, and the way to ask for more. */
@Component({
  selector: 'request-page',
  templateUrl: './request.page.html',
  styleUrls: ['../shared/record.scss', './request.page.scss'],
  imports: [
    ChipsComponent,
    DropDownComponent,
    IonButton,
    IonButtons,
    IonIcon,
    PageHeaderComponent,
    RowDirective,
    RowsComponent,
    SearchBarComponent,
  ],
})
export class RequestPage extends AppComponentBase implements ViewWillEnter {
  private readonly requests = inject(ServiceRequestMobileServiceProxy);
  private readonly request = inject(RequestService);
  private readonly nav = inject(NavController);
  private readonly openUnseen = unseenOpener();
  /** When the page shows again. */
  private isBackFromForm = false;

  protected readonly filterText = signal<string | undefined>('');
  protected readonly selectPriority = signal<EnumRequestPriorityType | undefined>(undefined);
  /** Undefined until the user has chosen; the empty text asks for all. */
  protected readonly selectStatus = signal<EnumRequestStatusType | '' | undefined>(undefined);
  /**
   * An undefined search text is sent as an empty one, while priority and status go out as they
   * are. HIGH is 0, so a test for truthiness here would lose it. The fixed fields of everywhere
   * are spread first, and rows are told apart by their id, ten to a page.
   */
  protected readonly list = pagedList(
    () => ({ deviceName: this.filterText() ?? '', priority: this.selectPriority(), serviceRequestStatus: this.selectStatus() }),
    (question, { maxResultCount, skipCount }) =>
      this.requests.getMobileServiceRequests({ ...everywhere, ...question, sorting: '', maxResultCount, skipCount }),
    { size: 10, key: ({ id }) => id },
  );
  protected readonly priorities = priorities;
  protected readonly statuses = statuses;
  protected readonly statusName = statusName;
  protected readonly priorityOf = priorityOf;

  constructor() {
    super();
    addIcons({ add });
    afterOrder(() => void this.list.renew());
  }

  /**
   * Runs on each entry, unlike the constructor. The search text is always dropped; priority and
   * status stay unless the user comes from the form with a request that may still arrive.
   */
  ionViewWillEnter(): void {
    this.filterText.set('');
    // The new request could be hidden by the filters: with REJECT chosen, one on HOLD wouldn't be
    // listed. The flag is tested first, so the draft is looked up only after a visit to the form.
    if (this.isBackFromForm && this.request.mayArrive) {
      // Here its user sees whether it has.
      this.selectPriority.set(undefined);
      this.selectStatus.set(undefined);
    }
    // Taken back after one use; otherwise a later return from the details would also reset the
    // filters.
    this.isBackFromForm = false;
    // Comes after the filters are settled, so that the list is loaded once with the final
    // question.
    this.list.clear();
    void this.list.refresh();
  }

  /** Nothing for a status that the app doesn't know. */
  protected timeOf(request: ServiceRequestDto): string | undefined {
    // The status picks both the label and the field to read: APPROVE shows approveTime, HOLD and
    // REJECT show creationTime. With no match, find gives undefined and the && returns that.
    const status = statuses.find(({ value }) => value === request.serviceRequestStatus);
    return status && `${this.l(status.timeName)}：${phoneTimeText(request[status.time])}`;
  }

  protected goRequestDetail({ id }: ServiceRequestDto): void {
    // Only the id travels, as the query parameter requestId, not the row itself.
    void this.nav.navigateForward(['/main/work-center/request/request-detail'], { queryParams: { requestId: id } });
  }

  protected addRequestPage(): void {
    // Set before the form opens, for ionViewWillEnter to find on the way back.
    this.isBackFromForm = true;
    this.openUnseen('/main/work-center/request/add-request');
  }
}
