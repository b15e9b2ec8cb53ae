import type { Json } from '../../src/app/core/service-proxies/kit/record';
import type { MyTickets } from '../../src/app/core/service-proxies/ticket/my.service-proxy';
import type { TicketTemplateListDto } from '../../src/app/core/service-proxies/ticket/ticket-template.service-proxy';
import { Refusal } from '../server/answer';
import type { User } from './users';

type Template = Json<TicketTemplateListDto>;

export interface Ticket {
  row: MyTickets['items'][number];
  /** Whose turn it is. */
  waitsFor?: number;
  handledBy: number[];
}

const templates: [name: string, description: string, enable?: boolean][] = [
  ['Quarterly inspection', 'Every three months, with photos of the gauges'],
  ['设备点检', '每班一次'],
  ['Replace spare part', ''],
  [
    'Commissioning of a new machine at the customer site',
    'From the first start to the signed hand-over protocol, with the training of the operators',
  ],
  ['客户投诉处理', '24小时内回复'],
  ['Old maintenance form', 'Superseded', false],
];
const steps = ['Inspect', '现场处理', 'Approve', 'Customer sign-off'];
const creators = ['Mara Holt', '周颖', 'Jonas Reed'];
const hour = 3_600_000;
const isoText = (time: number) => new Date(time).toISOString();
const guid = (kind: string, number: number) => `${kind}-0000-4000-8000-${String(number).padStart(12, '0')}`;

export class Tickets {
  readonly templates: Template[];
  readonly all: Ticket[];

  constructor(begin: number, owner: User) {
    this.templates = templates.map(([name, description, enable = true], index) => ({
      id: guid('7e3b1a7e', index + 1),
      name,
      enable,
      description,
      type: 0,
      creationTime: isoText(begin - (index + 30) * 24 * hour),
      creatorId: '2',
      lastModificationTime: isoText(begin - (index + 9) * 24 * hour),
      lastModifierId: '2',
      creator: creators[0],
      lastModifyor: creators[0],
    }));
    this.all = Array.from({ length: 90 }, (_, index): Ticket => {
      const isWaiting = index % 3 === 0;
      const template = this.templates[index % 5];
      return {
        row: {
          id: guid('71c4e700', index + 1),
          templateId: template.id,
          templateName: template.name,
          code: `GD2026${String(index + 1).padStart(5, '0')}`,
          type: index % 4 === 0 ? 'Auto' : 'Manual',
          state: !isWaiting && index % 2 === 0 ? 'Finshed' : 'InProgress',
          currentStepId: guid('57e90000', index + 1),
          currentStepName: steps[index % steps.length],
          creationTime: isoText(begin - (index + 2) * 5 * hour),
          lastModificationTime: isoText(begin - (index + 1) * 4 * hour),
          actionId: '',
          actionName: '',
          creator: creators[index % creators.length],
        },
        waitsFor: isWaiting ? owner.id : undefined,
        handledBy: isWaiting ? [] : [owner.id],
      };
    });
  }

  /** The user's step is done, and with it the ticket. */
  complete(id: string, stepId: string, user: User) {
    const ticket = this.all.find(({ row }) => row.id === id && row.currentStepId === stepId);
    if (ticket?.waitsFor !== user.id) throw new Refusal('This step is not yours to process.', { status: 403 });
    ticket.waitsFor = undefined;
    ticket.handledBy.push(user.id);
    Object.assign(ticket.row, { state: 'Finshed', lastModificationTime: isoText(Date.now()) });
  }
}
