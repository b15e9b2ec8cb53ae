import type { AppInfo } from '@capacitor/app';
import { onPhone } from './phone';

/** The installed app's version and build number; nothing in a browser. */
export async function appInfo(): Promise<AppInfo | undefined> {
  if (!onPhone()) return undefined;
  const { App } = await import('@capacitor/app');
  return App.getInfo();
}
