import { onPhone } from '../phone/phone';

/** Shows the app in place of the splash screen, which stays a moment longer to cover the first page being built. */
export async function showAppView(): Promise<void> {
  if (!onPhone()) return;
  const [{ StatusBar, Style }, { SplashScreen }] = await Promise.all([import('@capacitor/status-bar'), import('@capacitor/splash-screen')]);
  setTimeout(() => void SplashScreen.hide(), 2000);
  await StatusBar.show();
  await StatusBar.setOverlaysWebView({ overlay: false });
  await StatusBar.setStyle({ style: Style.Light });
}
