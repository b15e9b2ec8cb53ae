import { Component, computed, inject, linkedSignal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { ViewWillEnter } from '@ionic/angular';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { NavController } from '@ionic/angular/nav-controller';
import { tap } from 'rxjs';
import { EventBus } from '../../abp/event-bus/event-bus';
import { UserConfiguration } from '../../abp/user-configuration/user-configuration';
import { rows } from '../core/service-proxies/kit/rows';
import { MyServiceProxy, MyTicket, MyTickets } from '../core/service-proxies/ticket/my.service-proxy';
import { StepStateEnum, TicketTypeEnum } from '../core/service-proxies/ticket/ticket.records';
import { AppComponentBase } from '../share/app-component-base';
import { AppEvents } from '../share/app-events';
import { loaded } from '../share/calls/loaded';
import { whenTappedAgain } from '../share/calls/tapped-again';
import { PageHeaderComponent } from '../share/page-header/page-header.component';
import { tileGroups } from './tiles';

/** What waits for the user, and the ways to all kinds of work. */
@Component({
  selector: 'page-work-center',
  templateUrl: './work-center.page.html',
  styleUrl: './work-center.page.scss',
  imports: [IonContent, IonIcon, PageHeaderComponent],
})
export class WorkCenterPage extends AppComponentBase implements ViewWillEnter {
  private readonly my = inject(MyServiceProxy);
  private readonly events = inject(EventBus);
  private readonly nav = inject(NavController);
  private readonly user = inject(UserConfiguration);

  /**
   * No more than five are asked for, so the number to show comes from totalCount and not from the
   * rows.
   */
  protected readonly toDo = loaded(
    () => StepStateEnum.Unprocessed,
    state =>
      this.my
        .tickets({ state, skipCount: 0, maxResultCount: 5 })
        // The tab counts them, too.
        .pipe(tap<MyTickets | null>(() => this.events.trigger(AppEvents.toDoChanged))),
    { followsOrders: true },
  );
  /** Less those done since. */
  protected readonly tickets = linkedSignal(() => {
    // Each newly loaded page replaces what was taken out locally. The rows are set here, because
    // `without` filters them.
    const page = this.toDo.value();
    return page && { ...page, items: rows(page) };
  });
  /** Nothing when nothing waits, or nobody knows yet. */
  protected readonly toDoCount = computed(() => (this.tickets()?.items?.length ? this.tickets()?.totalCount : ''));
  /**
   * Only tiles are filtered: a group would keep its title even with no tile left.
   */
  protected readonly groups = computed(() =>
    tileGroups.map(({ title, tiles }) => ({
      title,
      tiles: tiles.filter(({ permission }) => !permission || this.user.isGranted(permission)),
    })),
  );

  constructor() {
    super();
    // The page's own trigger after a load carries no id and is passed over here. An id takes that
    // ticket out at once, without asking the server. takeUntilDestroyed needs the injection
    // context of the constructor.
    this.events
      .on<string | undefined>(AppEvents.toDoChanged)
      .pipe(takeUntilDestroyed())
      .subscribe(done => done && this.tickets.update(tickets => tickets && without(done, tickets)));
    whenTappedAgain(() => this.toDo.reload());
  }

  /**
   * Ionic keeps a page alive below those opened from it, so coming back doesn't construct it again
   * and the tickets have to be asked for here.
   */
  ionViewWillEnter(): void {
    this.toDo.reload();
  }

  protected labelOf({ type, creator, templateName }: MyTicket): string {
    return `${type === TicketTypeEnum.Auto ? '自动' : (creator ?? '')}创建的${templateName ?? ''}`;
  }

  protected go(path: string, queryParams?: Record<string, string>): void {
    void this.nav.navigateForward([`/main/work-center/${path}`], { queryParams });
  }
}

/**
 * With 12 in total and 5 loaded, taking out one of the loaded gives 12 - 5 + 4 = 11. An id that
 * isn't among them, or comes a second time, leaves the total as it is.
 */
function without(done: string, { items, totalCount, ...counts }: MyTickets): MyTickets {
  const left = items.filter(({ id }) => id !== done);
  return { ...counts, items: left, totalCount: totalCount - items.length + left.length };
}
