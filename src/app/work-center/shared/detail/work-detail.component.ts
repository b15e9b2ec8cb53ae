import { Component, input, model, output, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { AppComponentBase } from '../../../share/app-component-base';
import { Loaded } from '../../../share/calls/loaded';
import { AwaitedComponent } from '../../../share/no-data/awaited.component';
import { PageHeaderComponent } from '../../../share/page-header/page-header.component';
import { DeviceSummaryComponent } from '../device-summary/device-summary.component';

/**
 * The frame of a page for one repair or work order: its device, what is known of it or its progress, and what can be done with it.
 * What has the attribute `end` stands at the end of the bar.
 */
@Component({
  selector: 'work-detail',
  imports: [AwaitedComponent, DeviceSummaryComponent, IonButton, IonContent, IonFooter, PageHeaderComponent],
  templateUrl: './work-detail.component.html',
  styleUrl: './work-detail.component.scss',
})
export class WorkDetailComponent extends AppComponentBase {
  /** What it is about. The first tab shows it once it is there, and asks for it again when tapped again. */
  readonly of = input.required<Loaded<unknown>>();
  /** The key of what stands there when the server knows nothing of it. */
  readonly emptyText = input('NoData');
  readonly title = input.required<string>();
  readonly fallback = input.required<string>();
  readonly deviceName = input<string>();
  readonly serialNumber = input<string>();
  readonly deviceState = input<number>();
  /** The keys of their names. */
  readonly tabs = input(['Repair.DetailInfo', 'Repair.Progress']);
  /** Which of them is shown, by its number. */
  readonly tab = model(0);
  /** The key of what the button below says; without one, there is none. */
  readonly action = input<string>();
  /** Whether the button can't be pressed. */
  readonly isHeld = input(false);
  readonly act = output();

  private readonly header = viewChild.required(PageHeaderComponent);

  protected choose(tab: number): void {
    if (tab || this.tab()) this.tab.set(tab);
    else this.of().reload();
  }

  goBack(): Promise<void> {
    return this.header().goBack();
  }
}
