/*
 * Keeps the tickets in memory and moves them through the steps of their templates. Creating and
 * completing both end in `advance`, which checks the form, asks `destination` for the next step,
 * closes the step at hand and opens the next; a hand-over only changes whom the step waits for.
 * Steps are appended and marked, not removed, so the state of each tells what still counts.
 * Whatever doesn't fit is thrown as a `Refusal`.
 */
import type { ChosenHandler, StepStateEnum, TicketForm, TicketTypeEnum } from '../../src/app/core/service-proxies/ticket/ticket.records';
import { Refusal } from '../answer';
import type { People, Person } from './people';
import { destination, templates, type Template, type TemplateStep } from './ticket-templates';

export interface TicketStep {
  id: string;
  template: TemplateStep;
  state: `${StepStateEnum}`;
  values: Record<string, unknown>;
  /** The ids of those whose turn it is. Any of them can do it. */
  waitsFor: string[];
  /**
   * An id, whereas the log keeps names. It is set when the step is processed; a hand-over doesn't
   * touch it.
   */
  handledBy?: string;
  creationTime: number;
}

export interface LogEntry {
  /**
   * The step itself, not a copy: if it is overridden later, its older log entries show that too.
   */
  step: TicketStep;
  operator: string;
  action: string;
  assignedTo: string[];
  time: number;
}

export interface Ticket {
  id: string;
  code: string;
  template: Template;
  type: `${TicketTypeEnum}`;
  creator: string;
  steps: TicketStep[];
  /** Oldest first. */
  log: LogEntry[];
  /** Does the step at hand just before the user does anything with it. */
  rival?: Author;
}

export type Author = Pick<Person, 'id' | 'name'>;

export class Tickets {
  readonly templates = templates;
  /** Newest first. */
  readonly all: Ticket[] = [];

  constructor(private readonly people: People) {}

  byId(id: string) {
    const ticket = this.all.find(each => each.id === id);
    if (!ticket) throw new Refusal('There is no such ticket.', { status: 404 });
    return ticket;
  }

  stepsOf(templateId: string | undefined) {
    return this.templateOf(templateId).steps;
  }

  /**
   * The start step is opened for the author and processed at once with the same form, so a new
   * ticket already stands at its second step or has ended. It joins the list last, so a refused
   * form leaves no ticket behind.
   */
  create(form: TicketForm, author: Author, time = Date.now(), type: Ticket['type'] = 'Manual') {
    const template = this.templateOf(form.templateId);
    // Id and type must both fit: of the template with two beginnings, 'ask' and 'other' are
    // accepted and 'work' is not.
    const start = template.steps.find(step => step.id === form.templateStepId && step.type === 'Start');
    if (!start) throw new Refusal('A ticket begins with the start step of its template.', { status: 400 });
    const { code = '' } = form;
    if (this.all.some(each => each.code === code)) throw new Refusal(`There is a ticket ${code} already.`, { status: 400 });
    const id = `71c4e700-0000-4000-8000-${String(this.all.length + 1).padStart(12, '0')}`;
    const ticket: Ticket = { id, code, template, type, creator: author.name, steps: [], log: [] };
    open(ticket, start, [author.id], time);
    this.advance(ticket, form, author, time);
    this.all.unshift(ticket);
    return ticket;
  }

  complete(ticketId: string, stepId: string, form: TicketForm, author: Author, time = Date.now()) {
    const ticket = this.byId(ticketId);
    // Has to come before `advance`, which works on the last step without asking whose turn it is.
    this.takeStep(ticket, stepId, author);
    this.advance(ticket, form, author, time);
  }

  handOver(ticketId: string, stepId: string, chosen: ChosenHandler[], author: Author) {
    const ticket = this.byId(ticketId);
    const step = this.takeStep(ticket, stepId, author);
    if (!step.template.handling?.canHandover) throw new Refusal('This step stays with those who have it.', { status: 403 });
    // `idsOf` throws on an empty choice before anything is assigned, so the step then keeps its
    // people and nothing is logged.
    step.waitsFor = idsOf(chosen);
    // The app knows a hand-over by this name.
    ticket.log.push({ step, operator: author.name, action: '转交', assignedTo: namesOf(chosen), time: Date.now() });
  }

  /** The form of the step at hand, or of the first one, as somebody sends it who fills in these values and whatever else he must. */
  filledIn({ template, steps }: Pick<Ticket, 'template' | 'steps'>, values: Record<string, unknown>): TicketForm {
    const step = currentStep({ steps })?.template ?? template.steps[0];
    // The first in the list, whatever its `order`: for the report step this is 'Repair'.
    const [action] = step.actions;
    const formFields = Object.fromEntries(step.fields.map(({ id, isRequired }) => [id, values[id] ?? (isRequired ? 'OK' : '')]));
    // The next step is worked out from the same values as in `advance`, which refuses a form that
    // names another. The handlers are sent in any case and count only where the next step is of
    // the 'Assign' kind.
    return {
      templateId: template.id,
      templateStepId: step.id,
      templateStepActionId: action.id,
      formFields,
      templateNextStepId: destination(action, { ...valuesOf(steps), ...formFields }),
      nextStepHandlers: [{ userId: '2', userName: 'Mara Holt', organizationId: 'hamburg' }],
    };
  }

