import { inject, Injectable } from '@angular/core';
import { catchError, forkJoin, Observable, of, ReplaySubject } from 'rxjs';
import {
  ReleasedMobileConfigureViewDto,
  VirtualDeviceConfigureViewServiceProxy,
} from '../../core/service-proxies/platform/virtual-device-configure-view.service-proxy';
import {
  GetReleasedConfigureInfoDto,
  VirtualDeviceConfigureServiceProxy,
} from '../../core/service-proxies/platform/virtual-device-configure.service-proxy';

export interface ReleasedScreen {
  info: GetReleasedConfigureInfoDto | null;
  mainView: ReleasedMobileConfigureViewDto | null;
}

/** How long an answer that was asked for ahead may wait for its page. */
const longestWait = 5000;

/** What is published to be shown of a device. */
@Injectable({ providedIn: 'root' })
export class ReleasedScreens {
  private readonly configurations = inject(VirtualDeviceConfigureServiceProxy);
  private readonly views = inject(VirtualDeviceConfigureViewServiceProxy);
  private ahead?: { id: number; since: number; answer: Observable<ReleasedScreen> };

  /** Asks for the screen of a device whose page is only being built. The next `get` has the answer. */
  askAhead(id: number): void {
    const answer = new ReplaySubject<ReleasedScreen>(1);
    this.ask(id).subscribe(answer);
    this.ahead = { id, since: Date.now(), answer };
  }

  get(id: number): Observable<ReleasedScreen> {
    const { ahead } = this;
    this.ahead = undefined;
    return ahead?.id === id && Date.now() - ahead.since < longestWait ? ahead.answer : this.ask(id);
  }

  /** Both at once: the screen waits for the slower one. A drawing that didn't come is asked for again by the engine, which knows why. */
  private ask(id: number): Observable<ReleasedScreen> {
    return forkJoin({
      info: this.configurations.getReleasedConfigureInfo(id),
      mainView: this.views.getReleasedConfigureMainView(id).pipe(catchError(() => of(null))),
    });
  }
}
