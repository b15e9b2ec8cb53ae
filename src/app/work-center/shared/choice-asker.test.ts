/*
 * Checks which waiting form hears a choice. Each opened form gets an injector and a page of its
 * own below one shared app, so the forms meet only through that app's event bus and the subject
 * that all askers share.
 */
import { ElementRef, Injector, runInInjectionContext } from '@angular/core';
import { expect, test } from 'vitest';
import { EventBus } from '../../../abp/event-bus/event-bus';
import { rootInjector } from '../../../testing/root-injector';
import { choiceAsker } from './choice-asker';

const app = rootInjector();
const choose = (choice: string) => app.get(EventBus).trigger('device chosen', choice);

function openForm() {
  const page = new EventTarget();
  const element = new ElementRef({ closest: () => page });
  const form = Injector.create({ providers: [{ provide: ElementRef, useValue: element }], parent: app });
  const ask = runInInjectionContext(form, choiceAsker);
  const heard: string[] = [];
  return {
    heard,
    ask: (event = 'device chosen') => ask<string>(event, choice => heard.push(choice)),
    comeBack: () => page.dispatchEvent(new Event('ionViewDidEnter')),
    leave: () => form.destroy(),
  };
}

test('a choice is for the form that asked last, once', () => {
  const [below, above, other] = [openForm(), openForm(), openForm()];
  below.ask();
  above.ask();
  // Asking again ends this form's first wait, so 'Boiler 1' is heard once and not twice. That
  // choice uses up the second wait, and 'Boiler 2' finds nobody.
  above.ask();
  other.ask('alarm chosen');
  choose('Boiler 1');
  choose('Boiler 2');
  expect([below.heard, above.heard, other.heard]).toEqual([[], ['Boiler 1'], []]);
});

test.each(['comeBack', 'leave'] as const)('nobody waits for a choice after %s', end => {
  const form = openForm();
  form.ask();
  form[end]();
  choose('Boiler 1');
  expect(form.heard).toEqual([]);
});
