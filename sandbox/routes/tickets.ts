import type { Ticket } from '../data/tickets';
import { page } from '../server/paging';
import type { Call, Routes } from '../server/route';

/** Operations of the ticket service, by method and path. */
export const ticketRoutes: Routes = {
  'GET api/app/my/tickets': ({ user, ...call }) => {
    const { query } = call;
    const isMine = (ticket: Ticket) =>
      query.text('State') === 'Processed' ? ticket.handledBy.includes(user.id) : ticket.waitsFor === user.id;
    const mine = matching(call).filter(isMine);
    const state = query.text('ticketState');
    const { InProgress, Finshed } = countByState(mine);
    return {
      ...page(
        mine.filter(ticket => !state || ticket.state === state),
        query,
        ticketRow,
      ),
      inProgress: InProgress,
      finshed: Finshed,
    };
  },
  'GET api/app/tickets/statistics/state': call => countByState(matching(call)),
};

/** The tickets with the words, type, template and times asked for, in the order asked for. */
function matching({ world, query }: Pick<Call, 'world' | 'query'>): Ticket[] {
  // The all-tickets list spells it small, the others with a capital.
  const words = (query.text('Keywords') ?? query.text('keywords'))?.toLowerCase();
  const type = query.text('Type');
  const template = query.text('TemplateId');
  const createdFrom = query.time('CreationTime') ?? 0;
  const found = world.tickets.all.filter(
    ticket =>
      (!words || `${ticket.code} ${ticket.templateName}`.toLowerCase().includes(words)) &&
      (!type || ticket.type === type) &&
      (!template || ticket.templateId === template) &&
      ticket.creationTime >= createdFrom,
  );
  const [key, direction] = query.text('Sorting')?.split(' ') ?? [];
  if (key === 'lastModificationTime') {
    found.sort((one, other) => (direction === 'ASC' ? 1 : -1) * (one.lastModificationTime - other.lastModificationTime));
  }
  return found;
}

function countByState(tickets: Ticket[]) {
  const count = (state: Ticket['state']) => tickets.filter(ticket => ticket.state === state).length;
  return { InProgress: count('InProgress'), Finshed: count('Finshed') };
}

function ticketRow(ticket: Ticket) {
  const { id, templateId, templateName, code, type, state, stepName, creator, creationTime, lastModificationTime } = ticket;
  return {
    id,
    templateId,
    templateName,
    code,
    type,
    state,
    currentStepId: `${id.slice(0, -1)}f`,
    currentStepName: stepName,
    creationTime: new Date(creationTime).toISOString(),
    lastModificationTime: new Date(lastModificationTime).toISOString(),
    creator,
  };
}
