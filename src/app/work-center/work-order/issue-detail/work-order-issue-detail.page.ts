import { Component, computed, effect, inject, input, linkedSignal, viewChild } from '@angular/core';
import { catchError, map, Observable, of, tap, throwError } from 'rxjs';
import { EventBus } from '../../../../abp/event-bus/event-bus';
import { OpenedFiles } from '../../../core/file/opened-files';
import { ToastService } from '../../../core/message/toast.service';
import type { RemoteServiceErrorResponse } from '../../../core/service-proxies/kit/families';
import { AppServiceProxy } from '../../../core/service-proxies/ticket/app.service-proxy';
import { StepServiceProxy } from '../../../core/service-proxies/ticket/step.service-proxy';
import { ChosenHandler, StepStateEnum, TicketForm, TicketStepDto } from '../../../core/service-proxies/ticket/ticket.records';
import { TicketServiceProxy } from '../../../core/service-proxies/ticket/ticket.service-proxy';
import { AppComponentBase } from '../../../share/app-component-base';
import { AppEvents } from '../../../share/app-events';
import { failureText } from '../../../share/calls/failure-text';
import { loaded } from '../../../share/calls/loaded';
import { heldByOrder, orderGuard, Orders } from '../../../share/calls/orders';
import { AwaitedComponent } from '../../../share/no-data/awaited.component';
import { PageHeaderComponent } from '../../../share/page-header/page-header.component';
import { draftFor } from '../../shared/drafts';
import { peopleChooser } from '../common/hand-over/people-chooser';
import { WorkOrderProcessLogComponent } from '../common/process-log/process-log.component';
import { Dictionaries } from '../service/dictionaries.service';
import type { TemplateStep } from '../step-form/form-fields';
import { choiceOf, handlerSettings } from '../step-form/handlers';
import { listIn } from '../step-form/json-texts';
import { processedSteps, processedValues } from '../step-form/processed-steps';
import { ShownStepsComponent } from '../step-form/shown-steps.component';
import { StepForm, StepLeft } from '../step-form/step-form';
import { StepFormComponent } from '../step-form/step-form.component';

/** A ticket at work: what was done before, and the step at hand to be filled in or passed on. */
@Component({
  selector: 'work-order-issue-detail',
  templateUrl: './work-order-issue-detail.page.html',
  imports: [AwaitedComponent, PageHeaderComponent, ShownStepsComponent, StepFormComponent, WorkOrderProcessLogComponent],
  styles: `
    /* Below the actions, which wait for it. */
    step-form + app-awaited {
      --tip-top: 0px;
      padding-bottom: calc(10px + var(--ion-safe-area-bottom, 0px));
      background: white;
    }
  `,
  providers: [Dictionaries, OpenedFiles],
})
export class WorkOrderIssueDetailPage extends AppComponentBase {
  private readonly app = inject(AppServiceProxy);
  private readonly tickets = inject(TicketServiceProxy);
  private readonly steps = inject(StepServiceProxy);
  private readonly events = inject(EventBus);
  private readonly orders = inject(Orders);
  private readonly toast = inject(ToastService);
  private readonly choosePeople = peopleChooser();
  private readonly header = viewChild.required(PageHeaderComponent);

  readonly workId = input<string>();
  readonly templateName = input('');

  protected readonly saving = orderGuard({
    thing: () => this.draft()?.thing,
    name: () => this.ticket.value()?.code,
    isRepeatable: () => true,
  });
  protected readonly isHeld = heldByOrder(() => `ticket ${this.workId()}`);
  protected readonly ticket = loaded(
    () => this.workId(),
    id => this.app.ticketGet(id),
    { followsOrders: true },
  );
  protected readonly done = computed(() => processedSteps(this.ticket.value()));
  protected readonly earlier = computed(() => processedValues(this.done()));
  /** The step that the ticket was opened for, as it was last seen there. The next one is for whoever finds it in his list. */
  private readonly step = linkedSignal<{ workId?: string; steps?: TicketStepDto[] }, TicketStepDto | undefined>({
    source: () => ({ workId: this.workId(), steps: this.ticket.value()?.steps }),
    computation: ({ workId, steps }, before) => {
      const opened = before?.source.workId === workId ? before?.value : undefined;
      return steps?.find(({ id, state }) => (opened ? id === opened.id : state === StepStateEnum.Unprocessed)) ?? opened;
    },
  });
  protected readonly isBusy = computed(() => !!this.draft()?.isUnderWay() || this.isHeld());
  /** Whether it has been done since, by somebody else or by an order of the user's that had no answer, or taken out of the ticket. */
  protected readonly isDone = computed(() => {
    const step = this.ticket.value()?.steps?.find(({ id }) => id === this.step()?.id);
    return !this.isBusy() && step?.state !== StepStateEnum.Unprocessed;
  });
  protected readonly draft = draftFor(
    () => this.step() && `step ${this.workId()} ${this.step()!.id}`,
    (left?: StepLeft) => {
      const { code, templateId } = this.ticket.value() ?? {};
      const step = this.step()!;
      return new StepForm(step, { code, templateId, templateStepId: step.templateStepId }, left);
    },
  );
  /** What has been entered mustn't go when the ticket is loaded anew. */
  protected readonly form = computed(() => {
    const form = this.draft()?.content;
    return this.isDone() && !form?.isTouched() ? undefined : form;
  });
  private readonly settings = computed(() => handlerSettings(this.isDone() ? undefined : this.step()));
  protected readonly canHandover = computed(() => !!this.settings()?.canHandover);
  protected readonly templateSteps = computed(() => listIn<TemplateStep>(this.ticket.value()?.templateSettings));

  constructor() {
    super();
    // Nobody can send it any more.
    effect(() => this.isDone() && this.draft()?.giveUp());
  }

  protected saveTicket(form: TicketForm): void {
    this.finish(this.tickets.step(this.workId()!, this.step()!.id, form), 'WorkOrder.SuccessfullyProcessedWorkOrder');
  }

  protected handleHandover(): void {
    const { warning, handlers } = choiceOf(this.settings()!);
    if (handlers) this.choosePeople(handlers, people => this.passOn(people), 1);
    else void this.toast.warn(this.l(warning!));
  }

  private passOn(people: ChosenHandler[]): void {
    const { id, ticketId } = this.step()!;
    const call = this.steps.handover(ticketId, id, people).pipe(
      map(() => null),
      // The step is no longer the user's: there is nothing left to do here.
      catchError((failure: Partial<RemoteServiceErrorResponse>) =>
        ['T001', 'T002'].includes(failure.error?.code ?? '') ? of(failureText(failure)) : throwError(() => failure),
      ),
    );
    this.finish(call, 'WorkOrder.TransferSuccessful');
  }

  /** Sends what takes the step away from the user, and leaves. It may give why somebody else had done so before. */
  private finish(order: Observable<string | null>, success: string): void {
    const id = this.workId();
    const draft = this.draft()!;
    // Told before anything is loaded anew: the next step may be the user's, too.
    const telling = order.pipe(tap(() => this.events.trigger(AppEvents.toDoChanged, id)));
    this.saving(
      this.orders.holding(`ticket ${id}`, draft.endedBy(telling, this.saving.active), { isRepeatable: true }),
      (refusal, tell) => {
        if (refusal) tell('error', refusal);
        else tell('success', this.l(success));
        // The page may show the next ticket by then.
        return () => id === this.workId() && this.header().goBack();
      },
    );
  }
}
