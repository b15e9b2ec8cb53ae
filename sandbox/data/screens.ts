import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { publish } from '../machines/publish';
import { models, screenOf } from './devices';
import type { Machine } from './life';

/** A device's published screens. */
interface Configuration {
  /** Its views in order. They open one another by their places here, which count from 1. */
  views: string[];
  mainView?: number;
  /** The format; the app shows all up to 33 in full. Pictures of screens before 1 come from the gallery. */
  version?: number;
  isMobileType?: boolean;
}

const bench = [
  'all-elements',
  'boiler-details',
  'boiler',
  'conditions',
  'movements',
  'operations',
  'old-versions',
  'phone',
  'scales',
  'history',
  '',
  'views',
  'panel',
];

/** A machine's own screen, and the pop-ups that it opens. */
const screensOf = (equipment: string, isChinese = false): Configuration => ({
  views: [`machines/${equipment}`, isChinese ? 'machines/details-zh' : 'machines/details'],
  isMobileType: true,
});
/** That of the line lies along the phone, which leaves no room for curves. */
const line: Configuration = { views: ['machines/line', 'machines/details', 'machines/line-curves'] };

/** By configuration id. */
export const configurations: Record<number, Configuration> = {
  502: { views: bench },
  504: { ...screensOf('boiler'), version: 34 },
  505: { views: bench, mainView: 7, version: 0 },
  ...Object.fromEntries(
    models.map(({ id, machine, equipment }) => [
      screenOf(id),
      equipment === 'line' ? line : screensOf(equipment, /\p{Script=Han}/u.test(machine)),
    ]),
  ),
};

/** How screens from before variables had names of their own call them. */
export const oldNames = [
  { variableName: 'pressure', ostrelGroupName: 'Boiler', ostrelVariableName: 'Pressure' },
  { variableName: 'level', ostrelGroupName: 'Boiler', ostrelVariableName: 'Level' },
  { variableName: 'mode', ostrelGroupName: 'Boiler', ostrelVariableName: 'Mode' },
  { variableName: 'pumpRun', ostrelGroupName: 'Boiler', ostrelVariableName: 'Pump' },
  { variableName: 'recipe', ostrelGroupName: 'Boiler', ostrelVariableName: 'Recipe' },
].map(name => ({ ...name, dataSourceCode: '1' }));

/** A view that doesn't exist is empty. Those of the plant's own machines show what the given one has. */
export async function drawing(view: string | undefined, machine: Machine): Promise<string> {
  if (!view) return '';
  const [folder, name] = view.split('/');
  return name ? publish(name, machine) : readFile(join(import.meta.dirname, '../../hv-gui/screens', `${folder}.svg`), 'utf8');
}
