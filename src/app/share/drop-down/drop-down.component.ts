import { booleanAttribute, Component, input, linkedSignal, model, untracked } from '@angular/core';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { addIcons } from 'ionicons';
import { chevronDown } from 'ionicons/icons';
import { AppComponentBase } from '../app-component-base';
import type { Chip } from '../chips/chips.component';

/** Narrows a list to one of several kinds, in little room. */
@Component({
  selector: 'drop-down',
  imports: [IonSelect, IonSelectOption],
  template: `
    <ion-select interface="popover" toggleIcon="chevron-down" [value]="value() ?? ''" (ionChange)="value.set($event.detail.value)">
      <ion-select-option value="">{{ l(all()) }}</ion-select-option>
      @for (choice of offered(); track choice.value) {
        <ion-select-option [value]="choice.value">{{ verbatim() ? choice.name : l(choice.name) }}</ion-select-option>
      }
    </ion-select>
  `,
  styles: `
    :host {
      flex: 1 0 min(7rem, 100%);
      min-width: 0;
    }

    ion-select {
      --padding-start: 12px;
      --padding-end: 10px;
      min-height: 44px;
      border-radius: 8px;
      background: white;
      color: var(--default-text-color1);
      font-size: 0.875rem;
    }

    ion-select::part(container) {
      flex: 1;
    }
  `,
})
export class DropDownComponent<T> extends AppComponentBase {
  readonly choices = input.required<readonly Chip<T>[]>();
  /** Undefined until the user has chosen; the empty text stands for all. */
  readonly value = model<T | ''>();
  /** The key of what the first choice says, which narrows nothing. */
  readonly all = input.required<string>();
  /** For words of the server, which may happen to be the key of a text. */
  readonly verbatim = input(false, { transform: booleanAttribute });

  /** One that is taken stays when it is no longer among the choices: the list is still narrowed to it. */
  protected readonly offered = linkedSignal<readonly Chip<T>[], readonly Chip<T>[]>({
    source: this.choices,
    computation: (choices, before) => {
      const isGone = ({ value }: Chip<T>) => value === untracked(this.value) && !choices.some(choice => choice.value === value);
      return [...choices, ...(before?.value.filter(isGone) ?? [])];
    },
  });

  constructor() {
    super();
    addIcons({ chevronDown });
  }
}
