import { Component, computed, input } from '@angular/core';
import type { Json } from '../../../../core/service-proxies/kit/record';
import type { TicketDto } from '../../../../core/service-proxies/ticket/ticket.records';
import { phoneTimeText } from '../../../../share/dates';
import { readTime } from '../../step-form/form-times';

/** One ticket of a list. What stands in the element is shown between its name and its code; with the attribute `mark`, at the right. */
@Component({
  selector: 'ticket-row',
  template: `
    <div class="line">
      <span class="name">{{ ticket().templateName }}</span>
      <ng-content select="[mark]" />
    </div>
    <span class="name"><ng-content /></span>
    <div class="line small">
      <span class="name">{{ ticket().code }}</span>
      <time>{{ timeText() }}</time>
    </div>
  `,
  styleUrl: './ticket-row.component.scss',
})
export class TicketRowComponent {
  readonly ticket = input.required<Pick<Json<TicketDto>, 'templateName' | 'code'>>();
  readonly time = input<string | null>();

  protected readonly timeText = computed(() => phoneTimeText(readTime(this.time(), 'utc')));
}
