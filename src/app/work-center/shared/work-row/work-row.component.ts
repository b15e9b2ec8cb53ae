import { Component, computed, input } from '@angular/core';
import { DateTime } from 'luxon';
import { AppComponentBase } from '../../../share/app-component-base';
import { phoneTimeText } from '../../../share/dates';

/** The key of a state's name, and its colour. */
export interface Badge {
  text: string;
  color: string;
}

/** A repair or an older work order in a list. */
@Component({
  selector: 'work-row',
  template: `
    <div class="head">
      <span class="code">{{ code() }}</span>
      @if (badge(); as badge) {
        <span class="badge" [style.background]="badge.color">{{ l(badge.text) }}</span>
      }
    </div>
    @if (description()) {
      <div class="description">{{ description() }}</div>
    }
    <time>{{ timeText() }}</time>
    <svg viewBox="0 0 24 24"><path d="m9 5 7 7-7 7" /></svg>
  `,
  styleUrl: './work-row.component.scss',
})
export class WorkRowComponent extends AppComponentBase {
  readonly code = input<string>();
  readonly badge = input<Badge>();
  readonly description = input<string>();
  readonly time = input<DateTime | null>();

  protected readonly timeText = computed(() => phoneTimeText(this.time()));
}
