import { inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Subject } from 'rxjs';

/** Tells of each order that its server has carried out after the user had left its page. */
@Injectable({ providedIn: 'root' })
export class LateOrders extends Subject<void> {}

/**
 * Has what the user went back to loaded anew after such an order: `afterLateOrder(() => this.detail.reload());`. For a list it is `renew`,
 * which leaves it where it is being read.
 */
export function afterLateOrder(renew: () => void): void {
  inject(LateOrders).pipe(takeUntilDestroyed()).subscribe(renew);
}
