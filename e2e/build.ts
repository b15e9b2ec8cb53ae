// Builds what the browser tests open, as it ships: a development server answers too slowly for many new phones at once.
import { build, buildApp } from '../scripts/built';
import { settings } from '../sandbox/settings';

if (process.argv[2] === 'screens') build('screens', {}, 'production');
else buildApp(settings);
