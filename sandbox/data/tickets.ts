import type { User } from './users';

export interface Ticket {
  id: string;
  code: string;
  templateId: string;
  templateName: string;
  type: 'Manual' | 'Auto';
  /** The service's own spelling. */
  state: 'InProgress' | 'Finshed';
  stepName: string;
  creator: string;
  /** Whose turn it is. */
  waitsFor?: number;
  handledBy: number[];
  creationTime: number;
  lastModificationTime: number;
}

const templates = [
  'Quarterly inspection',
  '设备点检',
  'Replace spare part',
  'Commissioning of a new machine at the customer site',
  '客户投诉处理',
];
const steps = ['Inspect', '现场处理', 'Approve', 'Customer sign-off'];
const hour = 3_600_000;

export class Tickets {
  readonly all: Ticket[];

  constructor(begin: number, owner: User) {
    this.all = Array.from({ length: 90 }, (_, index): Ticket => {
      const isWaiting = index % 3 === 0;
      const isFinished = !isWaiting && index % 2 === 0;
      const number = String(index + 1);
      const template = index % templates.length;
      return {
        id: `71c4e700-0000-4000-8000-${number.padStart(12, '0')}`,
        code: `T2026${number.padStart(5, '0')}`,
        templateId: `7e3b1a7e-0000-4000-8000-${String(template + 1).padStart(12, '0')}`,
        templateName: templates[template],
        type: index % 4 === 0 ? 'Auto' : 'Manual',
        state: isFinished ? 'Finshed' : 'InProgress',
        stepName: steps[index % steps.length],
        creator: ['Mara Holt', '周颖', 'Jonas Reed'][index % 3],
        waitsFor: isWaiting ? owner.id : undefined,
        handledBy: isWaiting ? [] : [owner.id],
        creationTime: begin - (index + 2) * 5 * hour,
        lastModificationTime: begin - (index + 1) * 4 * hour,
      };
    });
  }
}
