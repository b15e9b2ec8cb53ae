/*
 * Runs a small routed app that shows a device's screen with the engine alone and its logged rows
 * in a plain virtual list. The root component starts the hub service, and the screen page shares
 * that instance, so opening a screen doesn't start a connection of its own. The screen fetches its
 * configuration, wraps the hub in the protocol the engine expects and hands both over as a
 * context. The platform's address and the token come from local storage; the address is read as
 * the script loads, so it must be there before.
 */
import { ScrollingModule } from '@angular/cdk/scrolling';
import { Component, inject, signal } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { provideRouter, RouteReuseStrategy, withHashLocation } from '@angular/router';
import { IonicRouteStrategy, provideIonicAngular } from '@ionic/angular';
import { IonApp } from '@ionic/angular/ion-app';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import {
  ConsoleLoggerService,
  GetHistoryDataArgs,
  GuiContext,
  GuiModule,
  HistoryDataModel,
  RemoteVariableCommunicator,
  RemoteVariableProtocol,
  Size,
} from '@marlune/hv-gui';
import { DateTime } from 'luxon';
import { defer, map, NEVER, Observable, of } from 'rxjs';
import { AppConsts } from '../../src/app/share/app-consts';
import { VirtualDeviceSignalRService } from '../../src/app/share/virtual-device/virtual-device-signalr.service';
import { BarePage } from '../bare/bare.page';

const device = 100_001;
const platformUrl = localStorage.getItem('hv.ws.url')!;

interface Row {
  time: string;
  values: unknown[];
}

/**
 * Without a body this is a GET; with one, the spread adds the method and the JSON text. The
 * answers come wrapped, and callers get the content of result.
 */
async function ask(operation: string, body?: object) {
  const headers = { Authorization: `Bearer ${localStorage.getItem('Abp.AuthToken')}` };
  const options = body && { method: 'POST', body: JSON.stringify(body) };
  const answer = await fetch(`${platformUrl}/api/services/mobile/${operation}`, { headers, ...options });
  return (await answer.json()).result;
}

