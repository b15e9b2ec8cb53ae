// Runs after each `cap add`, `cap update` and `cap sync`: the phone projects are generated, what makes them this app's stands here.
import { readFileSync } from 'node:fs';
import { changeAndroidProject } from './android.mjs';
import { changeIosProject } from './ios.mjs';

const change = { android: changeAndroidProject, ios: changeIosProject }[process.env.CAPACITOR_PLATFORM_NAME];
if (change) {
  const { version, config } = JSON.parse(readFileSync('package.json', 'utf8'));
  const { SplashScreen, JPush } = JSON.parse(process.env.CAPACITOR_CONFIG).plugins;
  if (!JPush.appKey) console.warn('JPUSH_APP_KEY is not set: this app will get no notifications.');
  await change({ version, build: config.build, background: SplashScreen.backgroundColor, hasPush: !!JPush.appKey });
}
