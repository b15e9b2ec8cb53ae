/*
 * Lists the people whom a repair can be given to, lets the user search them and reports the one he
 * taps. The search text reaches the list only when a search is made, and the list then asks the
 * service with it. A choice isn't returned to the page beneath but sent over the event bus while
 * this page is being left.
 */
import { Component, inject, signal, viewChild } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { personOutline } from 'ionicons/icons';
import { EventBus } from '../../../../../abp/event-bus/event-bus';
import { NameValueDto, RepairServiceProxy } from '../../../../core/service-proxies/platform/repair.service-proxy';
import { AppComponentBase } from '../../../../share/app-component-base';
import { busyGuard } from '../../../../share/calls/busy';
import { pagedList } from '../../../../share/calls/paged-list';
import { PageHeaderComponent } from '../../../../share/page-header/page-header.component';
import { RowDirective } from '../../../../share/rows/row.directive';
import { RowsComponent } from '../../../../share/rows/rows.component';
import { SearchBarComponent } from '../../../../share/search-bar/search-bar.component';
import { repairerPicked } from './repairer-picked';

/** Who can get a repair. The page beneath is told of the choice. */
@Component({
  selector: 'assigner-picker',
  imports: [IonIcon, PageHeaderComponent, RowDirective, RowsComponent, SearchBarComponent],
  templateUrl: './assigner-picker.page.html',
  styleUrl: './assigner-picker.page.scss',
})
export class AssignerPickerPage extends AppComponentBase implements ViewWillEnter {
  private readonly repairs = inject(RepairServiceProxy);
  private readonly events = inject(EventBus);
  private readonly header = viewChild.required(PageHeaderComponent);
  private readonly leaving = busyGuard();

  /**
   * What stands in the search bar. It is kept apart from the filter so that typing alone doesn't
   * change what the list asks for, not even for its further pages.
   */
  protected readonly typed = signal<string | undefined>(undefined);
  /** Undefined until the first search. */
  private readonly filter = signal<string | undefined>(undefined);
  /**
   * The value of each entry is its key, the same that the assigning page turns into the executor's
   * id. Note the order of arguments: getAssigners takes the size before the skip, and the filter
   * last.
   */
  protected readonly list = pagedList(
    () => ({ filter: this.filter() }),
    ({ filter }, { maxResultCount, skipCount }) => this.repairs.getAssigners(maxResultCount, skipCount, filter),
    { size: 30, key: ({ value }) => value, endless: true },
  );

  constructor() {
    super();
    addIcons({ personOutline });
  }

  ionViewWillEnter(): void {
    void this.list.refresh();
  }

  protected filterUsers(): void {
    // The filter must be set before the refresh, because the list reads it for its question.
    this.filter.set(this.typed() ?? '');
    void this.list.refresh();
  }

  protected choose(user: NameValueDto): void {
    // Choosing goes through the guard, as a second tap during the way back could otherwise leave
    // one page too many.
    this.leaving(() => {
      // Leaving is begun first and the choice is told right after, without waiting for the page to
      // be gone. The result of goBack is returned so that the guard covers the whole way back.
      const left = this.header().goBack();
      this.events.trigger(repairerPicked, user);
      return left;
    });
  }
}
