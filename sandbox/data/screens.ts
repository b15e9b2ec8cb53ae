import { readFile } from 'node:fs/promises';
import { join } from 'node:path';

/** A device's published screens: its views in order, the main one first. */
export interface Configuration {
  name: string;
  views: string[];
}

/** By configuration id. The drawings are those that the screen engine is developed with. */
export const configurations: Record<number, Configuration> = {
  501: { name: 'Boiler', views: ['boiler', 'boiler-details'] },
  502: { name: 'Test bench', views: ['all-elements', 'boiler-details', 'boiler'] },
};

/** Views count from 1. One that doesn't exist is empty. */
export async function drawing(configureId: number, viewIndex: number): Promise<string> {
  const view = configurations[configureId]?.views[viewIndex - 1];
  return view ? readFile(join(import.meta.dirname, '../../hv-gui/screens', `${view}.svg`), 'utf8') : '';
}
