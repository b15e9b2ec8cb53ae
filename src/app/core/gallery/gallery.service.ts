import { inject, Injectable } from '@angular/core';
import { map, Observable } from 'rxjs';
import { AbpIonicHttp } from '../../../abp/http/abp-ionic-http';
import { AppConsts } from '../../share/app-consts';

/** The gallery's description of a picture that changes with the state of what it shows. */
export interface GraphConfig {
  states: { id: number; type: string; url: string }[];
}

/** The pictures that published screens are made of, as files of the platform. */
@Injectable({ providedIn: 'root' })
export class GalleryService {
  private readonly http = inject(AbpIonicHttp);

  static get baseUrl(): string {
    return `${AppConsts.remoteServiceBaseUrl}/gallery`;
  }

  getGraphConfigUrl(graphId: number | string): string {
    return this.getAbsoluteStateUrl(graphId, 'index.json');
  }

  getGraphConfig(graphId: number | string): Observable<GraphConfig> {
    return this.http.get(this.getGraphConfigUrl(graphId), { cache: 'default' }).pipe(map(reply => reply.data as GraphConfig));
  }

  /** The address of one of the graph's files. Nothing in it is encoded: the files are named as the platform names them. */
  getAbsoluteStateUrl(graphId: number | string, relativeUrl: string): string {
    return `${GalleryService.baseUrl}/${graphId}/${relativeUrl}`;
  }
}
