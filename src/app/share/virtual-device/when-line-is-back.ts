import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { filter, type Subscription } from 'rxjs';
import { VirtualDeviceSignalRService } from './virtual-device-signalr.service';

/**
 * Milliseconds for which what was asked for stands when the line comes up again. After a night in the background it would pass for
 * fresh; on a line that comes and goes, asking each time would take up what little there is.
 */
export const freshness = 60_000;

/** For a page that could only say why it is empty: it asks `again` once the platform can be reached, as long as it `isMissing` things. */
export function whenLineIsBack(isMissing: () => boolean, again: () => void): Subscription {
  return inject(VirtualDeviceSignalRService)
    .connected.pipe(filter(isMissing), takeUntilDestroyed())
    .subscribe(() => again());
}
