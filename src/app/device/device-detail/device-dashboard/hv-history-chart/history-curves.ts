import { computed, inject, linkedSignal, untracked } from '@angular/core';
import { catchError, forkJoin, map, Observable, of, tap } from 'rxjs';
import { StorageKeys } from '../../../../../abp/storage/storage-keys';
import { ToastService } from '../../../../core/message/toast.service';
import {
  HistoricalCurveDataDto,
  HistoryVariableDataServiceProxy,
} from '../../../../core/service-proxies/platform/history-variable-data.service-proxy';
import { DataTypes } from '../../../../core/service-proxies/platform/released-variable.service-proxy';
import { AppSessionService } from '../../../../core/session/app-session.service';
import { failureText } from '../../../../share/calls/failure-text';
import { loaded } from '../../../../share/calls/loaded';
import { whenLineIsBack } from '../../../../share/virtual-device/when-line-is-back';
import { Times, TimeWindow } from '../shared/time-window';
import { VariableChoice } from '../shared/variable-choice';

export interface Curve {
  name: string;
  points: HistoricalCurveDataDto[];
  failure?: unknown;
}

/** What the chart shows, in its section as in its full-screen view. Made in an injection context. */
export class HistoryCurves {
  private readonly history = inject(HistoryVariableDataServiceProxy);
  private readonly toast = inject(ToastService);

  readonly window = new TimeWindow(7);
  readonly choice: VariableChoice;
  readonly asked = linkedSignal(() => (this.choice.answer.value() ? untracked(() => this.question()) : undefined));
  /** What has been had for a period, by the names of its curves. */
  private had = { period: '', points: new Map<string, Curve['points']>() };
  readonly answer = loaded(
    this.asked,
    ({ names, span }) => {
      const times = span.timesAt(0);
      const period = JSON.stringify(span);
      if (period !== this.had.period) this.had = { period, points: new Map() };
      return names.length ? forkJoin(names.map(name => this.curveOf(name, times))).pipe(map(curves => this.told(curves))) : of([]);
    },
    { keepsLast: true },
  );
  /** What there is to wait for while nothing is drawn. */
  readonly awaited = computed(() => (this.choice.answer.value() ? this.answer : this.choice.answer));

  /** Asks for nothing as long as there is no device. */
  constructor(private readonly virtualDeviceId: () => number | undefined) {
    const { tenantId, userId } = inject(AppSessionService);
    this.choice = new VariableChoice(virtualDeviceId, {
      // One choice for all devices.
      storageKey: () => `${tenantId}_${userId}_${StorageKeys.chartVariables}`,
      standard: 2,
      dataTypes: [DataTypes._1, DataTypes._2, DataTypes._4],
      keep: chosen => chosen,
    });
    whenLineIsBack(
      () => this.isPast() || this.lacksSome(),
      () => this.answer.reload(),
    );
  }

  get isOutdated(): boolean {
    return !!this.awaited().failure() || this.isPast() || this.lacksSome();
  }

  refresh(): void {
    this.awaited().reload();
  }

  /** Draws what is chosen by now, and keeps the choice. */
  load(): void {
    if (!this.choice.answer.value()) return this.choice.answer.reload();
    this.choice.keep();
    const question = this.question();
    // The same once more only renews what is drawn, which stays if that fails.
    if (JSON.stringify(question) === JSON.stringify(this.asked())) this.answer.reload();
    else this.asked.set(question);
  }

  reset(): void {
    this.window.reset();
    this.choice.reset();
  }

  private isPast(): boolean {
    return !!this.asked()?.span.isPast();
  }

  private lacksSome(): boolean {
    return !!this.answer.value()?.some(({ failure }) => failure);
  }

  private question() {
    return { names: this.choice.chosen().map(({ name }) => name), span: this.window.span() };
  }

  private curveOf(name: string, { start, end }: Times): Observable<Curve> {
    const { points: had } = this.had;
    return this.history.getHistoricalCurveDataByVariable(this.virtualDeviceId()!, name, start, end).pipe(
      map(points => ({ name, points: points ?? [] })),
      tap(({ points }) => had.set(name, points)),
      catchError((failure: unknown) => of({ name, points: had.get(name) ?? [], failure })),
    );
  }

  /** One curve that can't be had doesn't hold up the others. */
  private told(curves: Curve[]): Curve[] {
    const failed = curves.filter(({ failure }) => failure);
    if (failed.length === curves.length) throw failed[0].failure;
    if (failed.length) void this.toast.aside(`${failed.map(({ name }) => name).join(', ')}: ${failureText(failed[0].failure)}`);
    return curves;
  }
}
