/*
 * Loads the history of some channels page by page and draws it as lines or bars, with a row of
 * controls under the chart. A load drops the one before it, clears the rows and asks for a
 * repaint; its answer brings new rows and a status, and another repaint. Drawing rebuilds the
 * whole content from the fields, so a change shows only after paint is called. Paging starts from
 * the times of the rows shown last, and the time range must be set before anything is loaded.
 */
import { DateTime } from 'luxon';
import { combineLatest, defer, Subscription } from 'rxjs';
import { Chart, loadChart } from '../../chart';
import { GetHistoryDataArgs, HistoricalCurveTimeRange, HistoryDataModel } from '../../config/history-data';
import { CurveType } from '../../model/element-model';
import { State } from '../../model/state';
import { ConditionalDisplayElement, ConditionalDisplayModel } from '../base/conditional-display-element';
import { getFailureText } from '../shared/failure-text';
import { againWithLine, orFail } from '../shared/load-failure';
import { createOperationArea } from '../shared/operation-area';
import { RefreshTimer } from '../shared/refresh-timer';
import { createStateFrame, getStateTip, showStateTip } from '../shared/state-tip';
import { createSvg } from '../shared/svg';
import { getTimeRange } from '../shared/time-periods';
import { AxisSetting, CurveChannel, CurveRow, getCurveOption, margins } from './curve-option';
import { getDisplayOption } from './display-option';

interface HistoricalCurveModel extends ConditionalDisplayModel {
  displaySetting?: {
    displayTimePeriod?: number;
    /** In seconds. */
    refreshInterval?: number;
    size?: { width: number; height: number };
    /**
     * Anything but the two bar types is drawn as lines.
     */
    curveType?: CurveType;
    showAxis?: boolean;
    axisSetting?: AxisSetting;
  };
  dataSetting?: { dataSourceCode?: string; dataName?: string; channels?: CurveChannel[] };
}

/** The rows of one query. */
const dataLimit = 500;

/** The history of a data item's channels as a chart, a page of rows at a time. */
export class HistoricalCurveElement extends ConditionalDisplayElement<HistoricalCurveModel> {
  /**
   * Without a size the width counts as 0, which on a phone gives the smaller fields.
   */
  private readonly displayOption = getDisplayOption(this.context.isMobileMode, this.model.displaySetting?.size?.width ?? 0);
  private elementStatus = State.Loading;
  private isLoading = false;
  private error?: string;
  private currentTimePeriod?: number;
  /**
   * Unset until updateTimeRange runs, which setUp reaches through loadFirstPage; the previous and
   * next pages rely on it.
   */
  private startTime!: DateTime;
  private endTime!: DateTime;
  /** The times of the first and the last row shown last. */
  private currentStartTime?: DateTime;
  private currentEndTime?: DateTime;
  /**
   * The model only gives the first choice; after that the switch over the chart decides. Lines
   * ignore it.
   */
  private isStacked = this.model.displaySetting?.curveType === CurveType.BarStack;
  /** The rows to show; none while they are on their way or after a failure. */
  private rows?: CurveRow[];
  private ChartClass?: typeof Chart;
  private chart?: Chart;
  private request?: Subscription;
  private refreshTimer?: RefreshTimer;

  override setUp(): void {
    super.setUp();
    const { displayTimePeriod, refreshInterval } = this.model.displaySetting ?? {};
    this.currentTimePeriod = Number(displayTimePeriod);
    // A refresh loads the first page of a newly computed range, whichever page was shown before.
    this.refreshTimer = new RefreshTimer(this.context.logger, 'Histoical Curve', Number(refreshInterval), () => {
      // Over a slow line no answer would ever be the latest.
      if (!this.isLoading) this.loadFirstPage();
    });
    this.loadFirstPage();
  }

  override dispose(): void {
    super.dispose();
    this.refreshTimer?.stop();
    // Keeps a late answer from filling an element that is gone.
    this.request?.unsubscribe();
    this.chart?.dispose();
  }

  loadFirstPage(): void {
    this.updateTimeRange(this.currentTimePeriod);
    this.load(this.startTime, this.endTime, dataLimit, HistoricalCurveTimeRange.BeginOpenEndOpen);
  }

  /**
   * Asks for the rows before the first one shown; the negative limit counts from the end of the
   * range. With rows from 08:00 to 09:00 in a range from 00:00 to 12:00, it queries 00:00 to 08:00
   * for the 500 nearest to 08:00. The range itself stays, so that pages follow on each other. If
   * no row has been seen in it, the query runs back from its end.
   */
  loadPreviousPage(): void {
    this.load(this.startTime, this.currentStartTime ?? this.endTime, -dataLimit, HistoricalCurveTimeRange.BeginCloseEndOpen);
  }

