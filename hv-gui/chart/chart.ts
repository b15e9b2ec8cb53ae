import { BarChart, LineChart, type BarSeriesOption, type LineSeriesOption } from 'echarts/charts';
import {
  DataZoomComponent,
  GridComponent,
  LegendComponent,
  TooltipComponent,
  type DataZoomComponentOption,
  type GridComponentOption,
  type LegendComponentOption,
  type TooltipComponentOption,
} from 'echarts/components';
import { init, use, type ComposeOption, type ECharts } from 'echarts/core';
import { SVGRenderer } from 'echarts/renderers';

use([BarChart, LineChart, DataZoomComponent, GridComponent, LegendComponent, TooltipComponent, SVGRenderer]);

export type ChartOption = ComposeOption<
  BarSeriesOption | LineSeriesOption | DataZoomComponentOption | GridComponentOption | LegendComponentOption | TooltipComponentOption
>;

/** All by which a chart learns where a finger or the mouse is. */
const pointerEvents = [
  ...['pointerdown', 'pointermove', 'pointerup', 'mousedown', 'mousemove', 'mouseup', 'click', 'wheel'],
  ...['touchstart', 'touchmove', 'touchend'],
];

/** Curves and bars over time. */
export class Chart {
  private readonly chart: ECharts;

  /** Fills the container, or takes a fixed size where the container can't be measured yet. */
  constructor(
    private readonly container: HTMLElement,
    size?: { width: number; height: number },
  ) {
    const locate = (event: Event) => this.locate(event as MouseEvent | TouchEvent);
    pointerEvents.forEach(type => container.addEventListener(type, locate, { capture: true, passive: true }));
    this.chart = init(container, undefined, { renderer: 'svg', ...size });
  }

  /** Replaces the whole drawing. */
  draw(option: ChartOption): void {
    this.chart.setOption({ animation: false, ...option }, { notMerge: true });
    // Within a drawing, Safari shows positioned blocks in the wrong place.
    this.container.querySelectorAll<HTMLElement>(':scope > div, :scope > div > svg').forEach(node => (node.style.position = 'static'));
  }

  /** Tells which curves are shown, by their names, each time a tap on the legend puts one out or back. */
  onLegend(tell: (shown: Record<string, boolean>) => void): void {
    this.chart.on('legendselectchanged', event => tell((event as { selected: Record<string, boolean> }).selected));
  }

  /** Fits the chart to its container. */
  resize(): void {
    this.chart.resize();
  }

  dispose(): void {
    this.chart.dispose();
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
