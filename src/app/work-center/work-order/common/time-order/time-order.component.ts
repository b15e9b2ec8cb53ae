import { Component, computed, input, model } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { swapVerticalOutline } from 'ionicons/icons';
import { AppComponentBase } from '../../../../share/app-component-base';

/** Turns a list of tickets round. It names the order that the next tap brings. */
@Component({
  selector: 'time-order',
  imports: [IonIcon],
  template: `
    <button type="button" class="sort" (click)="isAscending.set(!order())">
      {{ l(order() ? 'WorkOrder.TimeGoesFromNearToFar' : 'WorkOrder.TimeGoesFromFarToNear') }}
      <ion-icon name="swap-vertical-outline" />
    </button>
  `,
  styles: `
    :host {
      display: flex;
      /* Goes below the chips where its words would stand one by one. */
      flex: 1 0 min(6.5rem, 100%);
      justify-content: flex-end;
    }

    :host([below]) {
      /* Its words have room enough above them. */
      margin-top: -6px;
      padding: 0 12px 6px;
    }

    .sort {
      display: flex;
      align-items: center;
      gap: 4px;
      min-height: 44px;
      padding: 0;
      background: none;
      color: var(--default-text-color2);
      font: inherit;
      font-size: 0.8125rem;
      line-height: 1.2;
      text-align: end;
    }

    ion-icon {
      flex: none;
    }
  `,
})
export class TimeOrderComponent extends AppComponentBase {
  /** Undefined for the server's own order, which no tap brings back. */
  readonly isAscending = model<boolean>();
  /** What the server's own order counts as. */
  readonly beginsAscending = input(false);

  protected readonly order = computed(() => this.isAscending() ?? this.beginsAscending());

  constructor() {
    super();
    addIcons({ swapVerticalOutline });
  }
}

/** The order as the lists of the user's own tickets are asked for it. */
export function byChange(isAscending: boolean | undefined): string | undefined {
  return isAscending === undefined ? undefined : `lastModificationTime ${isAscending ? 'ASC' : 'DESC'}`;
}
