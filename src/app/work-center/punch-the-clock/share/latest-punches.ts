import { DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { DateTime } from 'luxon';
import { filter, fromEvent, lastValueFrom, map } from 'rxjs';
import {
  LatestWorkAttendanceRecordDto,
  SaveWorkAttendanceDto,
  WorkAttendanceDto,
  WorkAttendanceServiceProxy,
} from '../../../core/service-proxies/platform/work-attendance.service-proxy';
import { newestOnly } from '../../../share/calls/newest';
import { afterOrder, Orders } from '../../../share/calls/orders';
import { PunchKind, punchKinds } from './punch-kinds';

/** Milliseconds until what couldn't be had is asked for again. */
const pause = 5000;

/** How long a press waits for them, in milliseconds: on a dead line, nobody should have to stand there. */
const patience = 15_000;

const phoneDay = () => DateTime.now().setZone('system').toISODate();

/**
 * The user's latest punch of each kind. They are asked for when their page opens, after each punch and when the app comes back to the
 * front, as often as it takes.
 */
export class LatestPunches {
  private readonly attendances = inject(WorkAttendanceServiceProxy);
  private readonly orders = inject(Orders);
  private readonly page = inject(DestroyRef);
  private readonly newest = newestOnly();
  private readonly held = signal<LatestWorkAttendanceRecordDto | undefined>(undefined);
  private day = phoneDay();
  private again?: ReturnType<typeof setTimeout>;
  /** Tells whether the last question has been answered. */
  private asked!: Promise<boolean>;

  readonly all = this.held.asReadonly();
  /** Until there is a first answer. */
  readonly isComing = signal(true);

  constructor(private readonly came: () => void) {
    void this.ask();
    afterOrder(() => this.ask());
    fromEvent(document, 'visibilitychange')
      .pipe(
        filter(() => document.visibilityState === 'visible'),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.comeBack());
    this.page.onDestroy(() => clearTimeout(this.again));
  }

  of(kind: PunchKind): WorkAttendanceDto | undefined {
    const punch = this.held()?.[kind.latest];
    return punch?.enumWorkAttendanceType === null ? undefined : punch;
  }

  /** Waits until they are known, with one that is still being saved, and asks once more for what couldn't be had. */
  async settled(): Promise<void> {
    const known = async () => {
      await this.orders.idle();
      return (await this.asked) || this.ask();
    };
    await Promise.race([known(), new Promise(resolve => setTimeout(resolve, patience))]);
  }

  /** Time and place of one that has just been saved come with the next answer. */
  add(kind: PunchKind, { isSucceed, workAttendanceType }: SaveWorkAttendanceDto, device: WorkAttendanceDto['device']): void {
    const punch = new WorkAttendanceDto({ isSucceed, device, enumWorkAttendanceType: workAttendanceType });
    this.held.update(latest => new LatestWorkAttendanceRecordDto({ ...latest, [kind.latest]: punch }));
  }

  private comeBack(): void {
    // Those of yesterday may count no more.
    if (this.day !== phoneDay()) {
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
        this.day = phoneDay();
        this.isComing.set(false);
        if (latest) this.came();
        return true;
      }),
      takeUntilDestroyed(this.page),
    );
    const asked = lastValueFrom(answer, { defaultValue: false }).catch(failure => {
      console.warn('The punches shown so far stay.', failure);
      this.again = setTimeout(() => void this.ask(), pause);
      return false;
    });
    return (this.asked = asked);
  }
}
