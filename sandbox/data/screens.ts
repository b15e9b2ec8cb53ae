import { readFile } from 'node:fs/promises';
import { join } from 'node:path';

/** A device's published screens: its views in order, the main one first. */
interface Configuration {
  name: string;
  views: string[];
}

/** By configuration id. The drawings are those that the screen engine is developed with. */
export const configurations: Record<number, Configuration> = {
  501: { name: 'Boiler', views: ['boiler', 'boiler-details'] },
  // The screens open one another by their places here.
  502: {
    name: 'Test bench',
    views: [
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
    ],
  },
};

/** How screens from before variables had names of their own call them. */
export const oldNames = [
  { variableName: 'pressure', ostrelGroupName: 'Boiler', ostrelVariableName: 'Pressure' },
  { variableName: 'level', ostrelGroupName: 'Boiler', ostrelVariableName: 'Level' },
  { variableName: 'mode', ostrelGroupName: 'Boiler', ostrelVariableName: 'Mode' },
  { variableName: 'pumpRun', ostrelGroupName: 'Boiler', ostrelVariableName: 'Pump' },
  { variableName: 'recipe', ostrelGroupName: 'Boiler', ostrelVariableName: 'Recipe' },
].map(name => ({ ...name, dataSourceCode: '1' }));

/** Views count from 1. One that doesn't exist is empty. */
export async function drawing(configureId: number, viewIndex: number): Promise<string> {
  const view = configurations[configureId]?.views[viewIndex - 1];
  return view ? readFile(join(import.meta.dirname, '../../hv-gui/screens', `${view}.svg`), 'utf8') : '';
}
