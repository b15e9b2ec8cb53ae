import { DateTime } from 'luxon';
import { linePoints, type ChartOption } from '../../chart';
import { HistoryDataValue } from '../../config/history-data';
import { AxisRangeType } from '../../model/element-model';
import { Numeral, toNumber } from '../shared/math';
import { TextFont } from '../shared/text-block';
import { getAxisTimes } from './axis-times';

export interface CurveChannel {
  name: string;
  /** Fills the area under the line. */
  projectEnabled?: boolean;
  connectorColor?: string;
  /** Marks where the line changes its level. */
  enablePoint?: boolean;
  pointColor?: string;
}

export interface AxisSetting {
  yAxisRangeType?: AxisRangeType;
  yAxisMin?: number | string;
  yAxisMax?: number | string;
  showAxisLabel?: boolean;
  axisLabelFont?: Pick<TextFont, 'fontSize'>;
  axisColor?: string;
  showTick?: boolean;
  xAxisTickColor?: string;
  yAxisTickColor?: string;
  /** The fill of the fields under the chart. */
  filterBackgroudColor?: string;
}

interface CurveOptions {
  channels: CurveChannel[];
  showAxis?: boolean;
  axisSetting: AxisSetting;
  kind: 'line' | 'group' | 'stack';
  periodKey?: number;
  width: number;
  height: number;
  /** Adds a small copy of the chart under it, in which the user picks the part to show. */
  hasOverview: boolean;
}

/** A row that has its place on the time axis. */
export type CurveRow = HistoryDataValue & { time: DateTime };

type Series = ChartOption['series'][number];

export const margins = { left: 40, right: 20 };

const legendHeight = 30;
const lowHeight = 100;
const stackSwitchWidth = 150;
const overviewHeight = 40;

/** The periods long enough to need the date on the axis. */
const datedPeriods = [3, 4, 5];

export function getCurveOption(rows: CurveRow[], options: CurveOptions): ChartOption {
  const { channels, kind, width, hasOverview } = options;
  const hasLegend = hasLegendRow(options);
  // By itself the chart makes all bars as narrow as its two nearest rows need them.
  const barsBeside = (rows.length || 1) * (kind === 'stack' ? 1 : channels.length);
  const barMinWidth = Math.max((0.6 * (width - 100)) / barsBeside, 1);
  return {
    legend: {
      show: hasLegend,
      type: 'scroll',
      top: 4,
      right: margins.right,
      // The left half of the row, or more in a narrow chart, belongs to the switch between grouped and stacked bars.
      left: kind === 'line' ? margins.left : Math.max(width / 2, stackSwitchWidth),
      textStyle: { width: width / 3, overflow: 'truncate' },
    },
    time: { format: 'MM/dd/yyyy HH:mm:ss', zone: 'system' },
    grid: {
      top: hasLegend ? legendHeight + 6 : 8,
      ...margins,
      outerBoundsMode: 'same',
      outerBoundsContain: 'axisLabel',
      // Without labels the axis is the lowest line, and would lie half outside.
      bottom: hasOverview ? overviewHeight + 10 : 1,
    },
    ...getAxes(options, getLabelTimes(rows, options)),
    ...(hasOverview && { dataZoom: [{ type: 'slider', height: overviewHeight, bottom: 0 }] }),
    series: channels.map((channel, index) => {
      const points = rows.map(({ time, values }): [number, number | null] => [time.toMillis(), readValue(values?.[index])]);
      const series = kind === 'line' ? getLine(channel, points) : getBars(points, kind === 'stack', barMinWidth);
      return { ...series, name: channel.name, color: channel.connectorColor };
    }),
  };
}

/** A low chart is left to its curves. Bars have their switch in that row. */
function hasLegendRow({ kind, height }: CurveOptions): boolean {
  return kind !== 'line' || height >= lowHeight;
}

