import { afterNextRender, Component, computed, inject, Injector, input, signal, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonModal } from '@ionic/angular/ion-modal';
import { UserConfiguration } from '../../../../abp/user-configuration/user-configuration';
import { AppComponentBase } from '../../../share/app-component-base';
import { EndsWithPageDirective } from '../../../share/overlays/ends-with-page.directive';
import { dashboardSections, EnumDashboardTab } from './dashboard-sections';
import { AlarmRecordFullscreenComponent } from './hv-alarm-record/alarm-record-fullscreen.component';
import { HvAlarmRecordPage } from './hv-alarm-record/hv-alarm-record.page';
import { CurrentDataFullscreenComponent } from './hv-current-data/current-data-fullscreen.component';
import { HvCurrentDataPage } from './hv-current-data/hv-current-data.page';
import { EventRecordFullscreenComponent } from './hv-event-record/event-record-fullscreen.component';
import { HvEventRecordPage } from './hv-event-record/hv-event-record.page';
import { HistoryChartFullscreenComponent } from './hv-history-chart/history-chart-fullscreen.component';
import { HistoryCurves } from './hv-history-chart/history-curves';
import { HvHistoryChartPage } from './hv-history-chart/hv-history-chart.page';
import { HistoryDataFullscreenComponent } from './hv-history-data/history-data-fullscreen.component';
import { HvHistoryDataPage } from './hv-history-data/hv-history-data.page';

interface Panel {
  /** Whether what it shows, if anything, could not be had anew. */
  isOutdated: boolean;
  refresh(): unknown;
}

/**
 * What one device did and does, in sections of which one is open. A section begins its work when it is first opened and then keeps
 * its rows and its line; only the alarms are there from the start, to tell of new ones.
 */
@Component({
  selector: 'device-dashboard',
  templateUrl: './device-dashboard.page.html',
  styleUrl: './device-dashboard.page.scss',
  imports: [
    AlarmRecordFullscreenComponent,
    CurrentDataFullscreenComponent,
    EndsWithPageDirective,
    EventRecordFullscreenComponent,
    HistoryChartFullscreenComponent,
    HistoryDataFullscreenComponent,
    HvAlarmRecordPage,
    HvCurrentDataPage,
    HvEventRecordPage,
    HvHistoryChartPage,
    HvHistoryDataPage,
    IonContent,
    IonModal,
  ],
})
export class DeviceDashboardPage extends AppComponentBase {
  private readonly user = inject(UserConfiguration);
  private readonly injector = inject(Injector);

  readonly virtualDeviceId = input.required<number>();
  /** The device's released screen, to which its event groups belong. */
  readonly configureId = input<number>();

  protected readonly Tab = EnumDashboardTab;
  protected readonly variableStorageManage = this.user.isEnabled('VariableStorageManage');
  protected readonly sections = dashboardSections.filter(({ permission }) =>
    this.user.isGranted(`Pages.Device.DevicesMonitor.AppDataChart.${permission}`),
  );
  protected readonly activeKey = signal<EnumDashboardTab | undefined>(this.sections[0]?.key);
  private readonly started = signal(new Set([EnumDashboardTab.AlarmRecord, this.activeKey()]));
  /** What the chart's section and its full-screen view share, asked for once that section has been opened. */
  protected readonly curves = new HistoryCurves(() =>
    this.variableStorageManage && this.isStarted(EnumDashboardTab.HistoryChart) ? this.virtualDeviceId() : undefined,
  );
  /** The section that fills the screen. */
  protected readonly fullScreen = signal<EnumDashboardTab | undefined>(undefined);

  private readonly alarms = viewChild(HvAlarmRecordPage);
  private readonly current = viewChild(HvCurrentDataPage);
  private readonly events = viewChild(HvEventRecordPage);
  private readonly history = viewChild(HvHistoryDataPage);
  protected readonly isUnread = computed(
    () => this.activeKey() !== EnumDashboardTab.AlarmRecord && !!this.alarms()?.haveTriggerUnconfirmedRecords(),
  );

  protected isStarted(key: EnumDashboardTab): boolean {
    return this.started().has(key);
  }

  protected toggle(key: EnumDashboardTab, header: HTMLElement): void {
    this.activeKey.update(open => (open === key ? undefined : key));
    this.started.update(started => new Set([...started, key]));
    const panel = this.panelOf(key);
    if (this.activeKey() === key && panel?.isOutdated) panel.refresh();
    // The section above that closes takes it along, on a turned phone out of sight.
    afterNextRender(() => header.scrollIntoView({ block: 'nearest' }), { injector: this.injector });
  }

  /** Has the section take up what its full-screen view may have changed or overtaken. The chart shares all with it. */
  protected leaveFullScreen(): void {
    const key = this.fullScreen()!;
    if (key !== EnumDashboardTab.HistoryChart) this.panelOf(key)?.refresh();
    this.fullScreen.set(undefined);
  }

  private panelOf(key: EnumDashboardTab): Panel | undefined {
    return {
      [EnumDashboardTab.AlarmRecord]: this.alarms()?.list,
      [EnumDashboardTab.CurrentData]: this.current()?.list,
      [EnumDashboardTab.HistoryChart]: this.curves,
      [EnumDashboardTab.HistoryData]: this.history(),
      [EnumDashboardTab.EventRecord]: this.events()?.list,
    }[key];
  }
}
