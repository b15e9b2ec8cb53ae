import { Component, input, signal } from '@angular/core';
import { AppComponentBase } from '../../../share/app-component-base';
import { HistoryDataChartPage } from './history-data-chart.page';
import { HistoryDataListPage } from './history-data-list.page';
import { HistoryDataQueryToolsPage } from './query-tools.page';
import { RowQuery } from './row-query';

/** What a device's gateway has logged: curves above, rows below, and what is asked for behind a button. */
@Component({
  selector: 'history-data-query',
  templateUrl: './history-data-query.page.html',
  styleUrl: './history-data-query.page.scss',
  imports: [HistoryDataChartPage, HistoryDataListPage, HistoryDataQueryToolsPage],
})
export class HistoryDataQueryPage extends AppComponentBase {
  readonly virtualDeviceId = input.required<number>();

  protected readonly query = signal<RowQuery | undefined>(undefined);
  protected readonly isChartOpen = signal(true);
  protected readonly isListOpen = signal(true);
}
