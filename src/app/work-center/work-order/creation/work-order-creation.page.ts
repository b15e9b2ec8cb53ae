/*
 * Lists the enabled templates, narrowed by a search text, and leads from the chosen one to the
 * page where its ticket is filled in. The search text feeds the list's question, the list supplies
 * the paging values for each request, and a tap passes the template on through the address.
 */
import { Component, inject, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { NavController } from '@ionic/angular/nav-controller';
import type { Json } from '../../../core/service-proxies/kit/record';
import { AppServiceProxy } from '../../../core/service-proxies/ticket/app.service-proxy';
import type { TicketTemplateListDto } from '../../../core/service-proxies/ticket/ticket-template.service-proxy';
import { AppComponentBase } from '../../../share/app-component-base';
import { pagedList } from '../../../share/calls/paged-list';
import { PageHeaderComponent } from '../../../share/page-header/page-header.component';
import { RowDirective } from '../../../share/rows/row.directive';
import { RowsComponent } from '../../../share/rows/rows.component';
import { SearchBarComponent } from '../../../share/search-bar/search-bar.component';

/** The templates that a ticket can be made from. */
@Component({
  selector: 'work-order-creation',
  templateUrl: './work-order-creation.page.html',
  styleUrl: './work-order-creation.page.scss',
  imports: [IonIcon, PageHeaderComponent, RowDirective, RowsComponent, SearchBarComponent],
})
export class WorkOrderCreationPage extends AppComponentBase {
  private readonly tickets = inject(AppServiceProxy);
  private readonly nav = inject(NavController);

  protected readonly filterText = signal<string | undefined>(undefined);
  /**
   * The first function says what is asked for, the second fetches one stretch of it. The paging
   * values are named one by one, so nothing else that the list passes along reaches the service.
   */
  protected readonly list = pagedList(
    () => ({ name: this.filterText() ?? '', enable: true }),
    (question, { maxResultCount, skipCount }) => this.tickets.ticketTemplateList({ ...question, maxResultCount, skipCount }),
    { size: 25, key: template => template.id },
  );

  constructor() {
    super();
    // Asks for the first rows as the page is created; a constructor can't wait for the result.
    void this.list.refresh();
  }

  protected goCreationDetail({ id, name }: Json<TicketTemplateListDto>): void {
    // These names are those of the inputs templateId and templateName on the page that opens, so a
    // rename has to be made on both sides.
    const queryParams = { templateId: id, templateName: name };
    void this.nav.navigateForward(['/main/work-center/work-order/work-order-creation-detail'], { queryParams });
  }
}
