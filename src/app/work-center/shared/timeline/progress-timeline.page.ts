/*
 * Draws the events it is given as list items, each with an icon chosen by its state. It neither
 * sorts nor translates them, so whoever builds the events has to put them into order and into
 * words first.
 */
import { Component, input } from '@angular/core';
import { ProgressEvent, ProgressEventState } from './progress-event';

const icons: Record<number, string | undefined> = {
  [ProgressEventState.Start]: 'start-icon',
  [ProgressEventState.Processing]: 'processing-icon',
  [ProgressEventState.End]: 'end-icon',
};

/** The course of a work item, event by event, in the order given. */
@Component({
  selector: 'progress-timeline',
  template: `
    @for (event of events(); track $index) {
      <li>
        <i [class]="getIconClass(event)"></i>
        <p>
          <b>{{ event.title }}</b>
          <time>{{ event.time }}</time>
        </p>
        <p>
          <span class="handler">{{ event.handler }}</span>
          <span>{{ event.content }}</span>
        </p>
        @if (event.details) {
          <blockquote>{{ event.details }}</blockquote>
        }
      </li>
    }
  `,
  styleUrl: './progress-timeline.page.scss',
  host: { role: 'list' },
})
export class ProgressTimelinePage {
  readonly events = input<readonly ProgressEvent[]>([]);

  /**
   * A state without an entry in `icons` gets no class instead of the text "undefined": 2 gives
   * `end-icon`, 3 gives an empty string.
   */
  protected getIconClass({ state }: ProgressEvent): string {
    return icons[state] ?? '';
  }
}
