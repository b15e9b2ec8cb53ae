import { Component, input } from '@angular/core';
import { AppComponentBase } from '../../../share/app-component-base';

export interface Fact {
  /** The key of its name. */
  label: string;
  value: string | null | undefined;
  /** A press calls it. */
  isPhoneNumber?: boolean;
}

/** What is known of a thing, line by line, under a heading where there is one. */
@Component({
  selector: 'fact-lines',
  template: `
    @if (heading()) {
      <h2 class="section-title">{{ l(heading()) }}</h2>
    }
    @for (fact of facts(); track fact.label) {
      <p>
        <span>{{ l(fact.label) }}：</span>
        @if (fact.isPhoneNumber && fact.value) {
          <a [href]="'tel:' + fact.value">{{ fact.value }}</a>
        } @else {
          <b>{{ fact.value }}</b>
        }
      </p>
    }
    <ng-content />
  `,
  styleUrl: './facts.component.scss',
})
export class FactsComponent extends AppComponentBase {
  readonly heading = input('');
  readonly facts = input<readonly Fact[]>([]);
}
