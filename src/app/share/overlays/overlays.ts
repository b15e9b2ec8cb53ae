import type { ActionSheetOptions, AlertOptions, LoadingOptions, ToastOptions } from '@ionic/angular';

// No page needs these to appear, so each kind loads when the first one is shown.

/** Milliseconds that a text takes to read. A Chinese character says as much as three letters, and has as many bytes. */
function readingTime(text: string): number {
  return Math.min(Math.max(new TextEncoder().encode(text).length * 60, 2000), 10_000);
}

export async function createToast(options: ToastOptions & { message: string }): Promise<HTMLIonToastElement> {
  const { ToastController } = await import('@ionic/angular/toast-controller');
  // Below the words that stay.
  const positionAnchor = (options.position === 'top' && document.querySelector<HTMLElement>('lasting-words.shown')) || undefined;
  return new ToastController().create({ duration: readingTime(options.message), positionAnchor, ...options });
}

export async function createAlert(options: AlertOptions): Promise<HTMLIonAlertElement> {
  const { AlertController } = await import('@ionic/angular/alert-controller');
  return new AlertController().create(options);
}

export async function createActionSheet(options: ActionSheetOptions): Promise<HTMLIonActionSheetElement> {
  const { ActionSheetController } = await import('@ionic/angular/action-sheet-controller');
  return new ActionSheetController().create(options);
}

/** To be shown at once. It leaves the keyboard and the focus where they are: people type on while something loads. */
export async function createLoading(options: LoadingOptions): Promise<HTMLIonLoadingElement> {
  const { LoadingController } = await import('@ionic/angular/loading-controller');
  const overlay = await new LoadingController().create({ keyboardClose: false, ...options });
  overlay.classList.add('ion-disable-focus-trap');
  // Nor does it hide the page from screen readers: closing at the same moment as a dialog, it would never show it again.
  Object.assign(overlay, { focusTrap: false });
  // All the same the toolkit takes the focus away first; it is back before the next key.
  const focused = document.activeElement as HTMLElement | null;
  overlay.addEventListener('ionLoadingWillPresent', () => focused?.focus({ preventScroll: true }), { once: true });
  return overlay;
}
