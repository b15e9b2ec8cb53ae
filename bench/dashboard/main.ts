/*
 * Puts three functions on the global object for a benchmark to call from outside: a chart of
 * curves, a virtual table of rows and texts that follow a socket. Each replaces whatever the body
 * held, so they can follow one another in the same page. The first two fetch their data over HTTP
 * with a bearer token, while the third speaks the hub's message protocol by hand over a WebSocket.
 */
import { ScrollingModule } from '@angular/cdk/scrolling';
import { Component, signal } from '@angular/core';
import { bootstrapApplication } from '@angular/platform-browser';
import { LineChart } from 'echarts/charts';
import { DataZoomComponent, GridComponent, LegendComponent, TooltipComponent } from 'echarts/components';
import { init, use } from 'echarts/core';
import { SVGRenderer } from 'echarts/renderers';

// The modular build of the chart library knows just what is registered here, so a part that an
// option in drawCurves needs has to be added before init.
use([DataZoomComponent, GridComponent, LegendComponent, LineChart, SVGRenderer, TooltipComponent]);

interface Row {
  time: string;
  values: unknown[];
}

/** What a virtual table costs by itself, its cells cut to one line and the time always in sight. */
@Component({
  selector: 'app-root',
  imports: [ScrollingModule],
  template: `
    <cdk-virtual-scroll-viewport itemSize="30" minBufferPx="180" maxBufferPx="360">
      <div class="row" *cdkVirtualFor="let row of rows()">
        <span>{{ row.time }}</span>
        @for (value of row.values; track $index) {
          <span>{{ value }}</span>
        }
      </div>
    </cdk-virtual-scroll-viewport>
  `,
  styles: `
    cdk-virtual-scroll-viewport {
      height: 800px;
    }
    .row {
      display: flex;
      width: 1500px;
      height: 30px;
      border-bottom: 1px solid silver;
    }
    span {
      overflow: hidden;
      width: 140px;
      text-overflow: ellipsis;
      white-space: nowrap;
    }
    span:first-child {
      position: sticky;
      left: 0;
      background: white;
    }
  `,
})
class BareTable {
  readonly rows = signal<Row[]>([]);
}

const api = (platformUrl: string, token: string) => async (operation: string) => {
  const headers = { Authorization: `Bearer ${token}` };
  return (await (await fetch(`${platformUrl}/api/services/mobile/${operation}`, { headers })).json()).result;
};

/** The chart library alone, given the answers as they come. */
async function drawCurves(platformUrl: string, token: string, names: string[]): Promise<void> {
  const ask = api(platformUrl, token);
  // Promise.all keeps the order of the names, whichever answer comes first, so that names[index]
  // below fits its curve.
  const curves: { timeStamp: string; value: number }[][] = await Promise.all(
    names.map(name => ask(`HistoryVariableData/GetHistoricalCurveDataByVariable?VirtualDeviceId=100001&VariableName=${name}`)),
  );
  const box = document.createElement('div');
  // The chart takes its size from the element when it is made, and an empty div has no height of
  // its own.
  box.style.height = '700px';
  document.body.replaceChildren(box);
  // The zoom opens on the first fifth, so 5000 evenly spaced points start with about 1000 in view.
  init(box, undefined, { renderer: 'svg' }).setOption({
    animation: false,
    grid: {},
    legend: {},
    tooltip: { trigger: 'axis' },
    xAxis: { type: 'time' },
    yAxis: { type: 'value', scale: true },
    dataZoom: [{ type: 'inside', start: 0, end: 20 }],
    series: curves.map((points, index) => ({
      type: 'line',
      name: names[index],
      showSymbol: false,
      sampling: 'minmax',
      areaStyle: { opacity: 0.15 },
      data: points.map(({ timeStamp, value }) => [timeStamp, value]),
    })),
  });
}

async function showTable(platformUrl: string, token: string, query: string): Promise<void> {
  const rows: Row[] = await api(platformUrl, token)(`HistoryVariableData/GetVariablesHistoryData?${query}`);
  // Angular looks for the app-root element when it starts, so it has to be in the document first.
  document.body.replaceChildren(document.createElement('app-root'));
  (await bootstrapApplication(BareTable)).components[0].instance.rows.set(rows);
}

/** Writes what is pushed into text nodes. */
async function followValues(platformUrl: string, token: string, variables: string[]): Promise<void> {
  const texts = new Map(variables.map(name => [name, document.createTextNode('')]));
  document.body.replaceChildren(
    ...[...texts.values()].map(text => {
      const row = document.createElement('div');
      row.append(text);
      return row;
    }),
  );
  // Replacing the first 'http' also turns 'https' into 'wss'.
  const socket = new WebSocket(`${platformUrl.replace('http', 'ws')}/signalr-hub?enc_auth_token=${encodeURIComponent(token)}`);
  await new Promise(opened => (socket.onopen = opened));
  const send = (message: object) => socket.send(`${JSON.stringify(message)}\u001e`);
  socket.onmessage = ({ data }) => {
    // One frame may carry several messages, and the closing separator leaves an empty last piece
    // to drop. The handshake's answer has no target and passes by.
    for (const message of data.split('\u001e').filter(Boolean)) {
      const { target, arguments: given } = JSON.parse(message);
      if (target === 'virtualDeviceVariablesChanged') texts.get(given[1].halvaneVariableName)!.data = given[1].value;
    }
  };
  // The handshake has to be the first message; type 1 then calls a method of the hub.
  send({ protocol: 'json', version: 1 });
  send({ type: 1, invocationId: '1', target: 'SubscribeVariableValues', arguments: [{ virtualDeviceId: 100001, variables, appId: '' }] });
}

Object.assign(globalThis, { bare: { drawCurves, showTable, followValues } });
