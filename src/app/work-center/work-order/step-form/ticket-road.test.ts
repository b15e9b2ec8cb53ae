/*
 * Takes tickets through a sandbox of the platform with the app's own clients and form functions,
 * but without any page. `open` reads a ticket and gives a `process` that fills in its waiting step
 * through `filledIn` and sends it. The tests share one server and one token, while the data are
 * reset before each. A ticket has to be opened again after every step, as what `open` gave is a
 * picture of the moment.
 */
import { firstValueFrom } from 'rxjs';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { dictionaries } from '../../../../../sandbox/data/ticket-templates';
import { startSandbox } from '../../../../../sandbox/server/sandbox';
import { signIn } from '../../../../../sandbox/server/testing';
import { StorageKeys } from '../../../../abp/storage/storage-keys';
import { platformClients } from '../../../../testing/platform-clients';
import { AppServiceProxy } from '../../../core/service-proxies/ticket/app.service-proxy';
import { MyServiceProxy } from '../../../core/service-proxies/ticket/my.service-proxy';
import { StepServiceProxy } from '../../../core/service-proxies/ticket/step.service-proxy';
import { TicketTemplateServiceProxy } from '../../../core/service-proxies/ticket/ticket-template.service-proxy';
import type { ChosenHandler, TicketForm } from '../../../core/service-proxies/ticket/ticket.records';
import { TicketServiceProxy } from '../../../core/service-proxies/ticket/ticket.service-proxy';
import { AppConsts } from '../../../share/app-consts';
import { fileAddress, pictureAddress } from './attachments';
import { defaultChoice, isValid, startingValue, type FieldValue } from './field-values';
import { actionButtons, dictionaryIds, editedFields, type TemplateStep } from './form-fields';
import { demandOf } from './handlers';
import { listIn } from './json-texts';
import { getNextStep } from './next-step';
import { processedSteps, processedValues } from './processed-steps';
import { genernateTicketCode, savedValues, ticketForm } from './saved-form';
import { FieldType, StepType, TicketStepState } from './step-tables';

let platform: Awaited<ReturnType<typeof startSandbox>>;
let clients: ReturnType<typeof platformClients>;
let token: string;

// The server has to run before the clients are made and the user signs in, since both need its
// addresses.
beforeAll(async () => {
  platform = await startSandbox({ devices: 10 });
  clients = platformClients(platform);
  token = (await signIn(platform.platformUrl, 'demo')).accessToken;
});
// The token is taken from the one sign-in, so it has to stay valid through the resets. Counts such
// as 30 tickets hold only because each test begins with the same data.
beforeEach(() => {
  localStorage.setItem(StorageKeys.authToken, token);
  platform.sandbox.reset();
});
afterAll(() => platform.stop());

/**
 * The entries of all dictionaries in one list, offered to every field that has a dictionary,
 * instead of each field's own.
 */
const options = Object.values(dictionaries).flatMap(items => items.map(([id]) => ({ id })));
const myself: ChosenHandler = { userId: '1', userName: 'Wei Lin', organizationId: 'east' };

/** Fills in a form as its page does, presses an action and gives what is sent. */
function filledIn(
  step: Pick<TemplateStep, 'formFields' | 'actions'>,
  ids: Pick<TicketForm, 'code' | 'templateId' | 'templateStepId'>,
  templateSteps: TemplateStep[],
  { pressed, typed, before = {} }: { pressed: string; typed: Record<string, FieldValue>; before?: Record<string, unknown> },
) {
  const fields = editedFields(step);
  // What was typed wins. Otherwise a field with a dictionary takes its default among the options,
  // and any other its starting value.
  const values = Object.fromEntries(
    fields.map(field => [
      field.id,
      typed[field.id] ?? (dictionaryIds(field.jsonSettings).length ? defaultChoice(field, options) : startingValue(field)),
    ]),
  );
  // Comparing the invalid fields with an empty list, rather than a boolean, lets a failure show
  // which fields they are.
  expect(fields.filter(field => !isValid(field, values[field.id]))).toEqual([]);
  const action = actionButtons(step).find(({ name }) => name === pressed)!;
  // The step's own values come last, so they win over an earlier step's under the same id.
  const next = getNextStep(step, { ...before, ...values }, templateSteps, action.id)!;
  const { warning, handlers } = demandOf(next);
  expect(warning).toBeUndefined();
  // A handler is named only when the next step demands one; otherwise `nextStepHandlers` stays
  // undefined.
  return ticketForm(ids, savedValues(fields, values), next, handlers && [myself]);
}

async function mine(state: 'Unprocessed' | 'Processed') {
  const found = await firstValueFrom(clients.get(MyServiceProxy).tickets({ state, maxResultCount: 100 }));
  return found!.items;
}

async function open(id: string) {
  const ticket = (await firstValueFrom(clients.get(AppServiceProxy).ticketGet(id)))!;
  const done = processedSteps(ticket);
  // Undefined once nothing waits any more, as with a finished ticket. `process` must not be called
  // then.
  const step = ticket.steps?.find(({ state }) => state === TicketStepState.Unprocessed.key);
  const process = (pressed: string, typed: Record<string, FieldValue>) => {
    const { id: ticketId, code, templateId, templateSettings } = ticket;
    // Two ids of the step are in play: the form carries that of the template's step, while the
    // call below is addressed to the ticket's own step.
    const ids = { code, templateId, templateStepId: step!.templateStepId };
    const form = filledIn(step!, ids, listIn(templateSettings), { pressed, typed, before: processedValues(done) });
    return firstValueFrom(clients.get(TicketServiceProxy).step(ticketId, step!.id, form));
  };
  return { ticket, done, step, process };
}

