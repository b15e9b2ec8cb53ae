/*
 * Builds the ticket templates of the sandbox when the module loads, and decides where an action
 * leads. Small helpers make fields and actions, step lists are put together from them, and a table
 * of kinds becomes the exported templates. Some steps, and one whole step list, are shared between
 * templates, so a change to such an object shows wherever it is used. Later `destination` takes an
 * action and the values of a ticket and picks the next step, without changing either.
 */
import type { StepTypeEnum } from '../../src/app/core/service-proxies/ticket/ticket.records';
import type { Handler } from './people';

interface Field {
  id: string;
  name: string;
  type: string;
  isRequired: boolean;
  defaultValue: string | null;
  /** A text inside of the text that the whole form is. */
  jsonSettings: string;
}

interface Condition {
  formFieldId: string;
  /**
   * The names come from the table of operators below, so a new one needs its function there first.
   */
  operator: keyof typeof operators;
  value: string;
  logicalOperator: 'AND';
}

interface Action {
  id: string;
  name: string;
  /**
   * Independent of the place in the list: the report step lists its actions as 2, 1, 4, 3, so
   * taking the first of them gives 'Repair', not 'Submit'.
   */
  order: number;
  results: { isDefault: boolean; conditions?: Condition[]; resultStepId: string; actionId: string }[];
}

export interface TemplateStep {
  id: string;
  name: string;
  type: `${StepTypeEnum}`;
  fields: Field[];
  actions: Action[];
  handling?: { handleWay: 'Anyone' | 'Assign'; handlers: Handler[]; canHandover: boolean };
}

export interface Template {
  id: string;
  name: string;
  description: string;
  isEnabled: boolean;
  steps: TemplateStep[];
}

/** The options of choice fields, by their dictionaries. */
export const dictionaries: Record<string, [id: string, name: string][]> = {
  severity: [
    ['minor', 'Minor 轻微'],
    ['major', 'Major 严重'],
    ['critical', 'Critical: the machine stands still'],
  ],
  parts: [
    ['pump', 'Pump'],
    ['valve', '阀门'],
    ['fan', 'Fan'],
  ],
  consumables: [
    ['oil', 'Oil'],
    ['seal', '密封圈'],
  ],
};

/**
 * `more` is spread last and so overrides the defaults, as `{ isRequired: true }` does. Without
 * settings the text is '{}', which still parses as JSON.
 */
function field(id: string, name: string, type: string, settings: object = {}, more: Partial<Field> = {}): Field {
  return { id, name, type, isRequired: false, defaultValue: null, jsonSettings: JSON.stringify(settings), ...more };
}

/** An action that leads to one step, or to another when a field says so. */
function action(
  order: number,
  name: string,
  to: string,
  unless?: [to: string, field: string, operator: Condition['operator'], value: string],
): Action {
  // An id holds within its step alone: 'Submit' of the report and 'Done' of the repair are both
  // 'approve-1'. Within a step, no two actions may share target and order.
  const id = `${to}-${order}`;
  // Having no conditions, this result holds for whatever values there are, so `destination` finds
  // at least one. It has to stay first, because the last result that holds wins.
  const results: Action['results'] = [{ isDefault: true, resultStepId: to, actionId: id }];
  if (unless) {
    const [resultStepId, formFieldId, operator, value] = unless;
    results.push({ isDefault: false, conditions: [{ formFieldId, operator, value, logicalOperator: 'AND' }], resultStepId, actionId: id });
  }
  return { id, name, order, results };
}

/**
 * One object for all templates. No ticket step is opened for the type 'End', so it needs no
 * fields, actions or handlers.
 */
const end: TemplateStep = { id: 'end', name: 'End', type: 'End', fields: [], actions: [] };

