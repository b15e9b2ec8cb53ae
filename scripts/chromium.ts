// Finds the browser for tests and measurements, and installs the system's package where that is allowed.
import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';

// The first draws pages only: the others also draw a window around each that nobody sees.
const names = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];

/**
 * For tests. A whole Chromium loads two pages of its own for the address bar of every tab, which cost as much as the app's start. The rest
 * is what Playwright turns off, whose list this one replaces.
 */
export const chromiumSwitches = [
  `--disable-features=${[
    'WebUIOmniboxPopup',
    'WebUIOmniboxAimPopup',
    'AimEnabled',
    'AvoidCorsURLLoaderRestartOnRedirect',
    'AvoidUnnecessaryBeforeUnloadCheckSync',
    'DestroyProfileOnBrowserClose',
    'HttpsFirstBalancedModeAutoEnable',
    'HttpsUpgrades',
    'LensOverlay',
    'MediaRouter',
    'NetworkTimeServiceQuerying',
    'OptimizationHints',
    'PaintHolding',
    'PreconnectToSearch',
    'SuppressFullscreenFromUnfocusedView',
    'ThirdPartyStoragePartitioning',
  ].join()}`,
];

function find() {
  const places = (process.env.PATH ?? '').split(delimiter).flatMap(folder => names.map(name => join(folder, name)));
  return [process.env.CHROMIUM_PATH, ...places].find(path => path && existsSync(path));
}

export function chromiumPath(): string {
  if (!find() && process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    console.log('Installing Chromium for the browser tests.');
    // Chinese needs a font to be looked at, and to be measured as on a phone.
    for (const args of [['update'], ['install', '-y', 'chromium-headless-shell', 'fonts-noto-cjk']]) {
      spawnSync('apt-get', args, {
        stdio: ['ignore', 'ignore', 'inherit'],
        env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
        timeout: 5 * 60_000,
      });
    }
  }
  const path = find();
  if (!path) throw new Error('The browser tests need Chromium: install it, or name it in CHROMIUM_PATH.');
  return path;
}