test('a ticket goes from its template over conditions, people and back to its end', async () => {
  const app = clients.get(AppServiceProxy);
  const [template] = (await firstValueFrom(app.ticketTemplateList({ enable: true })))!.items!;
  const steps = (await firstValueFrom(clients.get(TicketTemplateServiceProxy).steps(template.id)))!;
  const start = steps.find(({ type }) => type === StepType.Start.key)!;
  // The start form has to hold each kind of field at least once. A kind missing on either side, in
  // the template or in `FieldType`, fails here.
  expect(new Set(editedFields(start).map(({ type }) => type))).toEqual(new Set(Object.keys(FieldType)));

  const toDo = await mine('Unprocessed');
  // The count before the ticket is created, to which the end of the test comes back.
  expect([toDo.length, toDo.filter(({ type }) => type === 'Auto').length]).toEqual([30, 1]);
  const ids = { code: genernateTicketCode(), templateId: template.id, templateStepId: start.id };
  // Severity and pressure decide the way later on. The shift is a time, so it also goes to UTC and
  // back.
  const typed = { fault: 'Oil leak', severity: 'critical', parts: ['seal', 'pump'], pressure: '120.00', shift: '06:30:00' };
  await firstValueFrom(app.ticketPost(filledIn(start, ids, steps, { pressed: 'Submit', typed })));

  // The new ticket is expected at the top of both lists: its first step is done by the user, and
  // its next one waits for him.
  const created = (await mine('Unprocessed'))[0];
  expect(created).toMatchObject({ code: ids.code, currentStepName: '现场处理' });
  expect((await mine('Processed'))[0].id).toBe(created.id);
  const repair = await open(created.id);
  // The values come in the order of the template's fields, not of `typed`, which is why the
  // severity is last.
  expect(repair.done[0].fields.filter(({ id }) => id in typed && id !== 'parts').map(({ value }) => value)).toEqual([
    'Oil leak',
    '120.00',
    '06:30:00',
    'critical',
  ]);

  // An earlier step's severity sends it to the customer, and its pressure from there back to the repair.
  await repair.process('Done', { work: 'Seal replaced' });
  const sign = await open(created.id);
  expect(sign.step?.name).toBe('Customer sign-off');
  await sign.process('Signed', {});
  // Back at the repair, only the report still counts as done: neither the first repair nor the
  // sign-off is among the finished steps.
  const again = await open(created.id);
  expect([again.done.map(({ name }) => name), again.step?.name]).toEqual([['Report'], '现场处理']);
  await again.process('Nothing to repair', { work: 'Tight by now' });
  expect((await open(created.id)).ticket.state).toBe('Finshed');
  // The ticket added one to the 30 and, being finished, is gone from the list again.
  expect(await mine('Unprocessed')).toHaveLength(30);
});

test('a step handed over is gone, and so is one that somebody else was quicker with', async () => {
  const [first, ...others] = await mine('Unprocessed');
  // The step's id is looked up afresh, since a handover is addressed to the waiting step and not
  // just to the ticket.
  const handOver = async (id: string, to: ChosenHandler) =>
    firstValueFrom(clients.get(StepServiceProxy).handover(id, (await open(id)).step!.id, [to]));
  await handOver(first.id, { userId: '2', userName: 'Mara Holt', organizationId: 'hamburg' });
  // The newest entry of the log is the last one, and the names in it are a list as JSON text.
  expect((await firstValueFrom(clients.get(TicketServiceProxy).logs(first.id)))!.at(-1)).toMatchObject({
    actionName: '转交',
    assignTo: '["Mara Holt"]',
  });
  const snatched = others.find(({ code }) => code === 'GD202600028')!;
  // The ticket still opens and shows a waiting step; it is the handover itself that the service
  // refuses, with its own code.
  await expect(handOver(snatched.id, myself)).rejects.toMatchObject({ error: { code: 'T001' } });
  // 30 at first, less the one handed over and the one that somebody else took.
  expect(await mine('Unprocessed')).toHaveLength(28);
});

test('an attachment is there under both its addresses, whatever it is called', async () => {
  // The address functions get nothing but a name, so the server has to be set before they are
  // called.
  AppConsts.remoteWorkServiceUrl = platform.ticketUrl;
  const headers = { Authorization: `Bearer ${token}` };
  const body = new FormData();
  // The name mixes a space and characters that mean something in an address, such as %, &, # and
  // +, with Chinese ones.
  body.append('file', new File(['twelve bytes'], '50% & #1+2 读数.txt', { type: 'text/plain' }));
  body.append('extraData', '{"formFieldId":"papers"}');
  // No content type is given, because `fetch` has to write it itself with the boundary of the form
  // data.
  const { name, originalName } = await (await fetch(`${platform.ticketUrl}/api/app/ticket/file`, { method: 'POST', headers, body })).json();
  expect(originalName).toBe('50% & #1+2 读数.txt');
  expect(await (await fetch(pictureAddress(name))).text()).toBe('twelve bytes');
  expect(await (await fetch(fileAddress(name), { headers })).text()).toBe('twelve bytes');
  // The picture's address answers without a token, but the file's demands one.
  expect((await fetch(fileAddress(name))).status).toBe(401);
});
