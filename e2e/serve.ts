// Serves what `build.ts` has built, the app beside a platform.
import { folderOf, serveFolder } from '../scripts/built';
import { startSandbox } from '../sandbox/server/sandbox';
import { settings } from '../sandbox/settings';

if (process.argv[2] === 'screens') {
  await serveFolder(folderOf('screens'), settings.screensPort);
} else {
  await startSandbox(settings);
  await serveFolder(folderOf('app'), settings.appPort);
}
