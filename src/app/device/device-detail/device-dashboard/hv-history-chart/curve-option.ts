import { type ChartOption, linePoints, timeMarkText } from '@marlune/hv-gui';
import { DateTime } from 'luxon';
import { chartValue } from '../../../shared/chart-value';
import { Curve } from './history-curves';

const grey = { color: '#8b98b8', fontSize: 10 };
const dashed = { lineStyle: { type: 'dashed', color: '#d5dbe8' } } as const;

/** Names on the legend are cut so that ten of them fit; the tooltip tells them whole. */
const shortName = (name: string) => (name.length > 3 ? `${name.slice(0, 3)}...` : name);

/** The curves over time, of which the first fifth is shown until the user moves or zooms them. */
export function curveOption(curves: Curve[], colours: string[]): ChartOption {
  return {
    color: colours,
    grid: { left: '3%', right: '4%', top: 10, bottom: 40, outerBoundsMode: 'same', outerBoundsContain: 'axisLabel' },
    xAxis: {
      type: 'time',
      axisLine: { ...dashed, onZero: false },
      axisTick: { show: false },
      axisLabel: { ...grey, hideOverlap: true, formatter: (time: number) => timeMarkText(time, 'HH:mm\nMM-dd') },
    },
    yAxis: {
      type: 'value',
      scale: true,
      splitLine: dashed,
      axisLine: { show: true, ...dashed },
      axisTick: { show: false },
      axisLabel: grey,
    },
    time: { format: 'yyyy-MM-dd HH:mm:ss' },
    // A finger that goes up or down scrolls the page.
    dataZoom: [{ type: 'inside', start: 0, end: 20, preventDefaultMouseMove: false }],
    legend: { left: 0, right: 0, bottom: 0, itemWidth: 8, itemHeight: 2, itemGap: 2, icon: 'rect', textStyle: grey, formatter: shortName },
    series: curves.map(({ name, points }) => {
      const data = linePoints(points.map(({ timeStamp, value }) => [millisOf(timeStamp), chartValue(value)]));
      const hasDots = data.some(point => 'value' in point);
      return {
        type: 'line',
        name,
        // Looking for dots among thousands of points takes time.
        ...(hasDots ? { symbol: 'none', showAllSymbol: true } : { showSymbol: false }),
        areaStyle: { opacity: 0.15 },
        data,
      };
    }),
  };
}

/** Milliseconds of a time as servers write it. Made without the library of dates: a chart has thousands. */
function millisOf(text: string): number {
  return /Z$|[+-]\d\d:\d\d$/.test(text) ? Date.parse(text) : DateTime.fromISO(text).toMillis();
}
