/*
 * Lists, counts and shows tickets, and passes changes to them on to `world.tickets`. Lists pass
 * through stages: `matching` searches and sorts, `inState` narrows by state, and a row function
 * shapes what `page` gives out. A ticket's state is worked out from `currentStep` each time. Its
 * times are those of the first and last log entries, so a log must not be empty and has to run
 * from oldest to newest.
 */
import type { MyTickets } from '../../src/app/core/service-proxies/ticket/my.service-proxy';
import type { TicketTemplateListDto, TicketTemplateStepDto } from '../../src/app/core/service-proxies/ticket/ticket-template.service-proxy';
import type { TicketStepDto } from '../../src/app/core/service-proxies/ticket/ticket.records';
import type { TicketLogDto } from '../../src/app/core/service-proxies/ticket/ticket.service-proxy';
import { fullName } from '../data/people';
import type { Template, TemplateStep } from '../data/ticket-templates';
import { currentStep, type Author, type LogEntry, type Ticket, type TicketStep } from '../data/tickets';
import type { User } from '../data/users';
import { page } from './kit/paging';
import type { Call, Sent, TicketRoutes } from './kit/route';
import { isoTime } from './shared';

export const ticketRoutes: TicketRoutes = {
  'My/tickets: GET my/tickets': ({ user, ...call }) => {
    // `user` was split off above; the rest of the call is what `matching` takes.
    const { query } = call;
    const { id } = authorOf(user);
    // With "Processed" a ticket is the user's own if they handled any of its steps; with any other
    // value, or none, if its current step waits for them. A finished ticket has no current step,
    // so the second test gives undefined and the filter drops it.
    const isMine = (ticket: Ticket) =>
      query.text('State') === 'Processed' ? ticket.steps.some(step => step.handledBy === id) : currentStep(ticket)?.waitsFor.includes(id);
    const mine = matching(call).filter(isMine);
    // Counted before `ticketState` narrows the list, so that the totals don't depend on the state
    // being viewed. With three tickets in progress and two finished, asking for the finished ones
    // lists two and still reports three in progress.
    const { InProgress, Finshed } = countByState(mine);
    return { ...page(inState(mine, query.text('ticketState')), query, ticketRow), inProgress: InProgress, finshed: Finshed };
  },
  'App/tickets: GET tickets': call => page(inState(matching(call), call.query.text('State')), call.query, ticketRow),
  'Statistics/state: GET tickets/statistics/state': call => countByState(matching(call)),
  'App/ticketTemplateList: GET TicketTemplateList': ({ world, query }) => {
    const name = query.text('Name')?.toLowerCase() ?? '';
    const isEnabled = query.flag('Enable');
    // A missing `Enable` gives templates of both kinds, whereas false asks for the disabled ones;
    // hence the comparison with undefined.
    const found = world.tickets.templates.filter(
      template => template.name.toLowerCase().includes(name) && (isEnabled === undefined || template.isEnabled === isEnabled),
    );
    return page(found, query, templateRow);
  },
  'TicketTemplate/steps: GET TicketTemplate/{id}/steps': ({ world, path }) => world.tickets.stepsOf(path.id).map(templateStep),

  'App/ticketGet: GET ticket/{id}': ({ world, path }) => {
    const ticket = world.tickets.byId(path.id);
    const { id, template, code, type, steps } = ticket;
    // `templateSettings` is one JSON text that describes all steps of the template, without
    // values. `steps` holds the ticket's own steps, with what was filled in.
    return {
      id,
      templateId: template.id,
      code,
      type,
      state: stateOf(ticket),
      templateSettings: JSON.stringify(template.steps.map(templateStep)),
      steps: steps.map(step => ticketStep(step, id)),
    };
  },
  'Ticket/logs: GET ticket/{id}/logs': ({ world, path }) => {
    const ticket = world.tickets.byId(path.id);
    // A row names the ticket's id and code, so the ticket is handed along with each entry.
    return ticket.log.map(entry => logEntry(entry, ticket));
  },
  'App/ticketPost: POST ticket': ({ world, body, user }) => {
    // The braces keep the result of `create` out of the answer. The two changes below do return
    // what their calls give.
    world.tickets.create(body(), authorOf(user));
  },
  'Ticket/step: PATCH ticket/{id}/step/{stepId}': ({ world, path, body, user }) =>
    world.tickets.complete(path.id, path.stepId, body(), authorOf(user)),
  'Step/handover: PATCH ticket/{id}/step/{stepId}/handover': ({ world, path, body, user }) =>
    world.tickets.handOver(path.id, path.stepId, body(), authorOf(user)),
};

/**
 * The id is turned into a text because it is compared strictly with `handledBy` and `waitsFor`; a
 * number would never match there.
 */
function authorOf(user: User): Author {
  return { id: String(user.id), name: fullName(user) };
}

