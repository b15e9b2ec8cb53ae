import { readFile } from 'node:fs/promises';
import { join } from 'node:path';

/** A device's published screens. */
interface Configuration {
  /** Its views in order. They open one another by their places here, which count from 1. */
  views: string[];
  mainView?: number;
  /** The format; the app shows all up to 33 in full. Pictures of screens before 1 come from the gallery. */
  version?: number;
  isMobileType?: boolean;
}

const boiler = ['steam-boiler', 'boiler-details'];
const machine = ['machine-overview', 'boiler-details'];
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

/** By configuration id. The drawings are those that the screen engine is developed with. */
export const configurations: Record<number, Configuration> = {
  501: { views: boiler, isMobileType: true },
  502: { views: bench },
  503: { views: bench, mainView: 8, isMobileType: true },
  504: { views: machine, isMobileType: true, version: 34 },
  505: { views: bench, mainView: 7, version: 0 },
  506: { views: machine, isMobileType: true },
};

/** How screens from before variables had names of their own call them. */
export const oldNames = [
  { variableName: 'pressure', ostrelGroupName: 'Boiler', ostrelVariableName: 'Pressure' },
  { variableName: 'level', ostrelGroupName: 'Boiler', ostrelVariableName: 'Level' },
  { variableName: 'mode', ostrelGroupName: 'Boiler', ostrelVariableName: 'Mode' },
  { variableName: 'pumpRun', ostrelGroupName: 'Boiler', ostrelVariableName: 'Pump' },
  { variableName: 'recipe', ostrelGroupName: 'Boiler', ostrelVariableName: 'Recipe' },
].map(name => ({ ...name, dataSourceCode: '1' }));

/** A view that doesn't exist is empty. */
export async function drawing(view?: string): Promise<string> {
  return view ? readFile(join(import.meta.dirname, '../../hv-gui/screens', `${view}.svg`), 'utf8') : '';
}
