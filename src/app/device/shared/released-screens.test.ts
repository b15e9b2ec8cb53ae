/*
 * Checks when ReleasedScreens reuses an answer it asked for ahead, by counting requests. The fakes
 * answer synchronously, so nothing needs awaiting.
 */
import { of } from 'rxjs';
import { afterEach, expect, test, vi } from 'vitest';
import { VirtualDeviceConfigureViewServiceProxy } from '../../core/service-proxies/platform/virtual-device-configure-view.service-proxy';
import { VirtualDeviceConfigureServiceProxy } from '../../core/service-proxies/platform/virtual-device-configure.service-proxy';
import { rootInjector } from '../../../testing/root-injector';
import { ReleasedScreens } from './released-screens';

afterEach(() => void vi.useRealTimers());

test('an answer asked for ahead serves the page that it was asked for, once and while it is fresh', () => {
  vi.useFakeTimers();
  const getReleasedConfigureInfo = vi.fn((id: number) => of({ id }));
  const screens = rootInjector(
    ReleasedScreens,
    { provide: VirtualDeviceConfigureServiceProxy, useValue: { getReleasedConfigureInfo } },
    { provide: VirtualDeviceConfigureViewServiceProxy, useValue: { getReleasedConfigureMainView: () => of(null) } },
  ).get(ReleasedScreens);
  // Returns the requests made so far in total, not those of this call.
  const shown = (id: number) => {
    const taken = vi.fn();
    screens.get(id).subscribe(taken);
    expect(taken).toHaveBeenCalledWith({ info: { id }, mainView: null });
    return getReleasedConfigureInfo.mock.calls.length;
  };
  screens.askAhead(1);
  // Asking ahead makes request 1, which the first call uses up; the second makes request 2.
  expect([shown(1), shown(1)]).toEqual([1, 2]);
  screens.askAhead(1);
  // Request 3 was ahead for screen 1. Screen 2 needs its own, the fourth, and screen 1 then asks
  // again.
  expect([shown(2), shown(1)]).toEqual([4, 5]);
  screens.askAhead(1);
  vi.advanceTimersByTime(60_000);
  // Request 6 is too old after a minute, so a seventh follows.
  expect(shown(1)).toBe(7);
});
