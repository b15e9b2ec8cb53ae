/*
 * Creates sample tickets from the oldest to the newest and takes some of them through their steps.
 * One set of values, made once, fills in all of them, so they share the same attached files. The
 * index decides author, template and progress. At the end the current step, if there is one, is
 * assigned directly to the first user or to user 2.
 */
import type { TicketFiles } from './ticket-files';
import { currentStep, type Author, type Tickets } from './tickets';

const hour = 3_600_000;
const creators: Author[] = [
  { id: '2', name: 'Mara Holt' },
  { id: '4', name: 'Ying Zhou' },
  { id: '3', name: 'Jonas Reed' },
];

/** 90 tickets: every third waits for the first user, who has done a step of all others. */
export function seedTickets(tickets: Tickets, files: TicketFiles, begin: number) {
  const values = filledFields(files, begin);
  const owner: Author = { id: '1', name: 'Wei Lin' };
  for (let index = 89; index >= 0; index--) {
    const isWaiting = index % 3 === 0;
    const isAuto = index === 3;
    // Index 3 is a waiting one too, so isAuto has to be asked first. Waiting indexes are multiples
    // of three, which keeps the division whole: 27 gives 9, and so creators[0].
    const author = isAuto ? { id: '', name: '' } : isWaiting ? creators[(index / 3) % creators.length] : owner;
    const template = tickets.templates[index % 5];
    const form = { ...tickets.filledIn({ template, steps: [] }, values), code: `GD2026${String(index + 1).padStart(5, '0')}` };
    // Five hours apart: index 89 lies 455 hours before begin, index 0 ten hours.
    const created = begin - (index + 2) * 5 * hour;
    const ticket = tickets.create(form, author, created, isAuto ? 'Auto' : 'Manual');

    // Completes the current step in the name of user 2, to whom it is assigned just before, and
    // tells whether there was one to complete.
    const goOn = () => {
      const step = currentStep(ticket);
      if (!step) return false;
      step.waitsFor = ['2'];
      tickets.complete(ticket.id, step.id, tickets.filledIn(ticket, values), creators[0], created + ticket.steps.length * hour);
      return true;
    };
    // Some of the tickets that wait have come a long way.
    if (isWaiting && index % 30 === 15) goOn();
    // Of the tickets that don't wait, the even ones go on until no current step is left, and the
    // odd ones stay where they began.
    while (!isWaiting && index % 2 === 0 && goOn());
    // Has to be read again, since goOn may have moved the ticket on.
    const step = currentStep(ticket);
    if (step) step.waitsFor = [isWaiting ? owner.id : '2'];
    if (index === 27) ticket.rival = creators[1];
  }
}

/** What people filled in, by the ids of the fields, as the service keeps it: times in UTC, and all that is no text as JSON. */
function filledFields(files: TicketFiles, begin: number): Record<string, string> {
  // Cuts milliseconds and Z from the ISO form and puts a space for the T, which leaves 19
  // characters. The day takes the first ten of them.
  const stored = (time: number) => new Date(time).toISOString().slice(0, 19).replace('T', ' ');
  const triggeredTime = new Date(begin - 80 * hour).toISOString();
  return {
    wish: 'As discussed on the phone 如电话所述',
    fault: 'The feed pump is loud',
    details: 'Since Monday, and louder when it is cold.\n周一开始，天冷时更响。',
    pressure: '12.50',
    day: stored(begin - 72 * hour).slice(0, 10),
    began: stored(begin - 74 * hour),
    shift: '22:30:00',
    severity: 'major',
    parts: '["valve","oil"]',
    photos: JSON.stringify([files.addPicture('gauge.png', 54, 149, 255), files.addPicture('Pump & valve #2.png', 226, 87, 76)]),
    papers: JSON.stringify([files.addText('Readings 读数.txt', 'Pressure 12.5 bar\nTemperature 151 °C\n')]),
    device: pick({
      id: 1,
      name: 'Boiler 1',
      serialNumber: 'HA2600048213',
      communicationDeviceSns: 'OST0007001',
      deviceCommunicateState: 1,
    }),
    alarm: pick({ id: 1, name: 'Low water level', state: 0, alarmLevel: 3, triggeredTime }),
    event: pick({ id: 1, eventName: 'Pump started', state: 0, triggeredTime }),
    work: 'Bearing replaced',
    hours: '1.5',
    remark: '',
  };
}

/**
 * Keeps the record twice: fields has each value as text, while forRef is JSON within the JSON and
 * keeps numbers as numbers. An id of 1 is "1" in the first and 1 in the second.
 */
function pick(record: Record<string, string | number>) {
  const fields = Object.fromEntries(Object.entries(record).map(([key, value]) => [key, String(value)]));
  return JSON.stringify({ fields, dependentField: '', dependentFieldValue: '', forRef: JSON.stringify(record) });
}
