/*
 * Ties a ticket's log to the sheet that shows it: whether the sheet is open is part of the
 * question the log is loaded by. Opening the sheet or changing the ticket therefore changes the
 * question, and no separate call has to start the loading.
 */
import { Component, inject, input, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { AbsoluteDragDirective } from '../../../../../directives/absolute-drag.directive';
import { TicketServiceProxy } from '../../../../core/service-proxies/ticket/ticket.service-proxy';
import { AppComponentBase } from '../../../../share/app-component-base';
import { loaded } from '../../../../share/calls/loaded';
import { phoneTimeText } from '../../../../share/dates';
import { AwaitedComponent } from '../../../../share/no-data/awaited.component';
import { SheetComponent } from '../../../../share/sheet/sheet.component';
import { assignment } from './assignment';

/** A floating button, and what it brings up: who did what with a ticket, and when. */
@Component({
  selector: 'work-order-process-log',
  imports: [AbsoluteDragDirective, AwaitedComponent, IonIcon, SheetComponent],
  templateUrl: './process-log.component.html',
  styleUrl: './process-log.component.scss',
})
export class WorkOrderProcessLogComponent extends AppComponentBase {
  private readonly tickets = inject(TicketServiceProxy);

  readonly workOrderId = input<string>();

  protected readonly isOpen = signal(false);
  /**
   * With the id 'a1' the question is undefined while the sheet is closed and 'a1' once it opens.
   */
  protected readonly log = loaded(
    () => (this.isOpen() ? this.workOrderId() : undefined),
    id => this.tickets.logs(id),
  );
  /**
   * A template reaches only members of its class, so the imported functions are put here.
   */
  protected readonly assignment = assignment;
  protected readonly phoneTimeText = phoneTimeText;
}
