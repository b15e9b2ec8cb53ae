/*
 * Offers two ways to receive a device's pushed values, the app's own service and a bare socket,
 * and a shared counter that tells how many have come. A benchmark calls one way per page and then
 * polls the count.
 */
import { createApplication } from '@angular/platform-browser';
import { firstValueFrom } from 'rxjs';
import { VirtualDeviceSignalRService } from '../../src/app/share/virtual-device/virtual-device-signalr.service';
import { AppConsts } from '../../src/app/share/app-consts';

const device = 100_001;
const variables = ['pressure'];
let received = 0;

/** Each way follows the same variable and counts its values. */
const ways = {
  async ours(platformUrl: string) {
    AppConsts.communicationServiceBaseUrl = platformUrl;
    const hub = (await createApplication()).injector.get(VirtualDeviceSignalRService);
    // Listening starts before init, so the connection's first report can't slip by.
    const up = firstValueFrom(hub.connected);
    hub.init();
    await up;
    // Subscribed before the variables are opened, to catch their first values. One event may carry
    // several, so their number is added.
    hub.variableValuesChanged.subscribe(({ values }) => (received += values.length));
    hub.openVariables(device, variables);
  },
  async bare(platformUrl: string) {
    const token = encodeURIComponent(localStorage.getItem('enc_auth_token') ?? '');
    const socket = new WebSocket(`${platformUrl.replace('http', 'ws')}/signalr-hub?enc_auth_token=${token}`);
    await new Promise(opened => (socket.onopen = opened));
    const send = (message: object) => socket.send(`${JSON.stringify(message)}\u001e`);
    socket.onmessage = ({ data }) => {
      for (const text of data.split('\u001e').filter(Boolean)) {
        if (JSON.parse(text).target === 'virtualDeviceVariablesChanged') received++;
      }
    };
    send({ protocol: 'json', version: 1 });
    send({ type: 1, invocationId: '1', target: 'SubscribeVariableValues', arguments: [{ virtualDeviceId: device, variables, appId: '' }] });
  },
};

// The count is handed out through a function, as a copied number would stay at 0.
Object.assign(globalThis, { ways, received: () => received });