/** A device's screen by the engine alone, within the toolkit's bar. */
@Component({
  selector: 'page-bare-screen',
  imports: [GuiModule, IonButton, IonButtons, IonHeader, IonTitle, IonToolbar],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start"><ion-button>Back</ion-button></ion-buttons>
        <ion-title>Bare</ion-title>
        <ion-buttons slot="end"><ion-button>More</ion-button></ion-buttons>
      </ion-toolbar>
    </ion-header>
    <hv-gui displayMode="Mobile" resizeMode="HorizontalUniform" [context]="context()" [size]="size" />
  `,
})
class BareScreenPage {
  private readonly hub = inject(VirtualDeviceSignalRService);
  protected readonly size = new Size(390, 750);
  /**
   * Stays undefined until the requests in the constructor are answered, so the engine is first
   * drawn without a context.
   */
  protected readonly context = signal<GuiContext | undefined>(undefined);

  constructor() {
    // All three run at once and the slowest decides when the screen starts, though just the first
    // answer is used; the other two are part of the load being measured.
    void Promise.all([
      ask(`VirtualDeviceConfigureView/GetReleasedConfigureMainView?Id=${device}`),
      ask(`VirtualDeviceConfigure/GetReleasedConfigureInfo?Id=${device}`),
      ask('VirtualDevice/IsBound', { id: device }),
    ]).then(([view]) => this.context.set(this.createContext(view.releasedConfigure)));
  }

  private createContext(config: string): GuiContext {
    const { hub } = this;
    // The hub's events come in an envelope, while the engine gets the bare values or states, so
    // map unwraps them. Because of the casts the compiler won't report a member that is left out
    // here.
    const protocol = {
      connected: hub.connected,
      variableValuesChanged: hub.variableValuesChanged.pipe(map(({ values }) => values)),
      variableStatesChanged: hub.variableStatesChanged.pipe(map(({ states }) => states)),
      virtualDeviceAlarmsChanged: NEVER,
      // The engine passes names alone; the device is filled in here.
      tryOpenVariables: names => hub.openVariables(device, names),
      tryStopVariables: names => hub.stopVariables(device, names),
      subscribeVariableStates: names => hub.subscribeVariableStates(device, names),
      unsubscribeVariableStates: names => hub.unsubscribeVariableStates(device, names),
    } as Partial<RemoteVariableProtocol> as RemoteVariableProtocol;
    const variableCommunicator = new RemoteVariableCommunicator(protocol, new ConsoleLoggerService());
    return {
      configStore: {
        viewStore: { getMainViewConfig: () => of({ config }) },
        historyDataStore: { getHistoryData },
      },
      variableCommunicator,
      permissionChecker: { isGranted: () => true },
      // The communicator is made for this one context, so it ends with it.
      dispose: () => variableCommunicator.dispose(),
    } as unknown as GuiContext;
  }
}

function getHistoryData(wanted: GetHistoryDataArgs): Observable<HistoryDataModel> {
  // Thanks to defer a request goes out on subscribing, not on the call, and again for each
  // subscriber. The device id comes after the spread, so it wins over one in the arguments.
  return defer(() => ask('VirtualDeviceHistoryData/PullHistoryData', { ...wanted, virtualDeviceId: device })).pipe(
    map(({ rows }) => ({ values: rows.map(({ time, values }: Row) => ({ time: DateTime.fromISO(time), values })) })),
  );
}

/** A device's logged rows in a virtual list, their time always in sight. */
@Component({
  selector: 'page-bare-rows',
  imports: [IonContent, IonRefresher, IonRefresherContent, ScrollingModule],
  template: `
    <ion-content [scrollY]="false">
      <ion-refresher slot="fixed"><ion-refresher-content /></ion-refresher>
      <cdk-virtual-scroll-viewport class="ion-content-scroll-host" itemSize="48" minBufferPx="192" maxBufferPx="384" style="height: 238px">
        <div *cdkVirtualFor="let row of rows()" class="row">
          <span>{{ row.time }}</span>
          <span>{{ row.values[0] }}</span>
        </div>
      </cdk-virtual-scroll-viewport>
    </ion-content>
  `,
  styles: `
    .row {
      display: flex;
      height: 48px;
      border-bottom: 1px solid silver;
    }
    span {
      flex: 1;
    }
    span:first-child {
      position: sticky;
      left: 0;
      background: white;
    }
  `,
})
class BareRowsPage {
  protected readonly rows = signal<Row[]>([]);

  constructor() {
    // One channel is asked for, which is why the template reads values[0]; the limit equals the
    // number of rows the app's list is grown to in bench/device.ts.
    const wanted = { virtualDeviceId: device, dataSourceCode: '1', limit: 2000, hdataItemName: 'H1', channelNames: ['pressure'] };
    void ask('VirtualDeviceHistoryData/PostByRowHistoryData', wanted).then(({ rows }) => this.rows.set(rows));
  }
}

@Component({ selector: 'app-root', imports: [IonApp, IonRouterOutlet], template: '<ion-app><ion-router-outlet /></ion-app>' })
class DeviceApp {
  constructor() {
    // The address has to be set before init, which starts the connection.
    AppConsts.communicationServiceBaseUrl = platformUrl;
    inject(VirtualDeviceSignalRService).init();
  }
}

// Transitions are off, so they don't add to the measured times. Hash addresses let the benchmark
// change pages by setting location.hash, without loading anew.
bootstrapApplication(DeviceApp, {
  providers: [
    provideIonicAngular({ mode: 'ios', animated: false }),
    provideRouter(
      [
        { path: '', component: BarePage },
        { path: 'screen', component: BareScreenPage },
        { path: 'rows', component: BareRowsPage },
      ],
      withHashLocation(),
    ),
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
  ],
}).catch(error => console.error(error));
