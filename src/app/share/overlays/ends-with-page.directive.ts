import { DestroyRef, Directive, ElementRef, inject } from '@angular/core';

/** The toolkit closes a modal whose page goes, but not one that is just coming up: that would stay, and nothing would close it. */
@Directive({ selector: 'ion-modal' })
export class EndsWithPageDirective {
  constructor() {
    const modal = inject<ElementRef<HTMLIonModalElement>>(ElementRef).nativeElement;
    inject(DestroyRef).onDestroy(() => modal.addEventListener('didPresent', () => void modal.dismiss()));
  }
}