  private templateOf(id: string | undefined) {
    const template = templates.find(each => each.id === id);
    if (!template) throw new Refusal('There is no such template.', { status: 404 });
    return template;
  }

  /** The step at hand, if it is still the user's. */
  private takeStep(ticket: Ticket, stepId: string, author: Author) {
    const { rival } = ticket;
    // Taken away before the rival acts, so that he acts once, even if his form is refused.
    delete ticket.rival;
    if (rival) this.advance(ticket, this.filledIn(ticket, {}), rival, Date.now());
    const step = currentStep(ticket);
    // After a rival's move another step is at hand, or none, and the user's id no longer fits. An
    // ended ticket is refused here as well.
    if (step?.id !== stepId) throw new Refusal('This step has been processed already.', { status: 403, code: 'T001' });
    if (!step.waitsFor.includes(author.id)) throw new Refusal('Somebody else has this step now.', { status: 403, code: 'T002' });
    return step;
  }

  /** Takes in the form of the step at hand, and opens the next one. */
  private advance(ticket: Ticket, { formFields = {}, ...form }: TicketForm, author: Author, time: number) {
    // `open` appends, so the last step is the one at hand. Every check here runs before the step
    // is changed; a new one belongs there too, or a refused form would leave the ticket half
    // moved.
    const step = ticket.steps[ticket.steps.length - 1];
    const missing = step.template.fields.find(({ id, isRequired }) => isRequired && !formFields[id]);
    if (missing) throw new Refusal(`"${missing.name}" is missing.`, { status: 400 });
    const action = step.template.actions.find(({ id }) => id === form.templateStepActionId);
    if (!action) throw new Refusal('This step has no such action.', { status: 400 });
    // The step at hand isn't marked as processed yet, so its values come from the form. Older
    // answers count as well: 'Signed' leads to 'repair' when the report held a pressure of '21.5',
    // and to 'end' when it held '5'.
    const nextId = destination(action, { ...valuesOf(ticket.steps), ...formFields });
    if (nextId !== form.templateNextStepId) throw new Refusal(`"${action.name}" leads to "${nextId}" here.`, { status: 400 });

    const next = ticket.template.steps.find(({ id }) => id === nextId);
    const { handleWay, handlers = [] } = next?.handling ?? {};
    const chosen = handleWay === 'Assign' ? (form.nextStepHandlers ?? []) : [];
    // An 'Assign' step waits for those the form names and refuses an empty choice; otherwise the
    // template's handlers are looked up now, and the ids found stay with the step.
    const waitsFor = handleWay === 'Assign' ? idsOf(chosen) : this.people.among(handlers).map(({ id }) => id);
    // Must precede `open`: it overrides processed steps only, and two unprocessed ones would make
    // `currentStep` return the old one.
    Object.assign(step, { values: formFields, state: 'Processed', handledBy: author.id });
    ticket.log.push({ step, operator: author.name, action: action.name, assignedTo: namesOf(chosen), time });
    if (next && next.type !== 'End') open(ticket, next, waitsFor, time);
  }
}

/** The step that waits for somebody; none when the ticket has ended. */
export function currentStep({ steps }: Pick<Ticket, 'steps'>) {
  return steps.find(({ state }) => state === 'Unprocessed');
}

function open(ticket: Ticket, template: TemplateStep, waitsFor: string[], creationTime: number) {
  // A ticket that goes back leaves aside what was done from there on.
  const earlier = ticket.steps.findIndex(step => step.template === template && step.state === 'Processed');
  // After report, repair and approve, 'Send back' finds the repair at index 1, overrides it and
  // the approval, and a new repair becomes step 4. The report stays processed.
  if (earlier >= 0) for (const step of ticket.steps.slice(earlier)) step.state = 'Overridden';
  const id = `${ticket.id}-${ticket.steps.length + 1}`;
  ticket.steps.push({ id, template, state: 'Unprocessed', values: {}, waitsFor, creationTime });
}

/**
 * Overridden steps are left out, so answers from before a ticket went back no longer steer it.
 * Where two steps share a field id, the later one wins.
 */
function valuesOf(steps: TicketStep[]): Record<string, unknown> {
  return Object.assign({}, ...steps.filter(({ state }) => state === 'Processed').map(({ values }) => values));
}

function idsOf(chosen: ChosenHandler[]) {
  if (!chosen.length) throw new Refusal('Nobody was chosen for the step.', { status: 400 });
  return chosen.map(({ userId }) => userId);
}

function namesOf(chosen: ChosenHandler[]) {
  return chosen.map(({ userName }) => userName);
}
