/** What the native side of the app puts into the page before anything else runs. */
interface NativeBridge {
  isNativePlatform?(): boolean;
  getPlatform?(): string;
}

const bridge = () => (globalThis as { Capacitor?: NativeBridge }).Capacitor;

/** Whether the phone's facilities can be reached. In a browser they are missing, which must never hurt. */
export function onPhone(): boolean {
  return bridge()?.isNativePlatform?.() === true;
}

export function onAndroid(): boolean {
  return onPhone() && bridge()?.getPlatform?.() === 'android';
}
