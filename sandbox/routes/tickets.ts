import type { Ticket } from '../data/tickets';
import { page } from '../server/paging';
import type { Call, TicketRoutes } from '../server/route';

export const ticketRoutes: TicketRoutes = {
  'My/tickets: GET my/tickets': ({ user, ...call }) => {
    const { query } = call;
    const isMine = (ticket: Ticket) =>
      query.text('State') === 'Processed' ? ticket.handledBy.includes(user.id) : ticket.waitsFor === user.id;
    const mine = matching(call).filter(isMine);
    const { InProgress, Finshed } = countByState(mine);
    return { ...page(inState(mine, query.text('ticketState')), query, rowOf), inProgress: InProgress, finshed: Finshed };
  },
  'App/tickets: GET tickets': call => page(inState(matching(call), call.query.text('State')), call.query, rowOf),
  'Statistics/state: GET tickets/statistics/state': call => countByState(matching(call)),
  'Ticket/step: PATCH ticket/{id}/step/{stepId}': ({ world, path, user }) => world.tickets.complete(path.id, path.stepId, user),
  'App/ticketTemplateList: GET TicketTemplateList': ({ world, query }) => {
    const name = query.text('Name')?.toLowerCase() ?? '';
    const isEnabled = query.flag('Enable');
    const found = world.tickets.templates.filter(
      template => template.name.toLowerCase().includes(name) && (isEnabled === undefined || template.enable === isEnabled),
    );
    return page(found, query, template => template);
  },
};

/** The tickets with the words, type, template and times asked for, in the order asked for. */
function matching({ world, query }: Pick<Call, 'world' | 'query'>): Ticket[] {
  // The all-tickets list spells it small, the others with a capital.
  const words = (query.text('Keywords') ?? query.text('keywords'))?.toLowerCase();
  const type = query.text('Type');
  const template = query.text('TemplateId');
  const createdFrom = query.time('CreationTime') ?? 0;
  const found = world.tickets.all.filter(
    ({ row }) =>
      (!words || `${row.code} ${row.templateName}`.toLowerCase().includes(words)) &&
      (!type || row.type === type) &&
      (!template || row.templateId === template) &&
      timeOf(row.creationTime) >= createdFrom,
  );
  // "lastModificationTime ASC" of the user's own tickets; all tickets go by their creation, "Asc" or "Desc".
  const [, key, direction] = /^(?:(\w+) )?(asc|desc)$/i.exec(query.text('Sorting') ?? '') ?? [];
  if (!direction) return found;
  const time = ({ row }: Ticket) => timeOf(key === 'lastModificationTime' ? row.lastModificationTime : row.creationTime);
  return found.sort((one, other) => (direction.toLowerCase() === 'asc' ? 1 : -1) * (time(one) - time(other)));
}

function inState(tickets: Ticket[], state?: string) {
  return state ? tickets.filter(({ row }) => row.state === state) : tickets;
}

function countByState(tickets: Ticket[]) {
  return { InProgress: inState(tickets, 'InProgress').length, Finshed: inState(tickets, 'Finshed').length };
}

function rowOf({ row }: Ticket) {
  return row;
}

function timeOf(text = '') {
  return Date.parse(text);
}
