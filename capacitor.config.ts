/// <reference types="capacitor-plugin-jpush" />
import type { CapacitorConfig } from '@capacitor/cli';

const config: CapacitorConfig = {
  appId: 'marlune.halvane.assistant',
  appName: 'Halvane',
  webDir: 'dist/app',
  plugins: {
    // The key under which the push service knows the app. Without one the app runs and gets no notifications.
    JPush: { appKey: process.env['JPUSH_APP_KEY'] ?? '', channel: 'developer-default' },
    SplashScreen: { launchAutoHide: false },
  },
};

export default config;
