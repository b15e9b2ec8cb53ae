import { HdataChannel } from '../../../core/service-proxies/platform/history-channel.records';
import { GetVirtualDeivceByRowHistoryData } from '../../../core/service-proxies/platform/virtual-device-history-data.service-proxy';

/** What the user has asked to see of a device's logged rows. */
export interface RowQuery {
  /** Begins each request for its rows. */
  input: GetVirtualDeivceByRowHistoryData;
  channels: readonly HdataChannel[];
}
