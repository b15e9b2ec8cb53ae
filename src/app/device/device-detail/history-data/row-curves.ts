import { type ChartOption, linePoints, timeMarkText } from '@marlune/hv-gui';
import { DateTime } from 'luxon';
import { VirtualDeviceHistoryDataRowDto } from '../../../core/service-proxies/platform/virtual-device-history-data.service-proxy';
import { chartValue } from '../../shared/chart-value';

/** Points that can still be told apart. */
const mostSymbols = 50;

/** The rows as curves over time, one for each channel, with a strip below to choose the part shown. */
export function rowCurves(rows: readonly VirtualDeviceHistoryDataRowDto[], channelNames: readonly string[], color: string[]): ChartOption {
  const time = ({ time }: VirtualDeviceHistoryDataRowDto) => time?.toMillis() ?? 0;
  const isWithinDay = Math.abs(time(rows[rows.length - 1]) - time(rows[0])) < 24 * 3600 * 1000;
  // The library would tell times in the phone's zone, not in the app's.
  const handle = (value: unknown) => DateTime.fromMillis(Number(value)).toFormat('MM-dd\nHH:mm');
  return {
    color,
    legend: { type: 'scroll', top: 0 },
    time: { format: 'yyyy-MM-dd HH:mm:ss' },
    grid: { top: 32, right: 20, bottom: 44, left: 8, outerBoundsMode: 'same', outerBoundsContain: 'axisLabel' },
    xAxis: {
      type: 'time',
      axisLabel: { hideOverlap: true, formatter: (time: number) => timeMarkText(time, isWithinDay ? 'HH:mm:ss' : 'MM-dd HH:mm') },
    },
    yAxis: { type: 'value', scale: true },
    dataZoom: [
      // A finger that goes up or down scrolls the page.
      { type: 'inside', preventDefaultMouseMove: false },
      // Brushing would take a finger that rests on the strip for the choice of a part without any points.
      {
        type: 'slider',
        // Without a curve it has no times.
        show: channelNames.length > 0,
        brushSelect: false,
        left: 44,
        right: 44,
        bottom: 4,
        height: 24,
        textStyle: { fontSize: 10, color: 'currentcolor' },
        handleLabel: { show: true },
        labelFormatter: handle,
      },
    ],
    series: channelNames.map((name, index) => ({
      type: 'line',
      name,
      symbolSize: 5,
      showAllSymbol: true,
      symbol: rows.length <= mostSymbols ? 'circle' : 'none',
      data: linePoints(rows.map(row => [time(row), chartValue(row.values?.[index])])),
    })),
  };
}
