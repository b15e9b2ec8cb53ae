/*
 * Loads the steps of a template, picks its start step and keeps a draft form for it, which is sent
 * as a new ticket. The template id drives it all: the steps, the new code and the draft follow
 * from it. Saving goes through ticketMaker, which recognises a ticket by its code, so a repeated
 * try must keep its code and changed content must get another.
 */
import { Component, computed, effect, inject, input, linkedSignal, viewChild } from '@angular/core';
import { OpenedFiles } from '../../../core/file/opened-files';
import { ToastService } from '../../../core/message/toast.service';
import { TicketTemplateServiceProxy } from '../../../core/service-proxies/ticket/ticket-template.service-proxy';
import { StepTypeEnum, TicketForm } from '../../../core/service-proxies/ticket/ticket.records';
import { AppComponentBase } from '../../../share/app-component-base';
import { loaded } from '../../../share/calls/loaded';
import { orderGuard } from '../../../share/calls/orders';
import { sayWhile } from '../../../share/calls/say-while';
import { AwaitedComponent } from '../../../share/no-data/awaited.component';
import { PageHeaderComponent } from '../../../share/page-header/page-header.component';
import { draftFor, tellUnanswered } from '../../shared/drafts';
import { Dictionaries } from '../service/dictionaries.service';
import { genernateTicketCode } from '../step-form/saved-form';
import { StepForm, StepLeft } from '../step-form/step-form';
import { StepFormComponent } from '../step-form/step-form.component';
import { ticketMaker } from './ticket-maker';

/** Makes a ticket: the first step of its template is filled in. */
@Component({
  selector: 'work-order-creation-detail',
  templateUrl: './work-order-creation-detail.page.html',
  imports: [AwaitedComponent, PageHeaderComponent, StepFormComponent],
  providers: [Dictionaries, OpenedFiles],
})
export class WorkOrderCreationDetailPage extends AppComponentBase {
  private readonly templates = inject(TicketTemplateServiceProxy);
  private readonly toast = inject(ToastService);
  private readonly make = ticketMaker();
  private readonly header = viewChild.required(PageHeaderComponent);

  readonly templateId = input<string>();
  readonly templateName = input('');

  protected readonly saving = orderGuard({ thing: () => this.draft()?.thing, name: () => this.templateName() });
  protected readonly steps = loaded(
    () => this.templateId(),
    id => this.templates.steps(id),
  );
  /**
   * Exactly one start step is required. None and several both give undefined, and then the draft
   * below has no key and the warning in the constructor is due.
   */
  protected readonly start = computed(() => {
    const starts = (this.steps.value() ?? []).filter(({ type }) => type === StepTypeEnum.Start);
    return starts.length === 1 ? starts[0] : undefined;
  });
  /**
   * Renewed when the template id changes and stable in between, so that building the draft again
   * doesn't change the code.
   */
  private readonly newCode = linkedSignal({ source: this.templateId, computation: () => genernateTicketCode() });
  protected readonly draft = draftFor(
    () => this.start() && `new ticket ${this.templateId()}`,
    (left?: StepLeft) => {
      // The assertion leans on the key above, which is undefined without a start step.
      const start = this.start()!;
      // The code of a draft left behind goes first, as an earlier try may have been sent under it.
      const code = left?.code ?? this.newCode();
      return new StepForm(start, { code, templateId: this.templateId(), templateStepId: start.id }, left);
    },
  );
  /** One that comes back has its own. */
  protected readonly code = computed(() => this.draft()?.content.target().code ?? this.newCode());
  protected readonly isUnderWay = computed(() => !!this.draft()?.isUnderWay());

  constructor() {
    super();
    sayWhile(this.isUnderWay);
    tellUnanswered(this.draft);
    effect(() => {
      // An undefined value means that the steps haven't arrived, which is no reason to warn.
      if (this.steps.value() !== undefined && !this.start()) void this.toast.warn(this.l('WorkOrder.TemplateStepsException'));
    });
  }

  protected saveTicket(form: TicketForm): void {
    const draft = this.draft()!;
    const { content } = draft;
    const entered = content.entered(form);
    // Unchanged content keeps its code, so a second try can find the ticket of the first. Example:
    // sent as GD1 without an answer and sent again unchanged, it stays GD1; with one field altered
    // it goes out under a new code.
    if (draft.mayHaveArrived && content.lastSent !== entered) {
      // That ticket may be there as it was. With what has been changed since, this is another one.
      content.target.update(target => ({ ...target, code: genernateTicketCode() }));
      draft.beginAnew();
    }
    // Must follow the comparison above, which would otherwise compare the content with itself and
    // never see a change.
    content.lastSent = entered;
    // The code is read only now and put over the form's own, since the branch above may have
    // replaced it.
    const order = this.make({ ...form, code: content.target().code }, draft.mayHaveArrived);
    this.saving(draft.endedBy(order, this.saving.active), (_, tell) => {
      tell('success', this.l('WorkOrder.SuccessfullyCreatedWorkOrder'));
      // The page may show another template by then.
      return () => draft === this.draft() && this.header().goBack();
    });
  }
}
