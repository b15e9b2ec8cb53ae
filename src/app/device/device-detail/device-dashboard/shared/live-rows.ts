import { inject, Signal } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { Observable, switchMap } from 'rxjs';
import { Id } from '../../../../core/service-proxies/kit/field';
import { RowSource } from '../../../../share/calls/paged-list';
import { DashboardFullscreenComponent } from './dashboard-fullscreen.component';

interface Recorded {
  id: Id;
}

/** How a panel holds its rows: in its section just the first ones, in its full-screen view page after page. */
export function panelPages<T>(size: number, key?: (row: T) => unknown) {
  const isFullScreen = !!inject(DashboardFullscreenComponent, { optional: true });
  return { size: isFullScreen ? size : 10, whole: !isFullScreen, key };
}

/** Loads the rows of a device's records and lets the hub keep them up to date. What was missed during a cut is loaded after it. */
export function liveRows<T, P>(
  virtualDeviceId: Signal<number>,
  list: RowSource<T>,
  follow: (virtualDeviceId: number, reload: () => void) => Observable<P>,
  merge: (rows: T[], pushed: P, limit: number) => T[],
): void {
  const pushes = (id: number) => {
    void list.refresh();
    return follow(id, () => void list.renew());
  };
  toObservable(virtualDeviceId)
    .pipe(switchMap(pushes), takeUntilDestroyed())
    .subscribe(pushed => {
      // A section shows just the first rows. Elsewhere, those that have been scrolled in stay: the next page goes on from them.
      const limit = list.options.whole ? list.options.size! : Infinity;
      list.update(rows => merge(rows, pushed, limit));
    });
}

/** Puts a record that was triggered first, in place of an older one of its id. A full page loses its last row for it. */
export function putFirst<T extends Recorded>(rows: T[], row: T, limit: number): T[] {
  const others = rows.filter(({ id }) => String(id) !== String(row.id));
  return [row, ...(others.length < limit ? others : others.slice(0, -1))];
}