  /**
   * The mirror of loadPreviousPage: goes forward from the last row shown, or from the start of the
   * range if none was. The side of the range at the known row is the open one.
   */
  loadNextPage(): void {
    this.load(this.currentEndTime ?? this.startTime, this.endTime, dataLimit, HistoricalCurveTimeRange.BeginOpenEndClose);
  }

  loadLastPage(): void {
    this.updateTimeRange(this.currentTimePeriod);
    this.load(this.startTime, this.endTime, -dataLimit, HistoricalCurveTimeRange.BeginOpenEndOpen);
  }

  /**
   * Sets the range without loading anything, so a load has to follow.
   */
  updateTimeRange(timePeriodType?: number): void {
    this.currentTimePeriod = timePeriodType;
    ({ startTime: this.startTime, endTime: this.endTime } = getTimeRange(timePeriodType));
    // The rows shown last may lie outside of it.
    this.currentStartTime = this.currentEndTime = undefined;
  }

  /**
   * Their order matters: the names are sent in it, and getCurveOption finds a channel's value in a
   * row by the same index.
   */
  private get channels(): CurveChannel[] {
    return this.model.dataSetting?.channels ?? [];
  }

  /** Empties the element until the answer comes. Only the latest load is answered. */
  private load(startTime: DateTime, endTime: DateTime, limit: number, rangeType: HistoricalCurveTimeRange): void {
    this.request?.unsubscribe();
    this.rows = undefined;
    this.updateElementStatus(State.Loading);
    const { dataSetting } = this.model;
    if (!dataSetting) return;
    this.isLoading = true;
    const { dataSourceCode, dataName } = dataSetting;
    const channelNames = this.channels.map(({ name }) => name);
    const args = new GetHistoryDataArgs(dataSourceCode, dataName, channelNames, startTime, endTime, limit, rangeType);
    // Deferred, so that an exception thrown by the call itself also arrives as an error of the
    // stream, where the failure handling sees it.
    const answer = defer(() => this.context.historyDataStore.getHistoryData(args)).pipe(orFail());
    // Goes on only when both the rows and the chart library are there, as drawing needs the two
    // together.
    this.request = combineLatest([answer, defer(loadChart)])
      .pipe(
        againWithLine(
          this.context.variableCommunicator.connected,
          error => this.fail(getFailureText(error)),
          () => this.loadFirstPage(),
        ),
      )
      .subscribe(([data, { Chart }]) => {
        // Cleared before the rows are handled, so the refresh timer can load again even if showing
        // them fails.
        this.isLoading = false;
        this.ChartClass = Chart;
        this.guard(() => this.showRows(data));
      });
  }

  private showRows({ isUnbind, values }: HistoryDataModel): void {
    this.updateElementStatus(isUnbind ? State.Unbind : State.Normal);
    // Hosts may answer a query from the end in reverse.
    this.rows = (values ?? []).filter((row): row is CurveRow => !!row.time).sort((a, b) => a.time.toMillis() - b.time.toMillis());
    // An empty page keeps the times seen before, so paging still has a row to start from.
    this.currentStartTime = this.rows[0]?.time ?? this.currentStartTime;
    this.currentEndTime = this.rows.at(-1)?.time ?? this.currentEndTime;
  }

  /**
   * The rows were emptied when the load began, so the tip stands without a chart.
   */
  private fail(error?: string): void {
    this.isLoading = false;
    this.context.logger.error(`[GUI]Failed to load historical curve:${error ?? ''}`);
    this.updateElementStatus(State.Abnormal, error);
  }

  /** A source that isn't bound stays so until an answer says otherwise, however later loads go. */
  private updateElementStatus(status: State, error?: string): void {
    // Asked for even when the status is held, because the rows may have changed. The fields that
    // draw reads are set after this call, here and in showRows, so it relies on draw running
    // later.
    this.paint(this.draw);
    const isHeld = this.elementStatus === State.Unbind && (status === State.Loading || status === State.Abnormal);
    if (isHeld) return;
    this.elementStatus = status;
    this.error = error;
  }

