import { ElementRef, Injectable } from '@angular/core';
import { Observable } from 'rxjs';

export type ToggleView = (viewIndex: number, parentContainerId: string, el: ElementRef<HTMLElement>) => Observable<void>;

/** How each engine component on the page replaces its screen by another of the same configuration. */
@Injectable()
export class ViewService {
  readonly toggleViews = new WeakMap<ElementRef<HTMLElement>, ToggleView>();
}
