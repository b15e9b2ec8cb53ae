/*
 * Puts a pretended native side into the page, so that the app's Capacitor plugins find an Android
 * phone in a plain browser. Calls from the app are recorded and answered from a table by facility
 * and operation; listeners that the app registers are kept so that a test can send them events.
 * The record lives in the page's window, from which tell and calls reach it, so the phone has to
 * be set up before the app is opened.
 */
import type { Page } from '@playwright/test';

/** What the phone answers to the app, by facility and operation; null: nothing yet, such as when it asks the user first. */
const answers: Record<string, Record<string, unknown>> = {
  AppLauncher: { canOpenUrl: { value: true }, openUrl: { completed: true } },
  Browser: { open: {} },
  CapacitorHttp: { get: { data: '<update><version>8</version><url>https://store.example/8.apk</url></update>' } },
  App: { getInfo: { name: 'Halvane', id: 'marlune.halvane.assistant', version: '2.8.5', build: '7' }, exitApp: {} },
  Device: { getInfo: { platform: 'android', manufacturer: 'Acme', osVersion: '16' } },
  FileViewer: { openDocumentFromLocalPath: {} },
  Filesystem: { writeFile: { uri: 'file:///copy' }, deleteFile: {}, rmdir: {} },
  Geolocation: { checkPermissions: { location: 'prompt', coarseLocation: 'prompt' }, getCurrentPosition: null },
  JPush: {
    checkPermissions: { permission: 'prompt' },
    requestPermissions: null,
    startJPush: {},
    setAlias: {},
    deleteAlias: {},
    setBadgeNumber: {},
  },
  NativeSettings: { open: { status: true } },
  Network: { getStatus: { connected: true, connectionType: 'wifi' } },
  ScreenOrientation: { orientation: { type: 'landscape-primary' }, lock: {} },
  SplashScreen: { hide: {} },
  StatusBar: { show: {}, hide: {}, setOverlaysWebView: {}, setStyle: {} },
};

interface Call {
  facility: string;
  operation: string;
  options?: unknown;
}

/**
 * What the script below leaves on the page's window. The methods that run in the page cast to
 * this, as its own type doesn't know it.
 */
interface PhoneWindow {
  phone: { calls: Call[]; listeners: { facility: string; eventName: string; tell: (data: unknown) => void }[] };
}

/** An Android phone around the page: it stands where the native side of the app does and records what it is asked. */
export class Phone {
  /**
   * Private, as a Phone without the script in its page would have nothing to ask: around installs
   * that first.
   */
  private constructor(private readonly page: Page) {}

  /** One that answers as most do, but for what is `different`. */
  static async around(page: Page, different: typeof answers = {}): Promise<Phone> {
    // Runs ahead of the page's own scripts at each load. The function is sent to the browser as
    // text and can't see this module, so the answers travel as an argument and must be plain data.
    // A facility given in `different` replaces the whole standard one, operations included.
    await page.addInitScript(
      facilities => {
        // What the phone has heard outlasts the app's reloads.
        const phone: PhoneWindow['phone'] = { calls: JSON.parse(sessionStorage.getItem('phone') ?? '[]'), listeners: [] };
        // The headers tell Capacitor which methods exist natively. They are built from the
        // answers, so an operation has to stand in that table, even with null, to be offered to
        // the app.
        const method = (name: string) => ({ name, rtype: 'promise' });
        Object.assign(window, {
          phone,
          androidBridge: {},
          Capacitor: {
            isNativePlatform: () => true,
            getPlatform: () => 'android',
            PluginHeaders: Object.entries(facilities).map(([name, operations]) => ({
              name,
              methods: [{ name: 'addListener' }, { name: 'removeListener' }, ...Object.keys(operations).map(method)],
            })),
            nativePromise: async (facility: string, operation: string, options?: unknown) => {
              phone.calls.push({ facility, operation, options });
              // Saved with each call, so that a reload straight after it loses nothing. The
              // listeners are not saved, as the app registers them again when it loads.
              sessionStorage.setItem('phone', JSON.stringify(phone.calls));
              // Both null and a missing operation give a promise that stays open, like a question
              // the user has not answered. An empty object is an answer and comes back at once.
              return facilities[facility][operation] ?? new Promise(() => undefined);
            },
            nativeCallback: (facility: string, _: string, { eventName }: { eventName: string }, tell: (data: unknown) => void) => {
              phone.listeners.push({ facility, eventName, tell });
              // Serves as the callback's id: the first listener gets '1', the second '2'.
              return String(phone.listeners.length);
            },
          },
        });
      },
      { ...answers, ...different },
    );
    return new Phone(page);
  }

  /** Tells the app of something, as soon as it listens. */
  async tell(facility: string, eventName: string, data: unknown = {}): Promise<void> {
    // Tried again until a listener is there. The first round that finds one tells it and returns
    // true, which ends the waiting, so the event goes out once.
    await this.page.waitForFunction(
      event => {
        const heard = (window as unknown as PhoneWindow).phone.listeners.filter(
          listener => listener.facility === event.facility && listener.eventName === event.eventName,
        );
        for (const listener of heard) listener.tell(event.data);
        return heard.length > 0;
      },
      { facility, eventName, data },
    );
  }

  /**
   * In the order in which the app made them, including those before a reload. Tests rely on this
   * when they look for the last call.
   */
  async calls(facility: string): Promise<Omit<Call, 'facility'>[]> {
    const calls = await this.page.evaluate(() => (window as unknown as PhoneWindow).phone.calls);
    return calls.filter(call => call.facility === facility).map(({ operation, options }) => ({ operation, options }));
  }
}
