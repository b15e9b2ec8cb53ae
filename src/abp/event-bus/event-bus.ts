import { Injectable } from '@angular/core';
import { filter, map, Observable, Subject } from 'rxjs';

/** Named events between pages that don't know each other. Whoever isn't listening misses them. */
@Injectable({ providedIn: 'root' })
export class EventBus {
  private readonly events = new Subject<{ name: string; data: unknown }>();

  on<T = void>(name: string): Observable<T> {
    return this.events.pipe(
      filter(event => event.name === name),
      map(event => event.data as T),
    );
  }

  trigger(name: string, data?: unknown): void {
    this.events.next({ name, data });
  }
}
