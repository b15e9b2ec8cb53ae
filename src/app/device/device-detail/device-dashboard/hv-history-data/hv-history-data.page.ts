/*
 * Loads stored values page by page and shows them in a table that can be sorted by time either
 * way. The drawer changes `window` and `choice`; `ask` copies both into `confirmed`, and the
 * list's question is made from that copy, the device and the sorting. The columns in turn are made
 * from the question of the list, so that headers and values belong together. The first question is
 * asked when the answer of the choice arrives.
 */
import { Component, computed, effect, inject, input, signal, untracked } from '@angular/core';
import { map, of } from 'rxjs';
import { StorageKeys } from '../../../../../abp/storage/storage-keys';
import {
  HistoryVariableDataServiceProxy,
  TimeRange,
  VariablesHistoryDataDto,
} from '../../../../core/service-proxies/platform/history-variable-data.service-proxy';
import { MobileReleasedVariableDto } from '../../../../core/service-proxies/platform/released-variable.service-proxy';
import { AppSessionService } from '../../../../core/session/app-session.service';
import { PageRequest, pagedList } from '../../../../share/calls/paged-list';
import { dateTimeText } from '../../../../share/dates';
import { AwaitedComponent } from '../../../../share/no-data/awaited.component';
import { whenLineIsBack } from '../../../../share/virtual-device/when-line-is-back';
import { HvDashboardTableComponent } from '../shared/hv-dashboard-table.component';
import { panelPages } from '../shared/live-rows';
import { TableColumn } from '../shared/table-column';
import { TimeWindow } from '../shared/time-window';
import { VariableChoice } from '../shared/variable-choice';

/** The stored history of a few variables as a table: a row a time, a column a variable. */
@Component({
  selector: 'hv-history-data',
  imports: [AwaitedComponent, HvDashboardTableComponent],
  template: `
    @if (choice.answer.value()) {
      <hv-dashboard-table [list]="list" [columns]="columns()" [sorting]="sorting()" (sortingChange)="sort($event)" />
    } @else {
      <app-awaited [of]="choice.answer" />
    }
  `,
})
export class HvHistoryDataPage {
  private readonly history = inject(HistoryVariableDataServiceProxy);
  private readonly session = inject(AppSessionService);

  readonly virtualDeviceId = input.required<number>();

  readonly window = new TimeWindow(1);
  /**
   * Takes the signal of the device, so it has to be declared after it. The key is a function
   * because a required input can't be read yet while the fields are being made.
   */
  readonly choice = new VariableChoice(this.virtualDeviceId, {
    storageKey: () => [this.session.tenantId, this.session.userId, this.virtualDeviceId(), StorageKeys.dataVariables].join('_'),
    standard: 5,
    keep: chosen => chosen.map(({ name }) => name),
  });
  protected readonly sorting = signal<'asc' | 'desc'>('desc');
  /** What the rows are of, whatever has been ticked or picked in the drawer since it was last confirmed. */
  private readonly confirmed = signal({ variables: [] as Pick<MobileReleasedVariableDto, 'name' | 'unit'>[], span: this.window.span() });

  /**
   * The first function tells what is asked, the second fetches one page of it. Changing a signal
   * in the question goes along with a `refresh` in `ask` and `sort`.
   */
  protected readonly list = pagedList(
    () => ({
      virtualDeviceId: this.virtualDeviceId(),
      ...this.confirmed(),
      isRising: this.sorting() === 'asc',
    }),
    ({ virtualDeviceId, variables, span, isRising }, { maxResultCount, skipCount, last }: PageRequest<VariablesHistoryDataDto>) => {
      // With no variable chosen the answer is empty, without a call to the server.
      if (!variables.length) return of([]);
      const { start, end } = span.timesAt(skipCount);
      // Goes on from the last row held, which mustn't come twice.
      const next = last && (isRising ? { startDate: last.time } : { endDate: last.time });
      // Only the later pages of a rising list ask with `_1`; its first page and all falling ones
      // ask with `_2`.
      const timeRange = last && isRising ? TimeRange._1 : TimeRange._2;
      // The sign carries the direction: a page of 50 rows is asked for with 50 when falling and
      // with -50 when rising.
      const limit = isRising ? -maxResultCount : maxResultCount;
      const variableNames = variables.map(({ name }) => name);
      // `next` is spread after both dates and so replaces one of them: after a last row of 10:00 a
      // rising page starts at 10:00, a falling one ends there. For the total, 20 rows after 50
      // skipped ones make 70, while a full page of 50 leaves it open.
      return this.history
        .getVariablesHistoryData({ virtualDeviceId, startDate: start, endDate: end, ...next, variableNames, limit, timeRange })
        .pipe(
          // A short page is the last one.
          map(rows => ({ items: rows, totalCount: (rows?.length ?? 0) < maxResultCount ? skipCount + (rows?.length ?? 0) : undefined })),
        );
    },
    panelPages<VariablesHistoryDataDto>(50, ({ time }) => time?.toMillis()),
  );
  /** Those of the rows on screen, whatever has been ticked since. */
  protected readonly columns = computed((): TableColumn<VariablesHistoryDataDto>[] => [
    { name: 'Dashboard.CollectTime', isTime: true, stays: true, width: 160, text: ({ time }) => dateTimeText(time), sortable: true },
    ...(this.list.question()?.variables ?? []).map(({ name, unit }, index) => ({
      name: unit ? `${name}(${unit})` : name,
      isValue: true,
      width: 140,
      // Values are found by their place among the names asked for, so the columns must keep the
      // order of the question. Only a missing value becomes a dash; 0 and false are shown.
      text: ({ values }: VariablesHistoryDataDto) => values?.[index] ?? '-',
    })),
  ]);

  constructor() {
    effect(() => {
      // `ask` reads the ticked variables and the window. Were it tracked, each tick in the drawer
      // would load the rows at once.
      if (this.choice.answer.value()) untracked(() => this.ask());
    });
    whenLineIsBack(
      () => this.isPast(),
      () => void this.list.renew(),
    );
  }

  get isOutdated(): boolean {
    return !!this.choice.answer.failure() || this.list.isOutdated || this.isPast();
  }

  /** Shows what is chosen by now, and keeps the choice. */
  load(): void {
    this.choice.keep();
    this.ask();
  }

  /**
   * Touches only what the drawer holds; the rows stay until the next `load`.
   */
  reset(): void {
    this.window.reset();
    this.choice.reset();
  }

  /** Takes up what the full-screen view has chosen. */
  refresh(): void {
    // Has to come first, as `ask` takes the variables from the choice.
    this.choice.restore();
    this.ask();
  }

  protected sort(sorting: 'asc' | 'desc'): void {
    // Set before the refresh, whose question contains it.
    this.sorting.set(sorting);
    void this.list.refresh();
  }

  /**
   * Judged by the period of the rows on screen, not by the one picked in the drawer.
   */
  private isPast(): boolean {
    return !!this.list.question()?.span.isPast();
  }

  private ask(): void {
    // Without the variables there is nothing to choose from. Once they have been loaded, the
    // effect in the constructor asks again.
    if (!this.choice.answer.value()) return this.choice.answer.reload();
    const variables = this.choice.chosen().map(({ name, unit }) => ({ name, unit }));
    this.confirmed.set({ variables, span: this.window.span() });
    void this.list.refresh();
  }
}
