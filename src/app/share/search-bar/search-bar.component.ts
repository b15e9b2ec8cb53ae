import { booleanAttribute, Component, input, model, output } from '@angular/core';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';
import { isSpelling } from '../utils/is-spelling';

/** A text to look for. It is looked for when the user says so, by the keyboard's search key, or has cleared it. */
@Component({
  selector: 'app-search-bar',
  imports: [IonSearchbar],
  template: `
    <ion-searchbar
      #field
      enterkeyhint="search"
      [disabled]="disabled()"
      [placeholder]="placeholder()"
      [value]="text() ?? ''"
      (ionInput)="text.set($event.detail.value ?? '')"
      (keydown.enter)="search($event, field)"
      (ionClear)="clear()"
    />
  `,
  styleUrl: './search-bar.component.scss',
})
export class SearchBarComponent {
  /** Undefined until something is typed. */
  readonly text = model<string>();
  /** What the text is once it has been cleared: some servers are asked by an empty one then, others by none. */
  readonly cleared = input<string>();
  readonly placeholder = input('');
  readonly disabled = input(false);
  /** What was found stays when the text is cleared. */
  readonly keyOnly = input(false, { transform: booleanAttribute });
  readonly lookUp = output();

  protected search(event: Event, field: IonSearchbar): void {
    if (isSpelling(event as KeyboardEvent)) return;
    // On a phone the keyboard covers what was found.
    void field.getInputElement().then(input => input.blur());
    this.lookUp.emit();
  }

  protected clear(): void {
    this.text.set(this.cleared());
    if (!this.keyOnly()) this.lookUp.emit();
  }
}
