import type { use } from 'echarts/core';
import { DateTime } from 'luxon';
import type { ChartOption } from './chart';
import { pickDrawn } from './part-shown';
import type { Points } from './reading';
import { getTimeMarks } from './time-marks';

type Extension = Extract<Parameters<typeof use>[0], (registers: never) => void>;

/** What a mark on the axis of times needs, about. */
const markWidth = 60;

/**
 * By itself the library marks full hours and days of the phone's zone, and forgets all points outside of the part that is zoomed to. Only
 * here that part is known before it is drawn.
 */
export const drawPart: Extension = ({ registerProcessor, PRIORITY }) =>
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
      model.eachSeries(series => {
        const drawn = pickDrawn(series.get('data') as Points, start, end, (end - start) / api.getWidth());
        let next = 0;
        series.getData().filterSelf(index => index === drawn[next] && ++next > 0);
      });
    },
  });
