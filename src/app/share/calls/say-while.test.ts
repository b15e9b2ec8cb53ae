// @vitest-environment jsdom
import { ElementRef, provideZonelessChangeDetection } from '@angular/core';
import { expect, test, vi } from 'vitest';
import { TestBed } from '../../../testing/test-bed';
import { LoadingService } from '../../core/loading/loading.service';
import { sayWhile } from './say-while';

// The indicator is due 300 ms after the call began. At 1000 ms it is up when the page leaves, so
// both calls are told. At 100 ms the leave comes first, and the timer that still fires during the
// second advance finds its subscription closed.
test.each([
  { stay: 1000, shown: ['up', 'gone'] },
  { stay: 100, shown: [] },
])('left after $stay ms, a page takes its loading indicator along', ({ stay, shown }) => {
  vi.useFakeTimers();
  const told: string[] = [];
  const showLoading = () => (told.push('up'), () => told.push('gone'));
  const page = document.body.appendChild(document.createElement('section'));
  const button = page.appendChild(document.createElement('button'));
  TestBed.configureTestingModule({
    providers: [
      provideZonelessChangeDetection(),
      { provide: LoadingService, useValue: { showLoading } },
      { provide: ElementRef, useValue: new ElementRef(button) },
    ],
  });
  TestBed.runInInjectionContext(() => sayWhile(() => true));
  // Runs the effect, which starts the timer; without it the clock would advance with nothing
  // waiting.
  TestBed.tick();
  vi.advanceTimersByTime(stay);
  // Such an event doesn't bubble, so the listener on the document gets it only by capturing.
  page.dispatchEvent(new Event('ionViewWillLeave'));
  vi.advanceTimersByTime(1000);
  expect(told).toEqual(shown);
  TestBed.resetTestingModule();
  vi.useRealTimers();
});
