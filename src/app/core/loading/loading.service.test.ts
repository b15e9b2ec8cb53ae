/*
 * Checks that one overlay at most stays on screen, whatever the order in which overlays are asked
 * for, built and dismissed. `createLoading` is replaced by promises that stay open until `build`
 * is called, so a test can act while an overlay is still on its way. `shown` then tells by their
 * `cssClass` which ones are left.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { createLoading } from '../../share/overlays/overlays';
import { LoadingService } from './loading.service';

vi.mock('../../share/overlays/overlays');

/** What the toolkit has on screen. Building an overlay takes it as long as the test likes. */
const shown = new Set<string>();
const building: (() => void)[] = [];
/**
 * Taking the callbacks out of the list lets each finish only once, and its emptiness tells
 * `settled` that nothing is still being built.
 */
const build = () => building.splice(0).forEach(finish => finish());

function overlay(name: string) {
  return {
    present: async () => void shown.add(name),
    dismiss: async () => shown.delete(name),
    remove: () => undefined,
  } as unknown as HTMLIonLoadingElement;
}

let loading: LoadingService;

beforeEach(() => {
  shown.clear();
  vi.mocked(createLoading).mockImplementation(
    ({ cssClass }) => new Promise(resolve => building.push(() => resolve(overlay(String(cssClass))))),
  );
  loading = new LoadingService();
});

/**
 * The timeout lets the promise callbacks already queued, such as presenting and dismissing, run
 * before the test looks.
 */
const settled = () => vi.waitFor(() => expect(building).toHaveLength(0)).then(() => new Promise(resolve => setTimeout(resolve)));

test.each<[string, string[], () => void | Promise<void>]>([
  ['stays until it is dismissed', ['a'], () => (loading.showLoading({ cssClass: 'a' }), build())],
  [
    'is gone when its reason went before it was built',
    [],
    () => (loading.showLoading({ cssClass: 'a' }), loading.dismissLoading(), build()),
  ],
  [
    'takes the place of an older one',
    ['b'],
    async () => {
      loading.showLoading({ cssClass: 'a' });
      build();
      // The first overlay has to be on screen by now; otherwise this would be the same case as the
      // next one.
      await settled();
      loading.showLoading({ cssClass: 'b' });
      build();
    },
  ],
  [
    'takes the place of an older one that is still being built',
    ['b'],
    () => (loading.showLoading({ cssClass: 'a' }), loading.showLoading({ cssClass: 'b' }), build()),
  ],
])('an overlay %s', async (_, left, act) => {
  await act();
  await settled();
  expect([...shown]).toEqual(left);
  // Whatever the case has left must still be within the service's reach: an overlay that it had
  // lost track of would stay.
  loading.dismissLoading();
  await settled();
  expect([...shown]).toEqual([]);
});
