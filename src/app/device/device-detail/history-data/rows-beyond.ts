import { DateTime } from 'luxon';
import {
  GetVirtualDeivceByRowHistoryData,
  VirtualDeviceHistoryDataRowDto,
} from '../../../core/service-proxies/platform/virtual-device-history-data.service-proxy';

type Row = VirtualDeviceHistoryDataRowDto;

interface Beyond {
  /** What to ask with, besides the query. */
  part: Partial<GetVirtualDeivceByRowHistoryData>;
  /** The rows of the answer that aren't held yet. */
  fresh(answer: readonly Row[]): Row[];
}

const timeOf = ({ time }: Row) => time?.toMillis() ?? 0;

/** The page of rows after those held, or before them, whichever way these run. */
export function rowsBeyond(held: readonly Row[], isLater: boolean, size: number): Beyond {
  const times = held.map(timeOf);
  const edge = times.reduce((one, other) => (isLater ? Math.max(one, other) : Math.min(one, other)));
  const time = DateTime.fromMillis(edge);
  // A log that has several rows of one time may go on with that of the last one held, so those come once more.
  const again = new Set(times).size < times.length ? times.filter(each => each === edge).length : 0;
  return {
    part: isLater
      ? { startTime: time, limit: size + again, timeRange: again ? 3 : 1 }
      : { endTime: time, limit: -size - again, timeRange: again ? 1 : 0 },
    fresh: answer => {
      const same = answer.filter(row => timeOf(row) === edge);
      // Even where that time is left out, the last row itself may come: it was logged a fraction of a millisecond later.
      const known = new Set(!again ? same : isLater ? same.slice(0, again) : same.slice(-again));
      return answer.filter(row => !known.has(row));
    },
  };
}
