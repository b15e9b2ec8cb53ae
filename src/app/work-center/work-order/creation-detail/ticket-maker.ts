import { inject } from '@angular/core';
import { catchError, forkJoin, map, Observable, throwError } from 'rxjs';
import { LostConnection } from '../../../../abp/http/lost-connection';
import { rows } from '../../../core/service-proxies/kit/rows';
import { AppServiceProxy } from '../../../core/service-proxies/ticket/app.service-proxy';
import { MyServiceProxy } from '../../../core/service-proxies/ticket/my.service-proxy';
import { StepStateEnum, TicketForm } from '../../../core/service-proxies/ticket/ticket.records';
import { isOpen } from '../../../share/calls/orders';

/**
 * Makes a ticket, which its code tells from all others: `private readonly make = ticketMaker();`, then `this.make(form, mayBeThere)`. When
 * there is no answer, or a refusal that may be due to an earlier try, the user's own tickets tell whether it is there.
 */
export function ticketMaker(): (form: TicketForm, mayBeThere: boolean) => Observable<unknown> {
  const app = inject(AppServiceProxy);
  const my = inject(MyServiceProxy);

  /** He has done its first step. But it may have come back to him, and then counts as one that he still has to do. */
  const isThere = ({ code }: TicketForm) => {
    const lists = [StepStateEnum.Processed, StepStateEnum.Unprocessed].map(state =>
      my.tickets({ Keywords: code, state, skipCount: 0, maxResultCount: 25 }),
    );
    return forkJoin(lists).pipe(map(replies => replies.flatMap(rows).some(ticket => ticket.code === code)));
  };

  return (form, mayBeThere) =>
    app.ticketPost(form).pipe(
      catchError(failure => {
        if (!mayBeThere && !isOpen(failure)) throw failure;
        // Then neither a yes nor a no would be true.
        const unknown =
          failure instanceof LostConnection ? failure : new LostConnection('The service does not tell whether the ticket is there.');
        return isThere(form).pipe(
          catchError(() => throwError(() => unknown)),
          map(isMade => {
            if (!isMade) throw failure;
          }),
        );
      }),
    );
}
