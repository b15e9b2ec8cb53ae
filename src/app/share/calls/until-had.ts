import { DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Observable, race, retry, timer } from 'rxjs';
import { VirtualDeviceSignalRService } from '../virtual-device/virtual-device-signalr.service';
import { newestOnly } from './newest';

/**
 * For what serves a page and nobody has asked for, such as the choices of a filter: a failure isn't told, and the newest call is made
 * again once the line is back, or after a pause that grows. `private readonly types = untilHad();`, then `this.types(call).subscribe(…)`.
 */
export function untilHad(): <T>(call: Observable<T>) => Observable<T> {
  const hub = inject(VirtualDeviceSignalRService);
  const page = inject(DestroyRef);
  const newest = newestOnly();
  const delay = (_: unknown, failures: number) => race(hub.connected, timer(Math.min(2500 * 2 ** failures, 300_000)));
  return call => newest(call.pipe(retry({ delay }))).pipe(takeUntilDestroyed(page));
}
