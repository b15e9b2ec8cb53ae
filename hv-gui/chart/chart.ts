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
import { drawPart } from './draw-part';
import { aimAtHandle } from './handles';
import { followPinch, followPointer, passTouches, tellPlaces } from './pointer';
import { formatReading, getToldTime, Points, readCurve } from './reading';
import { Readout } from './readout';
import { Zoom } from './zoom';

type Option = ComposeOption<BarSeriesOption | LineSeriesOption | DataZoomComponentOption | GridComponentOption | LegendComponentOption>;

type One<Parts> = Exclude<Parts, unknown[]>;

export interface ChartOption extends Pick<Option, 'dataZoom' | 'grid' | 'legend'> {
  color?: string[];
  xAxis: One<Option['xAxis']>;
  yAxis: One<Option['yAxis']>;
  series: ((BarSeriesOption | LineSeriesOption) & { data: Points })[];
  /** How the time is written that the user points to: in the host's zone, or in the phone's own. */
  time: { format: string; zone?: 'system' };
}

use([BarChart, LineChart, DataZoomComponent, GridComponent, LegendComponent, SVGRenderer, drawPart]);

/** Curves and bars over time. */
export class Chart {
  private readonly chart: ECharts;
  private readonly readout: Readout;
  private readonly zoom: Zoom;
  private option?: ChartOption;
  /** Those that the legend has put out are `false`. */
  private shown: Record<string, boolean> = {};

  /** Fills the container, or takes a fixed size where the container can't be measured yet. */
  constructor(
    private readonly container: HTMLElement,
    size?: { width: number; height: number },
  ) {
    const locate = this.locate.bind(this);
    tellPlaces(container, locate, finger => aimAtHandle(this.chart, finger));
    container.style.display = 'grid';
    this.chart = init(container, undefined, { renderer: 'svg', ...size });
    // The library zooms by how often it hears of two fingers, not by how far they go, and even if one of them lies beside the chart.
    this.chart.getZr().handler.processGesture = () => undefined;
    this.readout = new Readout(container);
    this.zoom = new Zoom(this.chart);
    passTouches(container);
    container.addEventListener('pointerdown', ({ isPrimary }) => isPrimary && this.zoom.hold());
    // From here on the browser scrolls the page by the finger, whatever that has moved on its way.
    container.addEventListener('pointercancel', () => this.zoom.putBack());
    followPinch(container, locate, (...pinch) => this.zoom.pinch(...pinch));
    followPointer(container, event => this.point(event), this.leave);
    this.chart.on('legendselectchanged', event => {
      this.shown = (event as { selected: Record<string, boolean> }).selected;
    });
    this.chart.on('updateAxisPointer', event => this.tell((event as { axesInfo: { axisDim: string; value: number }[] }).axesInfo));
    document.addEventListener('pointerdown', this.leave, true);
  }

  /** Replaces the whole drawing, but for the time that is zoomed to if that `isKept`. */
  draw(option: ChartOption, isKept = false): void {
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
    const zooms = [option.dataZoom ?? []].flat();
    const part = this.zoom.begin(
      option.series.map(({ data }) => data),
      zooms,
      isKept,
    );
    const xAxis = { ...option.xAxis, ...this.zoom.ends, axisPointer: { ...axisPointer, snap: true } };
    const yAxis = { ...option.yAxis, axisPointer };
    const dataZoom = zooms.map(zoom => ({ throttle: 0, ...zoom, ...part, filterMode: 'none' as const }));
    this.chart.setOption({ animation: false, ...option, axisPointer: { triggerOn: 'none' }, xAxis, yAxis, dataZoom }, { notMerge: true });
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
    this.leave();
    this.chart.resize();
  }

  dispose(): void {
    document.removeEventListener('pointerdown', this.leave, true);
    this.readout.remove();
    this.chart.dispose();
  }

  /** A tap leaves the values in sight, until anything is touched. */
  private readonly leave = () => {
    if (this.readout.isShown) this.chart.dispatchAction({ type: 'updateAxisPointer', currTrigger: 'leave' });
  };

  private point(event: MouseEvent): void {
    const { zrX: x, zrY: y } = this.locate(event);
    this.chart.dispatchAction({ type: 'updateAxisPointer', currTrigger: 'click', x, y });
  }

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

  private locate({ clientX, clientY }: MouseEvent | Touch) {
    // The container may have a padding, and is empty once the chart has gone.
    const box = (this.container.firstElementChild ?? this.container).getBoundingClientRect();
    return {
      zrX: ((clientX - box.left) * this.chart.getWidth()) / box.width,
      zrY: ((clientY - box.top) * this.chart.getHeight()) / box.height,
    };
  }
}
