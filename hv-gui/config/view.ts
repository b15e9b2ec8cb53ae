import { Observable } from 'rxjs';

/** One screen of a published configuration. Without a `config` the screen isn't released. */
export class ViewModel {
  constructor(
    /** The screen's SVG document. */
    readonly config?: string,
  ) {}
}

export interface ViewStore {
  getMainViewConfig(): Observable<ViewModel>;
  getViewConfig(viewIndex: number): Observable<ViewModel>;
  getViewConfigByConfigureViewId(configureViewId: number): Observable<ViewModel>;
  getViewConfigByConfigureViewCode(configureViewCode: string): Observable<ViewModel>;
}
