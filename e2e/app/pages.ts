import { expect, type FileChooser, type Locator, type Page } from '@playwright/test';
import { discPicture } from '../../sandbox/data/picture';
import { whileStill } from '../still';

export const photo = { name: 'IMG_1.JPG', mimeType: 'image/jpeg', buffer: Buffer.from(discPicture(200, 80, 60), 'base64') };

/** The page in sight: others live on below it. */
export const shown = (page: Page) => page.locator('.ion-page:not(.ion-page-hidden)').last();

/** One of the main tabs. */
export const tab = (page: Page, name: string) => page.locator('ion-tab-button', { hasText: name });

/** Goes to a page as a link to it does. */
export const open = (page: Page, path: string) => page.evaluate(hash => void (location.hash = hash), path);

/** A narrow phone, whose letters can be enlarged: a browser for the desk doesn't do that. */
export const narrowPhone = { viewport: { width: 360, height: 640 }, isMobile: true, hasTouch: true };

/** Has the phone draw all letters larger than the app says, as Android does. To be called before the app is opened. */
export const enlargeLetters = (page: Page) =>
  page.addInitScript(() =>
    addEventListener('DOMContentLoaded', () =>
      document.head.append(new Range().createContextualFragment('<style>* { -webkit-text-size-adjust: 130% !important }</style>')),
    ),
  );

/** Presses a button of whatever lies on top. */
export const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click();

/** Presses a button twice in a row, whatever the first press has put there. */
export async function pressTwice(button: Locator): Promise<void> {
  await button.click({ trial: true });
  await whileStill(button.page(), () => button.dblclick());
}

/**
 * Has what goes by itself stay until the app takes it away: a slow machine may need longer to see it than it lasts. To be called before
 * the app is opened.
 */
export const keepOnScreen = (page: Page, kind: 'Toast' | 'Loading') =>
  page.addInitScript(event => addEventListener(event, ({ target }) => Object.assign(target!, { duration: 0 })), `ion${kind}WillPresent`);

/** From now on time passes on the page only as the test says. Its clock has to be installed before the app is opened. */
export async function stopTime(page: Page): Promise<void> {
  // It can't go back, and a busy page is late to hear of it.
  await expect(async () => page.clock.pauseAt((await page.evaluate(() => Date.now())) + 1000)).toPass();
}

/** Lets the time that has been stopped pass in small steps until something shows: what follows soon after it still lies ahead then. */
export const passUntilShown = ({ clock }: Page, target: Locator) =>
  expect.poll(() => clock.runFor(10).then(() => target.isVisible()), { intervals: [10] }).toBe(true);

/** Opens the phone's albums for a form that takes pictures. */
export async function openAlbum(page: Page): Promise<FileChooser> {
  await page.getByRole('button', { name: 'Upload Images' }).first().click();
  const chooser = page.waitForEvent('filechooser');
  await press(page, 'Choose from albums');
  return chooser;
}

/** Adds a photo, or a video, out of the phone's albums to a form. */
export async function addPhoto(page: Page, file = photo): Promise<void> {
  await (await openAlbum(page)).setFiles(file);
}
