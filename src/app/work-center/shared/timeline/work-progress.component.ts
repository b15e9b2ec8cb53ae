import { Component, computed, input } from '@angular/core';
import type { DateTime } from 'luxon';
import { rows } from '../../../core/service-proxies/kit/rows';
import { AppComponentBase } from '../../../share/app-component-base';
import { Loaded } from '../../../share/calls/loaded';
import { phoneTimeText } from '../../../share/dates';
import { AwaitedComponent } from '../../../share/no-data/awaited.component';
import { ProgressEvent, ProgressEventState } from './progress-event';
import { ProgressTimelinePage } from './progress-timeline.page';

/** How the steps of one state read: the keys of their title and of what was done. */
interface Step {
  title: string;
  content?: string;
  state: ProgressEventState;
  /** Which of the server's parameters holds a remark. */
  remark?: string;
}

export type Steps = Record<number, Step | undefined>;

interface Taken {
  state: number;
  handlerName: string;
  handleTime?: DateTime;
  parameters?: Record<string, unknown>;
}

const unknown: Step = { title: 'UnknowState', state: ProgressEventState.Processing };

/** The steps that a repair or a work order has gone through, as its server gives them. */
@Component({
  selector: 'work-progress',
  imports: [AwaitedComponent, ProgressTimelinePage],
  template: `
    @if (of().value()) {
      <progress-timeline [events]="events()" />
    } @else {
      <app-awaited [of]="of()" />
    }
  `,
  styles: `
    progress-timeline {
      margin: 12px;
      padding: 20px 16px 0;
      border-radius: 12px;
      background: white;

      &:empty {
        display: none;
      }
    }
  `,
})
export class WorkProgressComponent extends AppComponentBase {
  readonly of = input.required<Loaded<Taken[] | undefined>>();
  readonly steps = input.required<Steps>();
  readonly timeText = input(phoneTimeText);

  protected readonly events = computed(() => rows(this.of().value()).map(taken => this.eventOf(taken)));

  private eventOf({ state, handlerName, handleTime, parameters }: Taken): ProgressEvent {
    const step = this.steps()[state] ?? unknown;
    const content = step.content ? this.l(step.content) : '';
    const remark = step.remark ? String(parameters?.[step.remark] ?? '') : '';
    return new ProgressEvent(this.l(step.title), handlerName, content, this.timeText()(handleTime), step.state, remark);
  }
}
