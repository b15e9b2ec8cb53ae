/*
 * Shows one line of a list from its inputs: a code, an optional badge, an optional description and
 * a time. The badge and the description are rendered only when they are given. The row holds no
 * state of its own and tells its parent nothing.
 */
import { Component, computed, input } from '@angular/core';
import { DateTime } from 'luxon';
import { AppComponentBase } from '../../../share/app-component-base';
import { Badge } from '../../../share/badge';
import { phoneTimeText } from '../../../share/dates';

/** A repair or an older work order in a list. */
@Component({
  selector: 'work-row',
  template: `
    <div class="head">
      <span class="code">{{ code() }}</span>
      @if (badge(); as badge) {
        <span class="badge" [class.dark]="badge.isDark" [style.background]="badge.color">{{ l(badge.name) }}</span>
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

  /**
   * Worked out again when the time changes. Undefined and null go to phoneTimeText as they are.
   */
  protected readonly timeText = computed(() => phoneTimeText(this.time()));
}
