/*
 * Turns a service call for repairs into a paged list and draws such a list. A page calls
 * repairList with its own operation, keeps the result, refreshes it and binds it to the component,
 * which itself asks for nothing. A click on a row opens the detail page of that repair.
 */
import { Component, inject, input } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { map, Observable } from 'rxjs';
import { rows } from '../../../core/service-proxies/kit/rows';
import { AllRepairsListDto, MyRepairListDto } from '../../../core/service-proxies/platform/repair.service-proxy';
import { AppComponentBase } from '../../../share/app-component-base';
import { PagedList, pagedList } from '../../../share/calls/paged-list';
import { PageHeaderComponent } from '../../../share/page-header/page-header.component';
import { RowDirective } from '../../../share/rows/row.directive';
import { RowsComponent } from '../../../share/rows/rows.component';
import { repairBadges } from '../../shared/repair-state';
import { followStates } from '../../shared/state-changes';
import { WorkRowComponent } from '../../shared/work-row/work-row.component';

/**
 * The template can read only what both types have, such as faultCode, state and creationTime.
 */
type RepairRow = MyRepairListDto | AllRepairsListDto;

/** Only one of the two operations knows how many repairs there are, so neither is asked. */
export function repairList(
  ask: (sorting: undefined, size: number, skip: number) => Observable<{ items?: RepairRow[] } | null>,
): PagedList<RepairRow> {
  // There is nothing to filter by, so the question is an empty object and is ignored. The size
  // goes to ask before the skip, after a sorting that is left undefined. The answer may be null or
  // come without items, which is why it passes through rows before the list gets it.
  const list = pagedList(
    (): unknown => ({}),
    (_, { maxResultCount, skipCount }) => ask(undefined, maxResultCount, skipCount).pipe(map(rows<RepairRow>)),
    { size: 10, key: ({ id }) => id, endless: true },
  );
  // The page that assigns a repair gives the same word to stateChanger, from the same module.
  followStates('repair', list);
  return list;
}

/** Repairs, each leading to what is known of it. */
@Component({
  selector: 'repair-list',
  imports: [PageHeaderComponent, RowDirective, RowsComponent, WorkRowComponent],
  template: `
    <app-page-header [fallback]="fallback()" [title]="l(title())" />
    <app-rows emptyText="Repair.NoRepair" emptyPicture="notRepairRecord" [list]="list()" [rowHeight]="5.5">
      <work-row
        *appRow="let repair of list().rows()"
        role="button"
        [code]="repair.faultCode"
        [badge]="badges[repair.state]"
        [description]="repair.faultDescription"
        [time]="repair.creationTime"
        (click)="goRepairDetail(repair)"
      />
    </app-rows>
  `,
  styles: `
    /* The toolkit lays out header and content as the page's own children. */
    :host {
      display: contents;
    }
  `,
})
export class RepairListComponent extends AppComponentBase {
  private readonly nav = inject(NavController);
  private readonly router = inject(Router);

  readonly title = input.required<string>();
  readonly fallback = input.required<string>();
  /**
   * In the template, list() merely reads this input; rows() is then called on the page's own list.
   */
  readonly list = input.required<PagedList<RepairRow>>();

  protected readonly badges = repairBadges;

  protected goRepairDetail({ deviceId, id }: RepairRow): void {
    // Every list leads to the same detail address, so url carries the one that the user came from,
    // as it stands at the click.
    const queryParams = { deviceId, repairId: id, url: this.router.url };
    void this.nav.navigateForward(['/main/work-center/repair/repair-detail'], { queryParams });
  }
}
