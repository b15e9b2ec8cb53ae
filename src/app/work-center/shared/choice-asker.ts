import { DestroyRef, ElementRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { filter, fromEvent, merge, Subject, take, takeUntil } from 'rxjs';
import { EventBus } from '../../../abp/event-bus/event-bus';

const asked = new Subject<string>();

/**
 * Hears what is chosen on another page, which tells of it by an event: `private readonly ask = choiceAsker();`, then
 * `this.ask<NameValueDto>(repairerPicked, user => …)` before that page is opened.
 *
 * Several forms can be open, one below the other: a choice is for the last that asked. Whoever comes back without one waits no more.
 */
export function choiceAsker() {
  const events = inject(EventBus);
  const page = inject(DestroyRef);
  const element = inject<ElementRef<Element>>(ElementRef).nativeElement;
  return <T>(event: string, chosen: (choice: T) => void): void => {
    asked.next(event);
    const returned = fromEvent(element.closest('.ion-page')!, 'ionViewDidEnter');
    const outdone = asked.pipe(filter(each => each === event));
    events
      .on<T>(event)
      .pipe(take(1), takeUntil(merge(returned, outdone)), takeUntilDestroyed(page))
      .subscribe(chosen);
  };
}
