/*
 * Checks that what a form sends survives the trip to the service and back, whatever the zone of
 * the device. `savedValues` turns entered times into UTC, `processedSteps` turns them back, and
 * the ticket code follows the local clock. Luxon's default zone and the faked clock are set within
 * each test, before the code that reads them runs.
 */
import { Settings } from 'luxon';
import { afterEach, expect, test, vi } from 'vitest';
import type { TicketStepDto } from '../../../core/service-proxies/ticket/ticket.records';
import { processedSteps } from './processed-steps';
import { genernateTicketCode, savedValues } from './saved-form';
import type { FieldKind } from './step-tables';

// Zone and clock are global, so they are put back even after a failed test, or the next one would
// inherit them.
afterEach(() => {
  Settings.defaultZone = 'system';
  vi.useRealTimers();
});

// At +8 hours 07:00:00 becomes 23:00:00 of the day before, of which only the time is kept. A
// SingleLine of the same look stays untouched.
test.each<[FieldKind, unknown, unknown]>([
  ['Time', '07:00:00', '23:00:00'],
  ['DateTime', '2024-01-05 08:30:00', '2024-01-05 00:30:00'],
  ['Date', '2024-01-05', '2024-01-05'],
  ['SingleLine', '08:30:00', '08:30:00'],
  ['Multiline', '2024-01-05 08:30:00', '2024-01-05 08:30:00'],
  ['CheckBox', ['a', 'b'], '["a","b"]'],
  ['Time', '', ''],
  ['Radio', null, null],
])('eight hours ahead of UTC a %s of %j is stored as %j', (type, value, stored) => {
  Settings.defaultZone = 'Asia/Shanghai';
  expect(savedValues([{ id: 'f', type }], { f: value })).toEqual({ f: stored });
});

test.each(['Europe/Berlin', 'America/New_York', 'Asia/Shanghai', 'Pacific/Apia', 'UTC'])(
  'times come back as entered in %s, in summer as in winter',
  zone => {
    Settings.defaultZone = zone;
    const entered: [FieldKind, string][] = [
      ['Time', '00:10:00'],
      ['Time', '23:50:00'],
      ['DateTime', '2026-01-05 08:30:00'],
      ['DateTime', '2026-07-05 23:30:00'],
      ['Date', '2026-07-05'],
    ];
    // A bare time has no date to tell its offset, and Berlin is one hour ahead of UTC in January
    // but two in July.
    for (const now of ['2026-01-10T12:00:00Z', '2026-07-10T12:00:00Z']) {
      vi.useFakeTimers({ now: Date.parse(now) });
      const fields = entered.map(([type], index) => ({ id: String(index), type }));
      const stored = savedValues(fields, Object.fromEntries(entered.map(([, text], index) => [index, text])));
      const formFields = JSON.stringify(fields.map(field => ({ ...field, value: stored[field.id] })));
      const [step] = processedSteps({ steps: [{ state: 'Processed', formFields } as TicketStepDto] });
      expect(step.fields.map(({ text }) => text)).toEqual(entered.map(([, text]) => text));
    }
  },
);

test('a ticket’s code holds the time down to whole hundredths of a second', () => {
  // 01:30:07.456 UTC is 09:30:07 in Shanghai, and 456 milliseconds are cut to 45 hundredths.
  vi.useFakeTimers({ now: Date.UTC(2024, 2, 15, 1, 30, 7, 456) });
  Settings.defaultZone = 'Asia/Shanghai';
  expect(genernateTicketCode()).toBe('GD2024031509300745');
});
