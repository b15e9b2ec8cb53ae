/*
 * Runs ticketMaker against a sandbox server and checks how an order ends when answers are cut off,
 * refused or doubtful. Each row sets up faults for the order and for the lists that are asked
 * after it, and the result is reduced to made, open or refused. One server and one token serve all
 * rows, while the sandbox is reset before each.
 */
import { runInInjectionContext } from '@angular/core';
import { lastValueFrom } from 'rxjs';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { startSandbox } from '../../../../../sandbox/server/sandbox';
import { signIn } from '../../../../../sandbox/server/testing';
import { StorageKeys } from '../../../../abp/storage/storage-keys';
import { platformClients } from '../../../../testing/platform-clients';
import { isOpen } from '../../../share/calls/orders';
import { ticketMaker } from './ticket-maker';

let platform: Awaited<ReturnType<typeof startSandbox>>;
let token: string;

beforeAll(async () => {
  platform = await startSandbox({ devices: 10 });
  token = (await signIn(platform.platformUrl, 'demo')).accessToken;
});
beforeEach(() => {
  localStorage.setItem(StorageKeys.authToken, token);
  platform.sandbox.reset();
});
afterAll(() => platform.stop());

/**
 * Both of the first two cut the answer off, but the rows expect the ticket to exist after silent
 * and not after lost.
 */
const [lost, silent, refused] = [{ cut: true, status: 500 }, { cut: true }, { status: 400, message: 'Out of paper' }];
/**
 * The first id is also that of the user who makes the earlier ticket below, so it puts the next
 * step back in his own hands.
 */
const [mine, others, nobodys] = ['1', '105', 'end'];

test.each([
  // what becomes of the order, of the question after it, whether an earlier try has made it, whose turn it is next
  ['is made though its answer is lost', silent, {}, false, others, 'made'],
  ['is made for its user himself', silent, {}, false, mine, 'made'],
  ['is made and has ended at once', silent, {}, false, nobodys, 'made'],
  ['gets lost', lost, {}, false, others, 'open'],
  ['is refused', refused, {}, false, others, 'refused'],
  ['has been made by an earlier try', {}, {}, true, others, 'made'],
  ['may have been made by an earlier try, but nobody can say', {}, { status: 500 }, true, others, 'open'],
])('a ticket that %s', async (_, answer, list, isThere, next, outcome) => {
  const { faults, world } = platform.sandbox;
  const [template] = world.tickets.templates;
  const form = { ...world.tickets.filledIn({ template, steps: [] }, {}), code: 'GD1' };
  if (next === nobodys) Object.assign(form, { templateStepActionId: 'end-4', templateNextStepId: 'end' });
  else form.nextStepHandlers = [{ userId: next, userName: '', organizationId: '' }];
  // The same form, and so the same code GD1, is what lets the maker recognise this ticket as its
  // own.
  if (isThere) world.tickets.create(form, { id: '1', name: 'Wei Lin' });
  faults.add({ path: 'app/ticket', ...answer });
  // Twice, because the maker asks for two lists, processed and unprocessed, and the fault has to
  // meet both.
  faults.add({ path: 'my/tickets', times: 2, ...list });
  const make = runInInjectionContext(platformClients(platform), ticketMaker);
  const order = lastValueFrom(make(form, isThere)).then(
    () => 'made',
    failure => (isOpen(failure) ? 'open' : 'refused'),
  );
  expect(await order).toBe(outcome);
});
