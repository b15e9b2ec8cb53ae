/*
 * Turns fetched screens into view models. Both the main screen and those asked for by index pass
 * through remember, which fills the cache that getViewConfig reads first; the two lookups by
 * configure view go to the protocol on each subscription.
 */
import { map, Observable, of } from 'rxjs';
import { ViewModel, ViewStore } from '../../config/view';
import { StringifyingMap } from '../../core/stringifying-map';
import { RemoteView, RemoteViewProtocol } from '../remote-protocols';

/** Fetches screens and keeps those that can be asked for again by their index. */
export class RemoteViewStore implements ViewStore {
  private readonly viewConfigCache = new StringifyingMap<number | undefined, ViewModel>(JSON.stringify);

  constructor(private readonly remoteViewProtocol: RemoteViewProtocol) {}

  getMainViewConfig(): Observable<ViewModel> {
    // The main screen's index is known only from the answer, so this always fetches, but spares a
    // later getViewConfig for that index its request.
    return this.remoteViewProtocol.getReleasedMainView().pipe(map(view => this.remember(view.viewIndex, view)));
  }

  getViewConfig(viewIndex: number): Observable<ViewModel> {
    const known = this.viewConfigCache.get(viewIndex);
    // Kept under the index asked for, whatever index the answer carries.
    return known ? of(known) : this.remoteViewProtocol.getReleasedView(viewIndex).pipe(map(view => this.remember(viewIndex, view)));
  }

  getViewConfigByConfigureViewId(configureViewId: number): Observable<ViewModel> {
    return this.remoteViewProtocol.getViewConfigByConfigureViewId(configureViewId).pipe(map(view => new ViewModel(view.content)));
  }

  getViewConfigByConfigureViewCode(configureViewCode: string): Observable<ViewModel> {
    return this.remoteViewProtocol.getViewConfigByConfigureViewCode(configureViewCode).pipe(map(view => new ViewModel(view.content)));
  }

  private remember(viewIndex: number | undefined, view: RemoteView): ViewModel {
    const model = new ViewModel(view.content);
    this.viewConfigCache.set(viewIndex, model);
    return model;
  }
}
