import { RemoteView } from '../public_api';
import { drawManyElements } from './many-elements';

interface DemoScreen {
  code: string;
  title: string;
  /** Fills the width instead of fitting into the page. */
  isForPhones?: boolean;
  /** For screens too large to keep as files. */
  draw?: () => string;
}

/** In the order of their view indexes, by which screens open one another. The first has the index 1. */
export const demoScreens: DemoScreen[] = [
  { code: 'all-elements', title: 'Every kind of element' },
  { code: 'boiler-details', title: 'Boiler: its pop-up' },
  { code: 'boiler', title: 'Boiler' },
  { code: 'conditions', title: 'Conditions and permissions' },
  { code: 'movements', title: 'Turning and moving' },
  { code: 'operations', title: 'Operations and passwords' },
  { code: 'old-versions', title: 'Old versions' },
  { code: 'phone', title: 'Made for phones', isForPhones: true },
  { code: 'scales', title: 'Scales and pipes' },
  { code: 'history', title: 'Curves and alarms' },
  { code: 'many-elements', title: '2,000 elements', draw: drawManyElements },
  { code: 'views', title: 'Opening and closing screens' },
  { code: 'panel', title: 'Opening and closing screens: a panel' },
];

/** Screens are asked for by index or by code. */
export async function readScreen(key: number | string): Promise<RemoteView> {
  const viewIndex = demoScreens.findIndex(({ code }, index) => key === code || key === index + 1) + 1;
  const screen = demoScreens[viewIndex - 1];
  if (!screen) return { viewIndex };
  return { viewIndex, content: screen.draw?.() ?? (await fetch(`${screen.code}.svg`).then(file => file.text())) };
}
