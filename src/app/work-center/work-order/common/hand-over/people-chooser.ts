import { DestroyRef, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { ChosenHandler } from '../../../../core/service-proxies/ticket/ticket.records';
import { EventBusService } from '../../service/event-bus.service';
import type { HandlerEntry } from '../../step-form/handlers';

/** Has the user choose, on a page of its own, who gets a step. `type` 1 passes on the step at hand. */
export function peopleChooser() {
  const bus = inject(EventBusService);
  const nav = inject(NavController);
  const page = inject(DestroyRef);
  return (handlers: HandlerEntry[], chosen: (people: ChosenHandler[]) => void, type?: 1) => {
    bus.off('assignEvent');
    bus.on<ChosenHandler[]>('assignEvent', ({ data }) => data.length && !page.destroyed && chosen(data));
    const queryParams = { type, selectingHandlers: JSON.stringify(handlers) };
    void nav.navigateForward(['/main/work-center/work-order/work-order-hand-over'], { queryParams });
  };
}
