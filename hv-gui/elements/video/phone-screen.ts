import { Capacitor } from '@capacitor/core';
import { ScreenOrientation } from '@capacitor/screen-orientation';
import { StatusBar } from '@capacitor/status-bar';

/** What a video in full screen asks of the phone. In a browser there is no status bar. */
export const phoneScreen = {
  async hideStatusBar(): Promise<void> {
    if (Capacitor.isPluginAvailable('StatusBar')) await StatusBar.hide();
  },

  /** On its side a phone shows no status bar. */
  async showStatusBar(): Promise<void> {
    const { type } = await ScreenOrientation.orientation();
    if (type.includes('portrait') && Capacitor.isPluginAvailable('StatusBar')) await StatusBar.show();
  },

  /** Keeps the screen as it is held now. */
  async lockOrientation(): Promise<void> {
    const { type } = await ScreenOrientation.orientation();
    await ScreenOrientation.lock({ orientation: type });
  },
};
