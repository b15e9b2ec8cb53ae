import { Component, input, output } from '@angular/core';
import { PickBase, PickedComponent } from './picked.component';

/** Shows what is chosen elsewhere, such as on a page of its own. */
@Component({
  selector: 'app-pick-field',
  imports: [PickedComponent],
  template: '<app-picked [of]="this" [text]="text()" [isOpen]="false" (open)="open.emit()" (clear)="clear.emit()" />',
})
export class PickFieldComponent extends PickBase {
  readonly text = input('');
  readonly open = output();
  readonly clear = output();
}
