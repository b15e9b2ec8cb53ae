import { Component, input, output } from '@angular/core';
import type { RefresherCustomEvent } from '@ionic/angular';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import type { RowSource } from '../calls/paged-list';

/** Within an `ion-content`: pulled down, it asks for a list's first rows anew. */
@Component({
  selector: 'pull-down',
  imports: [IonRefresher, IonRefresherContent],
  template: `
    <!-- Begins when the finger lets go: begun under it, it would come again and again for as long as the list is held down. -->
    <ion-refresher slot="fixed" [pullFactor]="0.75" [pullMax]="10000" [disabled]="disabled()" (ionRefresh)="refresh($event)">
      <ion-refresher-content />
    </ion-refresher>
  `,
  host: { slot: 'fixed', style: 'display: contents' },
})
export class PullDownComponent {
  readonly list = input.required<RowSource>();
  readonly disabled = input(false);
  /** Besides the list, what else the page shows is to be had anew. */
  readonly pulled = output();

  protected async refresh({ detail }: RefresherCustomEvent): Promise<void> {
    this.pulled.emit();
    const settled = this.list().refresh();
    // Without rows, the list itself says that they are on their way.
    if (!this.list().coming()) await settled;
    detail.complete();
  }
}
