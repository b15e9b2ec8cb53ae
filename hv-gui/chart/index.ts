export { linePoints } from './line-points';
export type { Chart, ChartOption } from './chart';
export { timeMarkText } from './time-marks';

/** Brings the chart library, which only pages with a chart need. */
export const loadChart = () => import('./chart');