/** All kinds of field, four actions, and every way for a step to find its people. */
const inspection: TemplateStep[] = [
  {
    id: 'report',
    name: 'Report',
    type: 'Start',
    fields: [
      field('fault', 'Fault', 'SingleLine', { minLength: 2, maxLength: 40 }, { isRequired: true }),
      field('details', 'What happened, and what was tried so far', 'Multiline', { maxLength: 300 }),
      field('pressure', '压力 (bar)', 'Numeric', { minValue: 0, maxValue: 250, digits: 2 }),
      field('day', 'Day of the inspection', 'Date'),
      field('began', 'Began', 'DateTime'),
      field('shift', 'Start of the shift', 'Time'),
      field('severity', 'Severity', 'Radio', { valueSourceId: 'severity' }, { defaultValue: 'minor' }),
      field('parts', '更换零件', 'CheckBox', { valueSourceId: 'parts,consumables' }),
      field('photos', 'Photos of the gauges', 'UploadPicture', { maxCount: 3 }),
      field('papers', 'Papers', 'UploadFile', { maxCount: 2, fileTypes: 'pdf,docx,txt' }),
      field('device', 'Device', 'Device', {
        fields: { Name: 'Name', CommunicationDeviceSns: 'Box Number', SerialNumber: 'Serial Number', DeviceCommunicateState: 'State' },
      }),
      field('alarm', 'Alarm', 'Alarm', {
        fields: { Name: 'Alarm', AlarmLevel: 'Level', State: 'State', TriggeredTime: 'Time' },
        dependentField: 'device',
      }),
      field('event', '事件', 'Event', { fields: { EventName: 'Event', State: 'State', TriggeredTime: 'Time' }, dependentField: 'device' }),
    ],
    actions: [
      action(2, 'Repair', 'repair'),
      action(1, 'Submit', 'approve', ['repair', 'fault', 'Contains', 'leak']),
      action(4, 'Close', 'end'),
      action(3, 'Ask the customer', 'sign'),
    ],
  },
  {
    id: 'repair',
    name: '现场处理',
    type: 'Process',
    fields: [
      field('work', 'Work done', 'Multiline', { maxLength: 300 }, { isRequired: true }),
      field('hours', 'Hours', 'Numeric', { minValue: 0, digits: 1 }),
      field('after', 'Photos of the repair', 'UploadPicture', { maxCount: 2 }),
    ],
    actions: [action(1, 'Done', 'approve', ['sign', 'severity', 'Equal', 'critical']), action(2, 'Nothing to repair', 'end')],
    handling: {
      handleWay: 'Assign',
      handlers: [{ organizationId: 'service' }, { userId: '5', organizationId: 'quality' }],
      canHandover: true,
    },
  },
  {
    id: 'approve',
    name: 'Approve',
    type: 'Process',
    fields: [field('remark', 'Remark', 'SingleLine')],
    actions: [action(1, 'Approve', 'end'), action(2, 'Send back', 'repair')],
    handling: { handleWay: 'Anyone', handlers: [{ organizationId: 'acme' }], canHandover: false },
  },
  {
    id: 'sign',
    name: 'Customer sign-off',
    type: 'Process',
    fields: [field('signed', 'Signed on', 'DateTime')],
    actions: [action(1, 'Signed', 'end', ['repair', 'pressure', 'GreaterEqual', '20'])],
    handling: { handleWay: 'Anyone', handlers: [{ organizationId: 'east' }], canHandover: true },
  },
  end,
];

/**
 * The first two steps are made anew by each call but under the same ids, so a step id means
 * something only together with its template.
 */
function request(question: string, work: string): TemplateStep[] {
  return [
    {
      id: 'ask',
      name: 'Request',
      type: 'Start',
      fields: [field('wish', question, 'Multiline', {}, { isRequired: true })],
      actions: [action(1, 'Submit', 'work')],
    },
    {
      id: 'work',
      name: work,
      type: 'Process',
      fields: [field('result', 'Result 结果', 'SingleLine')],
      actions: [action(1, 'Done 完成', 'end')],
      handling: { handleWay: 'Anyone', handlers: [{ organizationId: 'service' }], canHandover: true },
    },
    end,
  ];
}

const spareParts = request('Which part?', 'Replace');

/**
 * The place in this list gives a template its id, so a row put in between shifts the ids of those
 * after it. 'Two beginnings' copies a first step under another id, which makes two steps of type
 * 'Start'.
 */
const kinds: [name: string, description: string, steps: TemplateStep[], isEnabled?: boolean][] = [
  ['Quarterly inspection', 'Every three months, with photos of the gauges', inspection],
  ['设备点检', '每班一次', request('点检内容', '现场处理')],
  ['Replace spare part', '', spareParts],
  [
    'Commissioning of a new machine at the customer site',
    'From the first start to the signed hand-over protocol, with the training of the operators',
    request('Which machine, and where does it stand?', 'Commission'),
  ],
  ['客户投诉处理', '24小时内回复', request('投诉内容', 'Answer the customer')],
  ['Two beginnings', 'Nobody can start it: it has two start steps', [{ ...spareParts[0], id: 'other' }, ...spareParts]],
  ['Old maintenance form', 'Superseded', spareParts, false],
];

/**
 * The number counts from 1 and is padded to twelve digits: index 0 ends in 000000000001. A row
 * without a fourth entry is enabled.
 */
export const templates: Template[] = kinds.map(([name, description, steps, isEnabled = true], index) => ({
  id: `7e3b1a7e-0000-4000-8000-${String(index + 1).padStart(12, '0')}`,
  name,
  description,
  isEnabled,
  steps,
}));

const operators = {
  // Only the held text is lowered, so the wanted one has to be written in lower case: 'Oil Leak'
  // contains 'leak'.
  Contains: (held: string, wanted: string) => held.toLowerCase().includes(wanted),
  Equal: (held: string, wanted: string) => held === wanted,
  // As texts, '100' would come before '20'. An empty text counts as 0, and one that is no number
  // becomes NaN, which fails the test.
  GreaterEqual: (held: string, wanted: string) => Number(held) >= Number(wanted),
};

/** Where an action leads with the values of a ticket. These templates ask for little, so this is all there is to their conditions. */
export function destination({ results }: Action, values: Record<string, unknown>): string {
  // `every` holds for an empty list, which lets the default through. A value that is missing or
  // null is compared as an empty text.
  const chosen = results.filter(({ conditions }) =>
    (conditions ?? []).every(({ formFieldId, operator, value }) => operators[operator](String(values[formFieldId] ?? ''), value)),
  );
  // With the fault 'Oil leak', 'Submit' has two results that hold, 'approve' and then 'repair',
  // and the last one sends the ticket to 'repair'. With 'Noise' only 'approve' is left.
  return chosen[chosen.length - 1].resultStepId;
}
