import { ElementRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationSkipped, Router } from '@angular/router';
import { filter } from 'rxjs';
import { coverOf } from './shown';

/** For a tab's page, which is asked anew by a tap on its tab: that leads nowhere new, so the page on screen isn't entered again. */
export function whenTappedAgain(renew: () => unknown): void {
  const element = inject<ElementRef<Element>>(ElementRef).nativeElement;
  inject(Router)
    .events.pipe(
      filter(event => event instanceof NavigationSkipped && !coverOf(element)),
      takeUntilDestroyed(),
    )
    .subscribe(renew);
}