function getAxes(options: CurveOptions, times?: number[]): Pick<ChartOption, 'xAxis' | 'yAxis'> {
  const { showAxis, axisSetting, periodKey, kind, height } = options;
  const { yAxisRangeType, yAxisMin, yAxisMax, showAxisLabel, axisLabelFont, axisColor, showTick } = axisSetting;
  const { xAxisTickColor, yAxisTickColor } = axisSetting;
  const axisLabel = { show: !!showAxisLabel && !!axisLabelFont, fontSize: parseFloat(String(axisLabelFont?.fontSize)) || undefined };
  const axisLine = { show: true, onZero: false, lineStyle: { color: axisColor } };
  const getTicks = (color = 'rgb(127, 147, 159)') => ({ show: showTick !== false, lineStyle: { width: 1, color } });
  const plotHeight = height - (hasLegendRow(options) ? legendHeight : 0) - 30;
  const labelHeight = 2 * (axisLabel.fontSize ?? 12);
  const isCustom = yAxisRangeType === AxisRangeType.Custom;
  return {
    xAxis: {
      type: 'time',
      show: !!showAxis,
      axisLine,
      splitLine: getTicks(xAxisTickColor),
      axisTick: { show: false, customValues: times },
      axisLabel: {
        ...axisLabel,
        hideOverlap: true,
        customValues: times,
        showMinLabel: true,
        showMaxLabel: true,
        alignMinLabel: 'left',
        alignMaxLabel: 'right',
        formatter: (time: number) => formatTime(time, periodKey, !!axisLabel.fontSize && height > 5 * axisLabel.fontSize),
      },
    },
    yAxis: {
      type: 'value',
      show: !!showAxis,
      axisLine,
      splitLine: getTicks(yAxisTickColor),
      axisTick: { show: false },
      axisLabel: { ...axisLabel, formatter: formatValue, hideOverlap: true },
      splitNumber: Math.min(Math.max(Math.floor(plotHeight / labelHeight), 1), 5),
      // Bars stand on zero, lines use the whole height.
      scale: kind === 'line',
      ...(isCustom && { min: readValue(yAxisMin) ?? undefined, max: readValue(yAxisMax) ?? undefined }),
    },
  };
}

/** A chart that can be zoomed finds its labels by itself; others name their first and last time. */
function getLabelTimes(rows: CurveRow[], { width, hasOverview, axisSetting }: CurveOptions): number[] | undefined {
  if (hasOverview || !rows.length) return undefined;
  const labelWidth = 8 * (parseFloat(String(axisSetting.axisLabelFont?.fontSize)) || 12);
  return getAxisTimes(rows[0].time.toMillis(), rows[rows.length - 1].time.toMillis(), Math.floor((width - 100) / labelWidth));
}

function getLine({ projectEnabled, enablePoint, pointColor }: CurveChannel, points: [number, number | null][]): Series {
  const values = points.map(([, value]) => value);
  const marks = enablePoint && pointColor ? findLevelChanges(values) : new Set();
  const mark = { symbol: 'circle', symbolSize: 5, itemStyle: { color: pointColor } };
  return {
    type: 'line',
    symbol: 'none',
    showAllSymbol: true,
    lineStyle: { width: 1.5 },
    ...(projectEnabled && { areaStyle: { opacity: 0.5 } }),
    data: linePoints(points).map((point, index) => (marks.has(index) ? { value: points[index], ...mark } : point)),
  };
}

function getBars(data: [number, number | null][], isStacked: boolean, barMinWidth: number): Series {
  return { type: 'bar', data, barMinWidth, stack: isStacked ? 'all' : undefined };
}

/** The places where a value differs from the one before, each with that one. */
export function findLevelChanges(values: (number | null)[]): Set<number> {
  const changes = new Set<number>();
  values.forEach((value, index) => {
    const previous = values[index - 1];
    if (index && value !== null && previous !== null && value !== previous) changes.add(index - 1).add(index);
  });
  return changes;
}

/** Long periods show the date, with the time of day on a second line where the labels have a size of their own. */
export function formatTime(time: number, periodKey: number | undefined, hasTwoLines: boolean): string {
  if (!datedPeriods.includes(Number(periodKey))) return toLocal(time).toFormat('HH:mm:ss');
  return toLocal(time).toFormat(hasTwoLines ? 'yy-MM-dd\nHH:mm:ss' : 'yy-MM-dd');
}

function formatValue(value: number): string {
  return String(Number(value.toPrecision(9)));
}

function toLocal(time: number): DateTime {
  return DateTime.fromMillis(time, { zone: 'system' });
}

/** A gap in the line for what is no number. */
function readValue(value: unknown): number | null {
  const number = toNumber(value as Numeral);
  return Number.isNaN(number) ? null : number;
}