/** The tickets with the words, type, template and times asked for, in the order asked for. */
function matching({ world, query }: Pick<Call, 'world' | 'query'>): Ticket[] {
  // The all-tickets list spells it small, the others with a capital.
  const words = (query.text('Keywords') ?? query.text('keywords'))?.toLowerCase();
  const type = query.text('Type');
  const templateId = query.text('TemplateId');
  // Without a time the bound is 0, the start of 1970.
  const createdFrom = query.time('CreationTime') ?? 0;
  // Code and template name are searched as one text: "7 pump" finds code "T-7" with template "Pump
  // check". An empty parameter doesn't filter. `filter` gives a new array, which the sort below
  // may reorder without touching the world's own list.
  const found = world.tickets.all.filter(
    ticket =>
      (!words || `${ticket.code} ${ticket.template.name}`.toLowerCase().includes(words)) &&
      (!type || ticket.type === type) &&
      (!templateId || ticket.template.id === templateId) &&
      creationTime(ticket) >= createdFrom,
  );
  // "lastModificationTime ASC" of the user's own tickets; all tickets go by their creation, "Asc" or "Desc".
  const [, key, direction] = /^(?:(\w+) )?(asc|desc)$/i.exec(query.text('Sorting') ?? '') ?? [];
  // A missing or unreadable sorting leaves the tickets in the world's order. "Desc" alone has a
  // direction but no key and so goes by creation, as does any key other than
  // `lastModificationTime`.
  if (!direction) return found;
  const time = key === 'lastModificationTime' ? changeTime : creationTime;
  // For times 100 and 300 the difference is -200: ascending keeps the sign and puts 100 first,
  // descending turns it to 200 and puts 300 first.
  return found.sort((one, other) => (direction.toLowerCase() === 'asc' ? 1 : -1) * (time(one) - time(other)));
}

function stateOf(ticket: Ticket) {
  // No current step means that the ticket is finished. `inState` compares these exact texts and
  // `countByState` uses them as keys, so a changed spelling has to change everywhere at once.
  return currentStep(ticket) ? 'InProgress' : 'Finshed';
}

/**
 * Without a state the same array comes back, not a copy.
 */
function inState(tickets: Ticket[], state?: string) {
  return state ? tickets.filter(ticket => stateOf(ticket) === state) : tickets;
}

function countByState(tickets: Ticket[]) {
  return { InProgress: inState(tickets, 'InProgress').length, Finshed: inState(tickets, 'Finshed').length };
}

function creationTime({ log }: Ticket) {
  return log[0].time;
}

function changeTime({ log }: Ticket) {
  return log[log.length - 1].time;
}

function ticketRow(ticket: Ticket): Sent<MyTickets['items'][number]> {
  const { id, template, code, type, creator } = ticket;
  // Undefined for a finished ticket, whose row then has no step id and the step name "End".
  const step = currentStep(ticket);
  return {
    id,
    templateId: template.id,
    templateName: template.name,
    code,
    type,
    state: stateOf(ticket),
    currentStepId: step?.id,
    currentStepName: step?.template.name ?? 'End',
    creationTime: isoTime(creationTime(ticket)),
    lastModificationTime: isoTime(changeTime(ticket)),
    creator,
  };
}

function templateRow({ id, name, description, isEnabled }: Template): Sent<TicketTemplateListDto> {
  return { id, name, description, enable: isEnabled };
}

/** The form, the actions and the settings of a step, each as a text. */
function documents({ fields, actions, handling }: TemplateStep, values?: Record<string, unknown>) {
  // With values, each field gets the one stored under its id; a field not yet filled in has
  // undefined, which `JSON.stringify` leaves out. Without values the fields go out as the template
  // has them. `handlerSettings` stays undefined if the step has no handling.
  return {
    formFields: JSON.stringify(values ? fields.map(field => ({ ...field, value: values[field.id] })) : fields),
    actions: JSON.stringify(actions),
    handlerSettings: handling && JSON.stringify(handling),
  };
}

/**
 * `order` is the index that `map` passes as its second argument, so the first step has 0 and the
 * steps must come in template order.
 */
function templateStep(step: TemplateStep, order: number): Sent<TicketTemplateStepDto> {
  return { id: step.id, name: step.name, type: step.type, ...documents(step), order };
}

function ticketStep({ id, template, state, values, waitsFor, creationTime }: TicketStep, ticketId: string): Sent<TicketStepDto> {
  // Here the form does carry the ticket's values, unlike in `templateStep`. Each id in `waitsFor`
  // is wrapped in an object of its own.
  return {
    id,
    ticketId,
    templateStepId: template.id,
    name: template.name,
    type: template.type,
    state,
    ...documents(template, values),
    handlers: waitsFor.map(userId => ({ userId })),
    creationTime: isoTime(creationTime),
  };
}

function logEntry({ step, operator, action, assignedTo, time }: LogEntry, { id, code }: Ticket): Sent<TicketLogDto> {
  // The id is put together from step and time: step "s1" at 1000 gives "s1-1000". An entry that
  // assigns nobody sends an empty text instead of "[]".
  return {
    id: `${step.id}-${time}`,
    operator,
    tickedId: id,
    tickedCode: code,
    stepId: step.id,
    stepName: step.template.name,
    actionName: action,
    creationTime: isoTime(time),
    assignTo: assignedTo.length ? JSON.stringify(assignedTo) : '',
  };
}
