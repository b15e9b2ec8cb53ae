import {
  afterRenderEffect,
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  input,
  linkedSignal,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { Chart, loadChart } from '@marlune/hv-gui';
import { addIcons } from 'ionicons';
import { chevronBack, chevronForward } from 'ionicons/icons';
import { EMPTY, finalize } from 'rxjs';
import { ToastService } from '../../../core/message/toast.service';
import {
  GetVirtualDeivceByRowHistoryData,
  VirtualDeviceHistoryDataRowDto,
  VirtualDeviceHistoryDataServiceProxy,
} from '../../../core/service-proxies/platform/virtual-device-history-data.service-proxy';
import { AppComponentBase } from '../../../share/app-component-base';
import { failureText } from '../../../share/calls/failure-text';
import { newestOnly } from '../../../share/calls/newest';
import { sayWhile } from '../../../share/calls/say-while';
import { dateTimeText } from '../../../share/dates';
import { chartColours } from '../../shared/chart-colours';
import { answeredWithin } from './answered-within';
import { rowCurves } from './row-curves';
import { RowQuery } from './row-query';
import { rowsBeyond } from './rows-beyond';

const pageSize = 50;

/** The curves of the rows in the table. It can turn to pages of its own, which the table doesn't follow. */
@Component({
  selector: 'history-data-chart',
  templateUrl: './history-data-chart.page.html',
  styleUrl: './history-data-chart.page.scss',
  imports: [IonIcon],
})
export class HistoryDataChartPage extends AppComponentBase {
  private readonly history = inject(VirtualDeviceHistoryDataServiceProxy);
  private readonly toast = inject(ToastService);
  private readonly newest = newestOnly();
  private readonly plot = viewChild<ElementRef<HTMLElement>>('plot');
  private readonly chart = signal<Chart | undefined>(undefined);
  /** Pages on their way. */
  private readonly coming = signal(0);

  readonly query = input<RowQuery>();
  /** Those of the table. Whenever they change, they take the place of a page of its own. */
  readonly rows = input.required<VirtualDeviceHistoryDataRowDto[]>();
  /** The key of what stands there without rows, or the words themselves. */
  readonly emptyText = input('NoData');
  protected readonly rowHData = linkedSignal(() => this.rows());
  /** The marks of a chart within one day tell its times only. */
  protected readonly days = computed(() => {
    const [one, other] = [this.rowHData()[0], this.rowHData().at(-1)].map(row => dateTimeText(row?.time).slice(0, 10)).sort();
    return one === other ? one : `${one} – ${other}`;
  });
  /** Which curves the legend shows, by their names. Other rows of the search leave those out that have been put out. */
  private readonly shown = linkedSignal<RowQuery | undefined, Record<string, boolean>>({ source: this.query, computation: () => ({}) });

  constructor() {
    super();
    addIcons({ chevronBack, chevronForward });
    sayWhile(() => this.coming() > 0);
    effect(() => {
      // A page of the last query would come under the new one's name.
      this.query();
      this.newest(EMPTY).subscribe();
    });
    afterRenderEffect(onCleanup => {
      const plot = this.plot()?.nativeElement;
      if (!plot) return;
      let chart: Chart | undefined;
      const sizes = new ResizeObserver(() => plot.clientHeight && chart?.resize());
      void loadChart().then(library => {
        if (!plot.isConnected) return;
        this.chart.set((chart = new library.Chart(plot)));
        chart.onLegend(shown => this.shown.set(shown));
        sizes.observe(plot);
      });
      onCleanup(() => {
        sizes.disconnect();
        chart?.dispose();
        this.chart.set(undefined);
      });
    });
    effect(() => {
      const rows = this.rowHData();
      if (!rows.length) return;
      const option = rowCurves(rows, this.query()?.input.channelNames ?? [], chartColours());
      this.chart()?.draw({ ...option, legend: { ...option.legend, selected: untracked(this.shown) } });
    });
  }

  protected turn(isLater: boolean): void {
    const { part, fresh } = rowsBeyond(this.rowHData(), isLater, pageSize);
    const input = new GetVirtualDeivceByRowHistoryData({ ...this.query()?.input, ...part });
    this.coming.update(count => count + 1);
    this.newest(this.history.postByRowHistoryData(input))
      .pipe(
        answeredWithin(3000),
        finalize(() => this.coming.update(count => count - 1)),
      )
      .subscribe({
        next: reply => {
          const rows = fresh(reply?.rows ?? []);
          if (rows.length) this.rowHData.set(rows);
          else void this.toast.warn(this.l('NoData'));
        },
        error: failure => this.toast.error(failureText(failure)),
      });
  }
}
