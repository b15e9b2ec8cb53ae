export { isAlone } from './is-alone';
export type { Chart, ChartOption } from './chart';
export type { CurvePoint } from './reading';
export { timeMarkText } from './time-marks';

/** Brings the chart library, which only pages with a chart need. */
export const loadChart = () => import('./chart');
