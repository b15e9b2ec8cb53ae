/*
 * Runs the benchmarks named on the command line, or all if none is named, one after another in one
 * shared browser. Each returns figures, printed as a line with the bare value, ratio and verdict
 * where they apply.
 */
import { dashboard } from './dashboard';
import { device } from './device';
import { deviceList } from './device-list';
import { hub } from './hub';
import { map } from './map';
import { screens } from './screens';
import { startUp } from './start-up';
import { stepForm } from './step-form';
import { type Bench, launch } from './tools';

/** `npm run bench` runs all, `npm run bench start-up` only that one. */
const benches: Record<string, Bench> = {
  'start-up': startUp,
  hub,
  'device-list': deviceList,
  device,
  dashboard,
  'step-form': stepForm,
  map,
  screens,
};

const asked = process.argv.slice(2);
const browser = await launch();
for (const [name, bench] of Object.entries(benches)) {
  // A name that matches no key is silently passed over.
  if (asked.length && !asked.includes(name)) continue;
  console.log(`\n${name}`);
  for (const { what, ours, bare, unit, goal, most } of await bench(browser)) {
    const ratio = bare === undefined ? undefined : ours / bare;
    // goal limits the ratio to bare, most limits our own value: 132 ms against 100 ms is a ratio
    // of 1.32 and misses a goal of 1.3.
    const isMissed = (ratio && goal && ratio > goal) || (most && ours > most);
    const verdict = goal || most ? `, goal at most ${goal ?? `${most} ${unit}`}${isMissed ? ': MISSED' : ''}` : '';
    const compared = bare === undefined ? '' : `  bare ${bare.toFixed(1)} ${unit}  ratio ${ratio!.toFixed(2)}`;
    console.log(`  ${what.padEnd(44)} ${ours.toFixed(1)} ${unit}${compared}${verdict}`);
  }
}
await browser.close();
