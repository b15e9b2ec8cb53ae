import { computed, inject, linkedSignal, untracked } from '@angular/core';
import { LocalStorageUtilsService } from '../../../../../abp/storage/local-storage-utils.service';
import { LocalizationService } from '../../../../core/localization/localization.service';
import { ToastService } from '../../../../core/message/toast.service';
import {
  DataTypes,
  MobileReleasedVariableDto,
  ReleasedVariableServiceProxy,
} from '../../../../core/service-proxies/platform/released-variable.service-proxy';
import { Loaded, loaded } from '../../../../share/calls/loaded';

const most = 10;

interface ChoiceOptions {
  /** Where the choice is kept for the next time. */
  storageKey: () => string;
  /** How many are shown to those who have never chosen. */
  standard: number;
  dataTypes?: DataTypes[];
  /** What is kept of those chosen. */
  keep(chosen: MobileReleasedVariableDto[]): unknown;
}

/** The names in a kept choice; none where there is nothing to be read. */
export function keptNames(text: string | null): string[] {
  try {
    const kept: unknown = JSON.parse(text ?? '');
    return Array.isArray(kept) ? kept.map(each => each?.name ?? each) : [];
  } catch {
    return [];
  }
}

/** Which of a device's stored variables are shown. Made in an injection context. */
export class VariableChoice {
  private readonly storage = inject(LocalStorageUtilsService);
  private readonly toast = inject(ToastService);

  readonly answer: Loaded<MobileReleasedVariableDto[] | undefined>;
  readonly variables = computed(() => this.answer.value() ?? []);
  private readonly ticked = linkedSignal({ source: this.variables, computation: () => this.kept() });
  readonly chosen = computed(() => this.variables().filter(({ name }) => this.ticked().has(name)));
  readonly groups = computed(() =>
    [...new Set(this.variables().map(({ variableGroupName }) => variableGroupName))].map(name => {
      const variables = this.variables().filter(({ variableGroupName }) => variableGroupName === name);
      return { name, variables, chosen: variables.filter(variable => this.ticked().has(variable.name)).length };
    }),
  );
  /** The groups of those that are shown to people who have never chosen; none for others. */
  readonly standardGroups = computed(() => {
    const shown = this.keptNames().length ? [] : this.variables().slice(0, this.options.standard);
    return shown.map(({ variableGroupName }) => variableGroupName);
  });

  constructor(
    virtualDeviceId: () => number | undefined,
    private readonly options: ChoiceOptions,
  ) {
    const variables = inject(ReleasedVariableServiceProxy);
    this.answer = loaded(virtualDeviceId, id => variables.getAllVariables(id, true, options.dataTypes, 'name asc'));
  }

  has({ name }: MobileReleasedVariableDto): boolean {
    return this.ticked().has(name);
  }

  /** Ticks a variable or takes it back, unless that were too many or none. */
  tick({ name }: MobileReleasedVariableDto): void {
    const ticked = new Set(this.chosen().map(each => each.name));
    if (!ticked.delete(name)) ticked.add(name);
    if (this.isFit(ticked.size)) this.ticked.set(ticked);
  }

  /** Tells the user when there are too many, or none although there are some to choose. */
  isFit(count = this.chosen().length): boolean {
    const fault = count > most ? 'MaxSize10Variable' : count < 1 && this.variables().length > 0 && 'MinSize1Variable';
    if (fault) void this.toast.warn(LocalizationService.getString(`Dashboard.${fault}`));
    return !fault;
  }

  reset(): void {
    this.ticked.set(this.first(1));
  }

  /** Takes up what another place has kept since. */
  restore(): void {
    this.ticked.set(untracked(() => this.kept()));
  }

  keep(): void {
    if (this.chosen().length) this.storage.setCookieValue(this.options.storageKey(), JSON.stringify(this.options.keep(this.chosen())));
  }

  private kept(): ReadonlySet<string> {
    const names = this.keptNames();
    return names.length ? new Set(names) : this.first(this.options.standard);
  }

  /** Another device's choice may name nothing that this one has. */
  private keptNames(): string[] {
    const names = keptNames(this.storage.getCookieValue(this.options.storageKey()));
    return names.filter(kept => this.variables().some(({ name }) => name === kept));
  }

  private first(count: number): ReadonlySet<string> {
    return new Set(this.variables().flatMap(({ name }, index) => (index < count ? name : [])));
  }
}
