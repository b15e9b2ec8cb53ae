import { BarChart, LineChart, type BarSeriesOption, type LineSeriesOption } from 'echarts/charts';
import {
  DataZoomComponent,
  GridComponent,
  LegendComponent,
  type DataZoomComponentOption,
  type GridComponentOption,
  type LegendComponentOption,
} from 'echarts/components';
import { init, use, type ComposeOption, type ECharts } from 'echarts/core';
import { SVGRenderer } from 'echarts/renderers';
import { DateTime } from 'luxon';
import { formatReading, getToldTime, Points, readCurve } from './reading';
import { Readout } from './readout';
import { getTimeMarks } from './time-marks';

type Option = ComposeOption<BarSeriesOption | LineSeriesOption | DataZoomComponentOption | GridComponentOption | LegendComponentOption>;

export type ChartOption = Option & {
  series: ((BarSeriesOption | LineSeriesOption) & { data: Points })[];
  /** How the time is written that the user points to: in the host's zone, or in the phone's own. */
  time: { format: string; zone?: 'system' };
};

/** What a mark on the axis of times needs, about. */
const markWidth = 60;

use([BarChart, LineChart, DataZoomComponent, GridComponent, LegendComponent, SVGRenderer]);

// By itself the library marks full hours and days of the phone's zone. Only here the part that is zoomed to is known before it is drawn.
use(({ registerProcessor, PRIORITY }) =>
  registerProcessor(PRIORITY.PROCESSOR.STATISTIC, {
    overallReset(model, api) {
      const zoom = model.getComponent('dataZoom')?.option as { startValue: number; endValue: number } | undefined;
      const axis = model.getComponent('xAxis')?.option as Record<'axisLabel' | 'axisTick', { customValues?: number[] }> | undefined;
      if (!zoom || !axis) return;
      const { zone } = DateTime.local({ zone: (model.get('time' as never) as ChartOption['time']).zone ?? 'default' });
      const { startValue: start, endValue: end } = zoom;
      const room = api.getWidth() / markWidth;
      // The label of a mark at the very end would take its room from the curves.
      const marks = getTimeMarks(start, end - (end - start) / room / 2, room, zone);
      axis.axisLabel.customValues = axis.axisTick.customValues = marks;
    },
  }),
);

/** All by which a chart learns where a finger or the mouse is. */
const pointerEvents = [
  'pointerdown',
  'pointermove',
  'pointerup',
  'mousedown',
  'mousemove',
  'mouseup',
  'click',
  'wheel',
  'touchstart',
  'touchmove',
  'touchend',
];

/** Curves and bars over time. */
export class Chart {
  private readonly chart: ECharts;
  private readonly readout: Readout;
  private option?: ChartOption;
  /** Those that the legend has put out are `false`. */
  private shown: Record<string, boolean> = {};

  /** Fills the container, or takes a fixed size where the container can't be measured yet. */
  constructor(
    private readonly container: HTMLElement,
    size?: { width: number; height: number },
  ) {
    const locate = (event: Event) => this.locate(event as MouseEvent | TouchEvent);
    pointerEvents.forEach(type => container.addEventListener(type, locate, { capture: true, passive: true }));
    container.style.display = 'grid';
    this.chart = init(container, undefined, { renderer: 'svg', ...size });
    this.readout = new Readout(container);
    this.chart.on('legendselectchanged', event => {
      this.shown = (event as { selected: Record<string, boolean> }).selected;
    });
    this.chart.on('updateAxisPointer', event => this.tell((event as { axesInfo: { axisDim: string; value: number }[] }).axesInfo));
    document.addEventListener('pointerdown', this.leave, true);
  }

  /** Replaces the whole drawing. */
  draw(option: ChartOption): void {
    this.option = option;
    this.shown = ([option.legend].flat()[0]?.selected as Record<string, boolean> | undefined) ?? {};
    this.readout.hide();
    const axisPointer = {
      show: true,
      triggerTooltip: false,
      triggerEmphasis: false,
      label: { show: false },
      lineStyle: { type: 'dotted' },
    } as const;
    const xAxis = { ...option.xAxis, axisPointer: { ...axisPointer, snap: true } } as Option['xAxis'];
    const yAxis = { ...option.yAxis, axisPointer } as Option['yAxis'];
    this.chart.setOption({ animation: false, ...option, xAxis, yAxis }, { notMerge: true });
    // Within a drawing, Safari shows positioned blocks in the wrong place.
    this.container.querySelectorAll<HTMLElement>(':scope > div, :scope > div > svg').forEach(node => (node.style.position = 'static'));
    (this.container.firstElementChild as HTMLElement).style.gridArea = '1 / 1';
  }

  /** Tells which curves are shown, by their names, each time a tap on the legend puts one out or back. */
  onLegend(tell: (shown: Record<string, boolean>) => void): void {
    this.chart.on('legendselectchanged', event => tell((event as { selected: Record<string, boolean> }).selected));
  }

  /** Fits the chart to its container. */
  resize(): void {
    this.readout.hide();
    this.chart.resize();
  }

  dispose(): void {
    document.removeEventListener('pointerdown', this.leave, true);
    this.readout.remove();
    this.chart.dispose();
  }

  /** A finger that has been lifted leaves the last values in sight, until it touches something else. */
  private readonly leave = ({ target }: Event) => {
    if (!this.readout.isShown || this.container.contains(target as Node)) return;
    this.chart.dispatchAction({ type: 'updateAxisPointer', currTrigger: 'leave' });
  };

  private tell(axes: { axisDim: string; value: number }[]): void {
    const pointed = axes.find(({ axisDim }) => axisDim === 'x')?.value;
    if (pointed === undefined || !this.option) return this.readout.hide();
    const { series, time } = this.option;
    const curves = series.flatMap(({ name = '', data }, index) => (this.shown[name] === false ? [] : { name, index, points: data }));
    const x = this.chart.convertToPixel({ xAxisIndex: 0 }, pointed);
    const place = Number(this.chart.convertFromPixel({ xAxisIndex: 0 }, x + 1)) - pointed;
    const told = getToldTime(
      curves.map(({ points }) => points),
      pointed,
      place,
    );
    const readings = curves.map(({ name, index, points }) => {
      const value = readCurve(points, told, place);
      return {
        name: String(name),
        colour: String(this.chart.getVisual({ seriesIndex: index }, 'color')),
        value: value === null ? '-' : formatReading(value),
      };
    });
    const text = DateTime.fromMillis(told, { zone: time.zone ?? 'default' }).toFormat(time.format);
    this.readout.show(text, readings, { isFingerLeft: x < this.chart.getWidth() / 2, top: Number([this.option.grid].flat()[0]?.top) || 0 });
  }

  /** The page may show the chart smaller or larger than it was drawn, which the library doesn't see. */
  private locate(event: MouseEvent | TouchEvent): void {
    // The container may have a padding, and is empty once the chart has gone.
    const box = (this.container.firstElementChild ?? this.container).getBoundingClientRect();
    const placeOf = ({ clientX, clientY }: MouseEvent | Touch) => ({
      zrX: ((clientX - box.left) * this.chart.getWidth()) / box.width,
      zrY: ((clientY - box.top) * this.chart.getHeight()) / box.height,
    });
    if (!('touches' in event)) return void Object.assign(event, placeOf(event));
    Object.assign(event, placeOf(event.targetTouches[0] ?? event.changedTouches[0]));
    // When two of them pinch, it looks where each one is.
    for (const finger of event.touches) {
      const { zrX, zrY } = placeOf(finger);
      Object.assign(finger, { offsetX: zrX, offsetY: zrY });
    }
  }
}
