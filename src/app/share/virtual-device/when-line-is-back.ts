import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { filter } from 'rxjs';
import { VirtualDeviceSignalRService } from './virtual-device-signalr.service';

/** For a page that could only say why it is empty: it asks `again` once the platform can be reached, as long as it `isMissing` things. */
export function whenLineIsBack(isMissing: () => boolean, again: () => void): void {
  inject(VirtualDeviceSignalRService)
    .connected.pipe(filter(isMissing), takeUntilDestroyed())
    .subscribe(() => again());
}
