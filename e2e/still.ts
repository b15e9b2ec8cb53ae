import type { Page } from '@playwright/test';

/**
 * Halts all animations meanwhile. One of them ends the time that keeps a second tap off what the first has changed; a slow machine sends it
 * later than that.
 */
export async function whileStill(page: Page, act: () => Promise<unknown>): Promise<void> {
  const session = await page.context().newCDPSession(page);
  await session.send('Animation.setPlaybackRate', { playbackRate: 0 });
  await act();
  await session.send('Animation.setPlaybackRate', { playbackRate: 1 });
}
