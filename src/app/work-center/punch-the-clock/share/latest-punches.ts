import { DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { DateTime } from 'luxon';
import { filter, firstValueFrom, fromEvent, interval, lastValueFrom, map, merge } from 'rxjs';
import {
  LatestWorkAttendanceRecordDto,
  SaveWorkAttendanceDto,
  WorkAttendanceDto,
  WorkAttendanceServiceProxy,
} from '../../../core/service-proxies/platform/work-attendance.service-proxy';
import { newestOnly } from '../../../share/calls/newest';
import { afterOrder } from '../../../share/calls/orders';
import { PunchKind, punchKinds } from './punch-kinds';

/** Milliseconds until what couldn't be had is asked for again. */
const pause = 5000;

/** How long a press waits for them, in milliseconds: on a dead line, nobody should have to stand there. */
const patience = 15_000;

const phoneDay = () => DateTime.now().setZone('system').toISODate();

/**
 * The user's latest punch of each kind. They are asked for when their page opens, before and after each punch, when the app comes back
 * to the front and at midnight, as often as it takes.
 */
export class LatestPunches {
  /** The one that is being saved, whose page may have been left and opened anew. */
  private static saving?: Promise<unknown>;

  private readonly attendances = inject(WorkAttendanceServiceProxy);
  private readonly page = inject(DestroyRef);
  private readonly newest = newestOnly();
  private readonly held = signal<LatestWorkAttendanceRecordDto | undefined>(undefined);
  private day = phoneDay();
  private again?: ReturnType<typeof setTimeout>;
  /** The question that is under way. Tells whether it has been answered. */
  private asking?: Promise<boolean>;

  readonly all = this.held.asReadonly();
  /** Until there is a first answer. */
  readonly isComing = signal(true);

  constructor(private readonly came: () => void) {
    void this.ask();
    afterOrder(() => this.ask());
    const front = fromEvent(document, 'visibilitychange').pipe(filter(() => document.visibilityState === 'visible'));
    const midnight = interval(1000).pipe(filter(() => this.day !== phoneDay()));
    merge(front, midnight)
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.renew());
    this.page.onDestroy(() => clearTimeout(this.again));
  }

  of(kind: PunchKind): WorkAttendanceDto | undefined {
    const punch = this.held()?.[kind.latest];
    return punch?.enumWorkAttendanceType === null ? undefined : punch;
  }

  /** Waits for the newest, which may come from another phone, unless they can't be had. False: one is still being saved. */
  async settled(): Promise<boolean> {
    const answer = () => this.asking ?? this.ask();
    const known = async () => {
      await LatestPunches.saving;
      // The first may fail, or be overtaken by another.
      return (await answer()) || answer();
    };
    await Promise.race([known(), new Promise(resolve => setTimeout(resolve, patience))]);
    return !LatestPunches.saving;
  }

  save(punch: SaveWorkAttendanceDto): Promise<unknown> {
    const saved = firstValueFrom(this.attendances.saveWorkAttendance(punch));
    LatestPunches.saving = Promise.allSettled([saved]).then(() => (LatestPunches.saving = undefined));
    return saved;
  }

  /** Time and place of one that has just been saved come with the next answer. */
  add(kind: PunchKind, { isSucceed, workAttendanceType }: SaveWorkAttendanceDto, device: WorkAttendanceDto['device']): void {
    const punch = new WorkAttendanceDto({ isSucceed, device, enumWorkAttendanceType: workAttendanceType });
    this.held.update(latest => new LatestWorkAttendanceRecordDto({ ...latest, [kind.latest]: punch }));
  }

  private renew(): void {
    // Those of yesterday may count no more.
    if (this.day !== phoneDay()) {
      this.day = phoneDay();
      const none = Object.fromEntries(punchKinds.map(({ latest }) => [latest, undefined]));
      this.held.update(latest => latest && new LatestWorkAttendanceRecordDto({ ...latest, ...none }));
    }
    void this.ask();
  }

  private ask(): Promise<boolean> {
    clearTimeout(this.again);
    const answer = this.newest(this.attendances.getLatestWorkAttendanceRecord()).pipe(
      map(latest => {
        if (latest) this.held.set(latest);
        this.isComing.set(false);
        if (latest) this.came();
        return true;
      }),
      takeUntilDestroyed(this.page),
    );
    const asking = lastValueFrom(answer, { defaultValue: false })
      .catch(failure => {
        console.warn('The punches shown so far stay.', failure);
        this.again = setTimeout(() => void this.ask(), pause);
        return false;
      })
      .finally(() => {
        if (asking === this.asking) this.asking = undefined;
      });
    return (this.asking = asking);
  }
}
