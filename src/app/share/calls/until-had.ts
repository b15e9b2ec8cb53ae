import { DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Observable, retry } from 'rxjs';
import { VirtualDeviceSignalRService } from '../virtual-device/virtual-device-signalr.service';
import { newestOnly } from './newest';

/**
 * For what serves a page and nobody has asked for, such as the choices of a filter: a failure isn't told, and the newest call is made
 * again once the line is back. `private readonly types = untilHad();`, then `this.types(call).subscribe(…)`.
 */
export function untilHad(): <T>(call: Observable<T>) => Observable<T> {
  const hub = inject(VirtualDeviceSignalRService);
  const page = inject(DestroyRef);
  const newest = newestOnly();
  return call => newest(call.pipe(retry({ delay: () => hub.connected }))).pipe(takeUntilDestroyed(page));
}
