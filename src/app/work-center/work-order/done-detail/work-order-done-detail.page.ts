/*
 * Loads a ticket by its id and shows the steps that were processed, with the ticket's log in a
 * floating element above them. The steps are derived from the loaded ticket. While there are none,
 * the template shows the state of the loading instead, and this also holds for a ticket that has
 * arrived without a processed step.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { OpenedFiles } from '../../../core/file/opened-files';
import { AppServiceProxy } from '../../../core/service-proxies/ticket/app.service-proxy';
import { loaded } from '../../../share/calls/loaded';
import { AwaitedComponent } from '../../../share/no-data/awaited.component';
import { PageHeaderComponent } from '../../../share/page-header/page-header.component';
import { WorkOrderProcessLogComponent } from '../common/process-log/process-log.component';
import { Dictionaries } from '../service/dictionaries.service';
import { processedSteps } from '../step-form/processed-steps';
import { ShownStepsComponent } from '../step-form/shown-steps.component';

/** What was done with a ticket so far, to be read. */
@Component({
  selector: 'work-order-done-detail',
  imports: [AwaitedComponent, IonContent, PageHeaderComponent, ShownStepsComponent, WorkOrderProcessLogComponent],
  providers: [Dictionaries, OpenedFiles],
  template: `
    <app-page-header fallback="/main/work-center" [title]="templateName()" [subtitle]="ticket.value()?.code ?? ''" />
    <ion-content>
      @if (steps().length) {
        <shown-steps [steps]="steps()" />
      } @else {
        <app-awaited [of]="ticket" />
      }
      <work-order-process-log slot="fixed" [workOrderId]="workId()" />
    </ion-content>
  `,
  styleUrl: '../step-form/section.scss',
})
export class WorkOrderDoneDetailPage {
  private readonly tickets = inject(AppServiceProxy);

  /**
   * Both inputs bear the names of the query parameters that ticketOpener sets, workId and
   * templateName.
   */
  readonly workId = input<string>();
  readonly templateName = input('');

  protected readonly ticket = loaded(
    () => this.workId(),
    id => this.tickets.ticketGet(id),
  );
  /**
   * Also runs before the ticket is there, so processedSteps has to accept undefined and still
   * return a list, whose length the template reads.
   */
  protected readonly steps = computed(() => processedSteps(this.ticket.value()));
}
