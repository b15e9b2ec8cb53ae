import { Injectable, OnDestroy } from '@angular/core';
import { filter, Subject, Subscription } from 'rxjs';

export interface BusEvent<T = unknown> {
  name: string;
  data: T;
}

/** Brings the people chosen on the hand-over page, as "assignEvent", to the form that asked for them. */
@Injectable({ providedIn: 'root' })
export class EventBusService implements OnDestroy {
  private readonly events = new Subject<BusEvent>();
  private readonly eventSubscriptions = new Map<string, Subscription>();

  /** Done when every listener has run. One that fails stops neither the others nor the caller. */
  emit(eventName: string, event?: unknown): void {
    this.events.next({ name: eventName, data: event });
  }

  /** `off` ends only the last listener of a name: end an earlier one before listening anew. */
  on<T>(eventName: string, action: (event: BusEvent<T>) => void): void {
    const named = this.events.pipe(filter((event): event is BusEvent<T> => event.name === eventName));
    this.eventSubscriptions.set(eventName, named.subscribe(action));
  }

  off(eventName: string): void {
    const last = this.eventSubscriptions.get(eventName);
    if (!last) return;
    last.unsubscribe();
    console.log(`Unsubscribed from last event with name: ${eventName}`);
  }

  ngOnDestroy(): void {
    this.events.complete();
  }
}
