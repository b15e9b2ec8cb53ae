/// <reference types="capacitor-plugin-jpush" />
import type { CapacitorConfig } from '@capacitor/cli';

/** That of page headers and of the page that the app begins with. A bare logo in `phone/icon.svg` stands on it, too. */
const backgroundColor = '#F5F6F9';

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
    SplashScreen: { launchAutoHide: false, backgroundColor },
    // On the bar's own black the clock, which is dark, would not be seen.
    StatusBar: { backgroundColor },
  },
};

export default config;
