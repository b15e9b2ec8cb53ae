// What the browser tests open, as it ships: a development server answers too slowly for many new phones at once.
import { build, buildApp, serveFolder } from '../scripts/built';
import { startSandbox } from '../sandbox/server/sandbox';
import { settings } from '../sandbox/settings';

if (process.argv[2] === 'screens') {
  await serveFolder(build('screens', {}, 'production'), settings.screensPort);
} else {
  await startSandbox(settings);
  await serveFolder(buildApp(settings), settings.appPort);
}
