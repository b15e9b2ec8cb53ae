import { onPhone } from '../../../core/phone/phone';

// What a live screen asks of the phone around it. A browser has neither a status bar nor a way to be held.

export async function showStatusBar(isShown: boolean): Promise<void> {
  if (!onPhone()) return;
  const { StatusBar } = await import('@capacitor/status-bar');
  await (isShown ? StatusBar.show() : StatusBar.hide());
}

export async function turnPhone(orientation: 'landscape' | 'portrait'): Promise<void> {
  if (!onPhone()) return;
  const { ScreenOrientation } = await import('@capacitor/screen-orientation');
  await ScreenOrientation.lock({ orientation });
}

/** For whoever leaves a screen that may lie on its side. */
export async function turnUpright(): Promise<void> {
  if (!onPhone()) return;
  const { ScreenOrientation } = await import('@capacitor/screen-orientation');
  const { type } = await ScreenOrientation.orientation();
  if (!type.includes('landscape')) return;
  await turnPhone('portrait');
  await showStatusBar(true);
}

/** Tells each time the phone is turned whether it stands upright then. Gives what ends it. */
export function followTurns(tell: (isUpright: boolean) => void): () => void {
  if (!onPhone()) return () => undefined;
  const listening = import('@capacitor/screen-orientation').then(({ ScreenOrientation }) =>
    ScreenOrientation.addListener('screenOrientationChange', ({ type }) => tell(type.includes('portrait'))),
  );
  return () => void listening.then(listener => listener.remove());
}
