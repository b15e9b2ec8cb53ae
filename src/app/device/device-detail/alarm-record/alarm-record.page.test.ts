// @vitest-environment jsdom
import { readFileSync } from 'node:fs';
import { Input, NO_ERRORS_SCHEMA, provideZonelessChangeDetection } from '@angular/core';
import { afterEach, expect, test } from 'vitest';
import { UserConfiguration } from '../../../../abp/user-configuration/user-configuration';
import { TestBed } from '../../../../testing/test-bed';
import { LocalizationService } from '../../../core/localization/localization.service';
import { AlarmRecordsPage } from './alarm-record.page';

// Each row configures the module with another permission, which needs the former row's module
// gone.
afterEach(() => void TestBed.resetTestingModule());
// The app's own compiler finds them by itself.
for (const name of ['virtualDeviceId', 'virtualDeviceState', 'loaded'])
  Input({ isSignal: true } as Input)(AlarmRecordsPage.prototype, name);

// After the permission come the elements shown after each of the three steps. Without the
// permission there is no button to click, so the third list equals the second.
test.each([
  [true, ['footer'], ['current-alarm', 'footer'], ['history-alarm', 'footer']],
  [false, [], ['current-alarm'], ['current-alarm']],
])('who may see old alarms (%s) can switch to them', async (isGranted, ...expected) => {
  // `isGranted` gives the row's answer for whatever permission is asked about, and texts come back
  // as their keys.
  TestBed.configureTestingModule({
    providers: [
      provideZonelessChangeDetection(),
      { provide: LocalizationService, useValue: { getString: (key: string) => key } },
      { provide: UserConfiguration, useValue: { isGranted: () => isGranted } },
    ],
  }).overrideComponent(AlarmRecordsPage, {
    set: {
      template: readFileSync(`${import.meta.dirname}/alarm-record.page.html`, 'utf8'),
      templateUrl: undefined,
      styleUrl: undefined,
      // The lists themselves have tests of their own.
      imports: [],
      schemas: [NO_ERRORS_SCHEMA],
    },
  });
  // The required `virtualDeviceId` is still unset here. The first step has to set it before
  // anything waits for rendering, as reading it unset throws.
  const page = TestBed.createComponent(AlarmRecordsPage);
  const steps = [
    () => page.componentRef.setInput('virtualDeviceId', 7),
    () => page.componentRef.setInput('loaded', true),
    () => page.nativeElement.querySelector('button:last-of-type')?.click(),
  ];
  const shown: string[][] = [];
  for (const step of steps) {
    step();
    await page.whenStable();
    // With no imports and a lenient schema, the child pages stay bare elements, so their tag names
    // tell which of them the template chose.
    shown.push([...page.nativeElement.children].map(({ localName }: Element) => localName));
  }
  expect(shown).toEqual(expected);
});
