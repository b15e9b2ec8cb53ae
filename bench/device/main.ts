import { ScrollingModule } from '@angular/cdk/scrolling';
import { Component, inject, signal } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import {
  ConsoleLoggerService,
  GuiContext,
  GuiModule,
  RemoteVariableCommunicator,
  RemoteVariableProtocol,
  RemoteViewStore,
  Size,
} from '@marlune/hv-gui';
import { defer, map, NEVER } from 'rxjs';
import { AppConsts } from '../../src/app/share/app-consts';
import { VirtualDeviceSignalRService } from '../../src/app/share/virtual-device/virtual-device-signalr.service';

const device = 100_001;
const platformUrl = localStorage.getItem('hv.ws.url')!;

async function ask(operation: string, body?: object) {
  const headers = { Authorization: `Bearer ${localStorage.getItem('Abp.AuthToken')}` };
  const options = body && { method: 'POST', body: JSON.stringify(body) };
  const answer = await fetch(`${platformUrl}/api/services/mobile/${operation}`, { headers, ...options });
  return (await answer.json()).result;
}

/** What the engine and a virtual list cost by themselves: `#screen` shows a device's screen, `#rows` its logged rows. */
@Component({
  selector: 'app-root',
  imports: [GuiModule, ScrollingModule],
  host: { '(window:hashchange)': 'open()' },
  template: `
    @if (context(); as context) {
      <hv-gui displayMode="Mobile" resizeMode="Uniform" [context]="context" [size]="size" />
    }
    @if (rows().length) {
      <cdk-virtual-scroll-viewport itemSize="48" minBufferPx="192" maxBufferPx="384" style="height: 340px">
        <div *cdkVirtualFor="let row of rows()" style="height: 48px">{{ row.time }} {{ row.values[0] }}</div>
      </cdk-virtual-scroll-viewport>
    }
  `,
})
class DeviceApp {
  private readonly hub = inject(VirtualDeviceSignalRService);
  protected readonly size = new Size(390, 750);
  protected readonly context = signal<GuiContext | undefined>(undefined);
  protected readonly rows = signal<{ time: string; values: unknown[] }[]>([]);

  constructor() {
    AppConsts.communicationServiceBaseUrl = platformUrl;
    this.hub.init();
  }

  protected async open(): Promise<void> {
    this.context.set(undefined);
    if (location.hash === '#screen') {
      await Promise.all([
        ask(`VirtualDeviceConfigure/GetReleasedConfigureInfo?Id=${device}`),
        ask('VirtualDevice/IsBound', { id: device }),
      ]);
      this.context.set(this.createContext());
    } else if (location.hash === '#rows') {
      const wanted = { virtualDeviceId: device, dataSourceCode: '1', limit: 2000, hdataItemName: 'H1', channelNames: ['pressure'] };
      this.rows.set((await ask('VirtualDeviceHistoryData/PostByRowHistoryData', wanted)).rows);
    }
  }

  private createContext(): GuiContext {
    const { hub } = this;
    const getReleasedMainView = () =>
      defer(() => ask(`VirtualDeviceConfigureView/GetReleasedConfigureMainView?Id=${device}`)).pipe(
        map(({ viewIndex, releasedConfigure }) => ({ viewIndex, content: releasedConfigure })),
      );
    const protocol = {
      connected: hub.connected,
      variableValuesChanged: hub.variableValuesChanged.pipe(map(({ values }) => values)),
      variableStatesChanged: hub.variableStatesChanged.pipe(map(({ states }) => states)),
      virtualDeviceAlarmsChanged: NEVER,
      tryOpenVariables: names => hub.openVariables(device, names),
      tryStopVariables: names => hub.stopVariables(device, names),
      subscribeVariableStates: names => hub.subscribeVariableStates(device, names),
      unsubscribeVariableStates: names => hub.unsubscribeVariableStates(device, names),
    } as Partial<RemoteVariableProtocol> as RemoteVariableProtocol;
    const variableCommunicator = new RemoteVariableCommunicator(protocol, new ConsoleLoggerService());
    return {
      configStore: { viewStore: new RemoteViewStore({ getReleasedMainView } as never) },
      variableCommunicator,
      permissionChecker: { isGranted: () => true },
      dispose: () => variableCommunicator.dispose(),
    } as unknown as GuiContext;
  }
}

bootstrapApplication(DeviceApp).catch(error => console.error(error));
