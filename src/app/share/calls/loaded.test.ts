// @vitest-environment jsdom
import { provideZonelessChangeDetection } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { BrowserTestingModule, platformBrowserTesting } from '@angular/platform-browser/testing';
import { Subject } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { LoadingService } from '../../core/loading/loading.service';
import { ToastService } from '../../core/message/toast.service';
import { loaded } from './loaded';

test('what is shown stays while it is asked for anew, however often that fails, and each failure is told', async () => {
  const told = vi.fn();
  TestBed.initTestEnvironment(BrowserTestingModule, platformBrowserTesting());
  TestBed.configureTestingModule({
    providers: [
      provideZonelessChangeDetection(),
      { provide: ToastService, useValue: { error: told } },
      { provide: LoadingService, useValue: {} },
    ],
  });
  let answer = new Subject<string>();
  const ask = () => (answer = new Subject());
  const thing = TestBed.runInInjectionContext(() => loaded(() => 1, ask));
  const settled = () => vi.waitFor(() => expect(thing.loading()).toBe(false));
  await vi.waitFor(() => expect(answer.observed).toBe(true));
  answer.next('known');
  answer.complete();
  await settled();
  for (const time of [1, 2]) {
    thing.reload();
    await vi.waitFor(() => expect(answer.observed).toBe(true));
    expect(thing.value()).toBe('known');
    answer.error({ message: 'lost' });
    await vi.waitFor(() => expect(told).toHaveBeenCalledTimes(time));
    expect(thing.value()).toBe('known');
  }
});
