/*
 * Puts the table of current values into the full-screen frame, with a menu that filters by data
 * source, group, data type and access. Group, data type and access are bound straight to the
 * panel. The source is kept here as well, because the panel filters by its name while the groups
 * refer to its code; `chooseSource` translates between the two. Which sources and groups a device
 * has is loaded from the server.
 */
import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { RealTimeVariableServiceProxy } from '../../../../core/service-proxies/platform/real-time-variable.service-proxy';
import { AppComponentBase } from '../../../../share/app-component-base';
import { loaded } from '../../../../share/calls/loaded';
import { ChipsComponent } from '../../../../share/chips/chips.component';
import { DashboardFullscreenComponent } from '../shared/dashboard-fullscreen.component';
import { EnumVariableDataType, EnumVariableRwType, HvCurrentDataPage } from './hv-current-data.page';

@Component({
  selector: 'app-cur-data-fullscreen',
  imports: [ChipsComponent, DashboardFullscreenComponent, HvCurrentDataPage],
  template: `
    <hv-dashboard-fullscreen [title]="l('Dashboard.CurrentData')" (reload)="panel.list.refresh()" (clear)="reset(panel)">
      <hv-current-data #panel [virtualDeviceId]="virtualDeviceId()" />
      <ng-container menu>
        <h2>{{ l('Dashboard.DataSource') }}</h2>
        <choice-chips
          canBeNone
          verbatim
          [choices]="sources()"
          [perRow]="2"
          [value]="source()"
          (valueChange)="chooseSource(panel, $event)"
        />
        <details open>
          <summary>{{ l('Dashboard.Group') }}</summary>
          <choice-chips canBeNone verbatim [choices]="groups()" [(value)]="panel.variableGroupName" />
        </details>
        <h2>{{ l('Dashboard.VariableDataType') }}</h2>
        <choice-chips canBeNone [choices]="dataTypes" [(value)]="panel.dataType" />
        <h2>{{ l('Dashboard.VariableRwType') }}</h2>
        <choice-chips canBeNone [choices]="rwTypes" [(value)]="panel.rwType" />
      </ng-container>
    </hv-dashboard-fullscreen>
  `,
})
export class CurrentDataFullscreenComponent extends AppComponentBase {
  private readonly variables = inject(RealTimeVariableServiceProxy);

  readonly virtualDeviceId = input.required<number>();

  /**
   * Has no value until the answer is there, so both lists below fall back to an empty one.
   */
  private readonly choices = loaded(this.virtualDeviceId, id => this.variables.getRealTimeDataFilter(id), { isAside: true });
  protected readonly sources = computed(() =>
    (this.choices.value()?.dataSources ?? []).map(({ code, displayName }) => ({ value: code, name: displayName })),
  );
  /** The first one decides from the start which groups are offered; it only narrows the rows once it has been tapped. */
  protected readonly source = linkedSignal<string | undefined>(() => this.sources()[0]?.value);
  /**
   * Depends on the marked source, not on the panel's filter. With sources A and B and A marked,
   * only the groups whose code is A are offered.
   */
  protected readonly groups = computed(() =>
    (this.choices.value()?.variableGroups ?? [])
      .filter(({ dataSourceCode }) => dataSourceCode === this.source())
      .map(({ variableGroupName }) => ({ value: variableGroupName, name: variableGroupName })),
  );
  /**
   * These names are keys of texts, unlike those of sources and groups, which come from the server
   * and whose chips are therefore `verbatim`.
   */
  protected readonly dataTypes = [
    { value: EnumVariableDataType.Int32, name: 'Dashboard.Int32' },
    { value: EnumVariableDataType.Float, name: 'Dashboard.Float' },
    { value: EnumVariableDataType.Bool, name: 'Dashboard.Bool' },
    { value: EnumVariableDataType.String, name: 'Dashboard.String' },
  ];
  protected readonly rwTypes = [
    { value: EnumVariableRwType.Write, name: 'Dashboard.Write' },
    { value: EnumVariableRwType.Read, name: 'Dashboard.Read' },
    { value: EnumVariableRwType.ReadWrite, name: 'Dashboard.ReadWrite' },
  ];

  /**
   * Keeps the mark and the panel's filter together. An undefined code finds no source, so the
   * panel's name becomes undefined too and the rows are no longer narrowed by source.
   */
  protected chooseSource(panel: HvCurrentDataPage, code: string | undefined): void {
    this.source.set(code);
    panel.dataSourceName.set(this.sources().find(({ value }) => value === code)?.name);
    // Its groups are no longer offered: nothing would show why rows are missing.
    panel.variableGroupName.set(undefined);
  }

  /**
   * Goes back to the state at the start: the first source is marked and offers its groups, while
   * the panel is asked for no source at all. Resetting the panel alone would leave the mark, and
   * with it the offered groups, where they were.
   */
  protected reset(panel: HvCurrentDataPage): void {
    this.source.set(this.sources()[0]?.value);
    panel.reset();
  }
}
