import { defer, Subscription } from 'rxjs';
import { AlarmPage, AlarmRow, GetAlarmsArgs } from '../../config/alarm';
import { State } from '../../model/state';
import { ConditionalDisplayElement, ConditionalDisplayModel } from '../base/conditional-display-element';
import { getFailureText } from '../shared/failure-text';
import { againWithLine, orFail } from '../shared/load-failure';
import { createOperationArea } from '../shared/operation-area';
import { RefreshTimer } from '../shared/refresh-timer';
import { createStateFrame, getStateTip, showStateTip } from '../shared/state-tip';
import { createSvg } from '../shared/svg';
import { getTimeRange } from '../shared/time-periods';
import { AlarmTableModel, createAlarmTable } from './alarm-table';

type AlarmModel = ConditionalDisplayModel &
  AlarmTableModel & {
    filterSetting?: {
      /** Anything but 0 lists the alarms of the past instead of the present ones. */
      alarmType?: number;
      detailsData?: { name: string }[];
      displayPeriod?: number;
      /** In minutes. */
      refreshCycle?: number;
    };
  };

/** A burst of reasons to load costs one query. */
const loadDelay = 500;

/** The row with the buttons, and its distance to the table. */
const operationArea = { height: 32, top: 10, room: 39 };

type PageTurn = (page: number, lastPage: number) => number;

/** The page that each button leads to. A shorter list can leave the page shown behind the last one. */
export const pageTurns: Record<string, PageTurn> = {
  first: () => 0,
  previous: page => Math.max(page - 1, 0),
  next: (page, lastPage) => (page < lastPage ? page + 1 : page),
  last: (_, lastPage) => lastPage,
};

/** A table of the device's alarms, a page at a time: those of a recent period, or those that stand now. */
export class AlarmElement extends ConditionalDisplayElement<AlarmModel> {
  private elementStatus = State.Loading;
  private error?: string;
  private readonly pageSize = Math.max(Math.floor(Number(this.model.generalSetting?.pageSize)) || 1, 1);
  private readonly isHistory = !!Number(this.model.filterSetting?.alarmType ?? 0);
  private readonly alarmNames = (this.model.filterSetting?.detailsData ?? []).map(({ name }) => name);
  private currentTimePeriod = Number(this.model.filterSetting?.displayPeriod);
  private page = 0;
  private totalCount = 0;
  private alarmList: AlarmRow[] = [];
  private loadTimer?: ReturnType<typeof setTimeout>;
  private request?: Subscription;
  private refreshTimer?: RefreshTimer;

  override setUp(): void {
    super.setUp();
    const { filterSetting } = this.model;
    if (!filterSetting) {
      this.elementStatus = State.Normal;
      this.paint(this.draw);
      return;
    }
    if (this.isHistory) {
      const seconds = Number(filterSetting.refreshCycle) * 60;
      this.refreshTimer = new RefreshTimer(this.context.logger, 'Alarm Table', seconds, () => this.goTo(0));
    } else {
      this.context.variableCommunicator.subscribeUserDeviceAlarms(this.context.signalRAppId).subscribe(alarms => {
        if (!alarms.length || alarms.some(({ name }) => this.alarmNames.includes(name))) this.getAlarmData();
      });
    }
    this.getAlarmData();
  }

  override dispose(): void {
    super.dispose();
    this.refreshTimer?.stop();
    clearTimeout(this.loadTimer);
    this.request?.unsubscribe();
  }

  /** Loads the page shown, soon. */
  getAlarmData(): void {
    this.request?.unsubscribe();
    clearTimeout(this.loadTimer);
    this.loadTimer = setTimeout(() => this.load(), loadDelay);
    this.updateStatus(State.Loading);
  }

  private get lastPage(): number {
    return Math.max(Math.ceil(this.totalCount / this.pageSize) - 1, 0);
  }

  private goTo(page: number): void {
    this.page = page;
    this.getAlarmData();
  }

  private load(): void {
    const { alarmsStore } = this.context;
    const { startTime, endTime } = this.isHistory ? getTimeRange(this.currentTimePeriod) : {};
    const args = new GetAlarmsArgs(this.alarmNames, startTime, endTime, this.pageSize, this.page * this.pageSize);
    const answer = defer(() => (this.isHistory ? alarmsStore.getHistoryAlarms(args) : alarmsStore.getCurrentAlarms(args)));
    this.request = answer
      .pipe(
        orFail(),
        againWithLine(
          this.context.variableCommunicator.connected,
          error => this.fail(error),
          () => this.getAlarmData(),
        ),
      )
      .subscribe(page => this.guard(() => this.showPage(page)));
  }

  private showPage({ totalCount, items }: AlarmPage): void {
    this.totalCount = totalCount;
    // The list has become shorter than the page shown.
    if (!this.isHistory && !items?.length && totalCount && this.page) {
      this.goTo(0);
      return;
    }
    this.alarmList = items ?? [];
    this.updateStatus(State.Normal);
  }

  private fail(error: unknown): void {
    this.context.logger.error('[GUI]Failed to load alarms.', error);
    this.updateStatus(State.Abnormal, getFailureText(error));
  }

  private updateStatus(status: State, error?: string): void {
    this.elementStatus = status;
    this.error = error;
    this.paint(this.draw);
  }

  /** Without an answer there is no table: an empty one would say that there are no alarms. */
  private readonly draw = () => {
    const { width = 0, height = 0 } = this.model.size ?? {};
    this.element.replaceChildren(createStateFrame({ width, height }));
    if (this.elementStatus === State.Normal) {
      const tableHeight = height - operationArea.room;
      const block = createSvg('foreignObject', { width, height });
      const box = document.createElement('div');
      // Rows as high as the table leave no room in it for its own border, which then stands in the gap below.
      box.style.cssText = `height: ${tableHeight + operationArea.top}px; overflow: hidden`;
      box.append(createAlarmTable(this.model, tableHeight, this.pageSize, this.alarmList));
      block.append(box);
      this.element.append(block, this.createOperationArea(width, tableHeight));
    }
    showStateTip(this.element, getStateTip(this.elementStatus, this.context.localization, this.error));
  };

  private createOperationArea(width: number, tableHeight: number): SVGGElement {
    return createOperationArea({
      top: tableHeight + operationArea.top,
      width,
      height: operationArea.height,
      period: this.isHistory
        ? {
            texts: this.context.localization,
            chosenKey: this.currentTimePeriod,
            choose: key => {
              this.currentTimePeriod = key;
              this.getAlarmData();
            },
            marginLeft: 1,
            fontSize: 16,
          }
        : undefined,
      buttons: Object.entries(pageTurns).map(([name, getPage]) => ({
        picture: `assets/img/${name}_page.svg`,
        load: () => {
          const page = getPage(this.page, this.lastPage);
          if (page !== this.page) this.goTo(page);
        },
      })),
      buttonSize: { width: 24, height: 24, margin: 4 },
    });
  }
}
