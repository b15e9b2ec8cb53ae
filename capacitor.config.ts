/// <reference types="capacitor-plugin-jpush" />
import type { CapacitorConfig } from '@capacitor/cli';

/** Behind the splash screen's logo. A bare one in `phone/icon.svg` stands on it, too. */
const splashColor = '#F5F6F9';
/** That of page headers, which the phone's bar goes on with. Its clock is dark, and not to be seen on a dark one. */
const headerColor = '#F5F6F9';

/** It stands apart as the plugin's types don't know `debugMode`. Unless that is off, the plugin writes what it does to the phone's log. */
const JPush = {
  // The key under which the push service knows the app. Without one the app runs and gets no notifications.
  appKey: process.env['JPUSH_APP_KEY'] ?? '',
  channel: 'developer-default',
  debugMode: false,
};

const config: CapacitorConfig = {
  appId: 'marlune.halvane.assistant',
  appName: 'Halvane',
  webDir: 'dist/app',
  // Local domains speak http only, and so may the services that a tenant's configuration names. Android blocks http unless it is
  // allowed here, and would go on blocking it for a page that itself came by https.
  server: { androidScheme: 'http', cleartext: true },
  plugins: {
    JPush,
    SplashScreen: { launchAutoHide: false, backgroundColor: splashColor },
    StatusBar: { backgroundColor: headerColor },
  },
};

export default config;
