import { RemoteView } from '../public_api';
import { drawManyElements } from './many-elements';

interface DemoScreen {
  /** By which screens open one another. */
  viewIndex: number;
  code: string;
  title: string;
  /** Fills the width instead of fitting into the page. */
  isForPhones?: boolean;
  /** For screens too large to keep as files. */
  draw?: () => string;
}

export const demoScreens: DemoScreen[] = [
  { viewIndex: 1, code: 'all-elements', title: 'Every kind of element' },
  { viewIndex: 2, code: 'boiler-details', title: 'Boiler: its pop-up' },
  { viewIndex: 3, code: 'boiler', title: 'Boiler' },
  { viewIndex: 4, code: 'conditions', title: 'Conditions and permissions' },
  { viewIndex: 5, code: 'movements', title: 'Turning and moving' },
  { viewIndex: 6, code: 'operations', title: 'Operations and passwords' },
  { viewIndex: 7, code: 'old-versions', title: 'Old versions' },
  { viewIndex: 8, code: 'phone', title: 'Made for phones', isForPhones: true },
  { viewIndex: 9, code: 'scales', title: 'Scales and pipes' },
  { viewIndex: 10, code: 'history', title: 'Curves and alarms' },
  { viewIndex: 11, code: 'many-elements', title: '2,000 elements', draw: drawManyElements },
  { viewIndex: 12, code: 'views', title: 'Opening and closing screens' },
  { viewIndex: 13, code: 'panel', title: 'Opening and closing screens: a panel' },
];

/** Screens are asked for by index or by code. */
export async function readScreen(key: number | string): Promise<RemoteView> {
  const screen = demoScreens.find(({ viewIndex, code }) => key === viewIndex || key === code);
  if (!screen) return { viewIndex: 0 };
  return { viewIndex: screen.viewIndex, content: screen.draw?.() ?? (await fetch(`${screen.code}.svg`).then(file => file.text())) };
}
