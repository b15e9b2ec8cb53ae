import { booleanAttribute, Component, computed, input, model, output, viewChild } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { swapVerticalOutline } from 'ionicons/icons';
import { AppComponentBase } from '../../../../share/app-component-base';
import { Chip, ChipsComponent } from '../../../../share/chips/chips.component';
import { PageHeaderComponent } from '../../../../share/page-header/page-header.component';
import { SearchBarComponent } from '../../../../share/search-bar/search-bar.component';

/** The bars above a list of tickets, or of what can be picked for one: a search, and choices where there are any. */
@Component({
  selector: 'list-header',
  imports: [ChipsComponent, IonIcon, PageHeaderComponent, SearchBarComponent],
  templateUrl: './list-header.component.html',
  styleUrl: './list-header.component.scss',
})
export class ListHeaderComponent<T> extends AppComponentBase {
  readonly title = input.required<string>();
  readonly fallback = input<string>();
  readonly placeholder = input('WorkOrder.PleaseEnter');
  /** Undefined until something is typed, and once it has been cleared. */
  readonly text = model<string>();
  readonly chips = input<Chip<T>[]>([]);
  readonly chip = model<T>();
  /** Whether a second tap on a chip leaves none chosen. */
  readonly canBeNone = input(false, { transform: booleanAttribute });
  /** Undefined for the server's own order, which no tap brings back. */
  readonly isAscending = model<boolean>();
  /** What the server's own order counts as. Without it, the order can't be chosen. */
  readonly beginsAscending = input<boolean>();
  /** The text is to be looked for. */
  readonly lookUp = output();

  private readonly header = viewChild.required(PageHeaderComponent);
  protected readonly order = computed(() => this.isAscending() ?? this.beginsAscending());

  constructor() {
    super();
    addIcons({ swapVerticalOutline });
  }

  goBack(): Promise<void> {
    return this.header().goBack();
  }
}

/** The order as the lists of the user's own tickets are asked for it. */
export function byChange(isAscending: boolean | undefined): string | undefined {
  return isAscending === undefined ? undefined : `lastModificationTime ${isAscending ? 'ASC' : 'DESC'}`;
}