  /**
   * An arrow function, so that it keeps its this when handed to paint.
   */
  private readonly draw = () => {
    this.chart?.dispose();
    this.chart = undefined;
    this.element.replaceChildren();
    if (!this.model.dataSetting) return;
    const { width = 0, height = 0 } = this.model.displaySetting?.size ?? {};
    this.element.append(createStateFrame({ width, height }));
    // An empty list still draws a chart, with a text saying that there is no data; only missing
    // rows leave it out.
    if (this.rows) this.drawChart(this.rows, width, height);
    // A source held as unbound shows no tip while a load is under way or has failed, only once an
    // answer has brought rows, even none.
    const isShown = this.elementStatus !== State.Unbind || !!this.rows;
    if (isShown) showStateTip(this.element, getStateTip(this.elementStatus, this.context.localization, this.error));
  };

  private drawChart(rows: CurveRow[], width: number, height: number): void {
    const { displayOption, model } = this;
    // On a desktop a height of 300 leaves 300 - 32 - 25 = 243 for the chart. If nothing is left,
    // only the row of controls is drawn.
    const chartHeight = height - displayOption.operationAreaHeight - displayOption.operationAreaMarginTop;
    const { curveType, showAxis, axisSetting = {} } = model.displaySetting ?? {};
    const isBars = curveType === CurveType.BarGroup || curveType === CurveType.BarStack;
    if (this.ChartClass && width > 0 && chartHeight > 0) {
      const container = document.createElement('div');
      container.style.cssText = `width: ${width}px; height: ${chartHeight}px`;
      // The chart needs an HTML container, which can stand inside the SVG only within a
      // foreignObject.
      const block = createSvg('foreignObject', { width, height: chartHeight });
      block.append(container);
      this.element.append(block);
      this.chart = new this.ChartClass(container, { width, height: chartHeight });
      this.chart.draw(
        getCurveOption(rows, {
          channels: this.channels,
          showAxis,
          axisSetting,
          width,
          height: chartHeight,
          kind: isBars ? (this.isStacked ? 'stack' : 'group') : 'line',
          periodKey: this.currentTimePeriod,
          hasOverview: displayOption.hasOverview && rows.length > 0,
        }),
      );
      // Added after the chart, so it lies on top and takes the clicks. The legend leaves the left
      // of that row free for it.
      if (isBars) this.element.append(this.createStackSwitch());
      if (!rows.length) this.element.append(this.createNoDataText(width / 2, chartHeight / 2 + displayOption.operationAreaHeight));
    }
    this.element.append(this.createOperationArea(width, chartHeight, axisSetting));
  }

  private createNoDataText(x: number, y: number): SVGTextElement {
    const text = createSvg('text', { x, y, 'text-anchor': 'middle', 'font-size': 18 });
    text.textContent = this.context.localization.chartNoData;
    return text;
  }

  private createStackSwitch(): SVGTextElement {
    const { grouped, stacked } = this.context.localization;
    const text = createSvg('text', { x: 4, y: 20, 'font-size': 12, cursor: 'pointer' });
    const choices: [string, boolean][] = [
      [grouped, false],
      [stacked, true],
    ];
    for (const [name, isStacked] of choices) {
      const choice = createSvg('tspan', { dx: isStacked ? 12 : 0 });
      choice.textContent = `${isStacked === this.isStacked ? '●' : '○'} ${name}`;
      // Only repaints: the rows at hand serve both ways of drawing, so no query is needed.
      choice.addEventListener('click', () => {
        this.isStacked = isStacked;
        this.paint(this.draw);
      });
      text.append(choice);
    }
    return text;
  }

  private createOperationArea(width: number, chartHeight: number, { filterBackgroudColor }: AxisSetting): SVGGElement {
    const { displayOption } = this;
    // The fill of the first rect found two levels up, which colours the entries when the settings
    // name no colour.
    const background = this.element.parentElement?.parentElement?.querySelector('rect')?.getAttribute('fill') ?? undefined;
    return createOperationArea({
      top: chartHeight + displayOption.operationAreaMarginTop,
      width,
      height: displayOption.operationAreaHeight,
      fill: filterBackgroudColor,
      period: {
        texts: this.context.localization,
        chosenKey: this.currentTimePeriod,
        // The key is set first, because loadFirstPage computes the new range from it.
        choose: key => {
          this.currentTimePeriod = key;
          this.loadFirstPage();
        },
        marginLeft: margins.left,
        fontSize: displayOption.operationSelectFontSize,
        entryFill: filterBackgroudColor ?? background,
      },
      buttons: [
        { picture: 'assets/img/black_first_page.png', load: () => this.loadFirstPage() },
        { picture: 'assets/img/black_previous_page.png', load: () => this.loadPreviousPage() },
        { picture: 'assets/img/black_next_page.png', load: () => this.loadNextPage() },
        { picture: 'assets/img/black_last_page.png', load: () => this.loadLastPage() },
      ],
      buttonSize: displayOption.buttonSize,
    });
  }
}
