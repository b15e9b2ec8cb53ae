import { inject, Injectable, Injector, runInInjectionContext, untracked } from '@angular/core';
import { map, merge, MonoTypeOperatorFunction, retry, throwError, timer } from 'rxjs';
import { LostConnection } from '../../../../abp/http/lost-connection';
import { rows } from '../../../core/service-proxies/kit/rows';
import { DictionaryServiceProxy } from '../../../core/service-proxies/ticket/dictionary.service-proxy';
import { Loaded, loaded } from '../../../share/calls/loaded';
import { VirtualDeviceSignalRService } from '../../../share/virtual-device/virtual-device-signalr.service';
import { dictionaryIds, FieldSettings } from '../step-form/form-fields';

/** An option of a choice field, as forms and as tickets name it. */
interface Option {
  id: string;
  value: string;
  name: string;
}

/** How often a service is asked that fails, and how long it is left alone in between, in milliseconds. */
const tries = 3;
const pause = 2000;
/** The same without a line, unless that is back before. */
const patience = 10_000;

/** A page provides this for the options of its choice fields. Many have the same, which are asked for once. */
@Injectable()
export class Dictionaries {
  private readonly service = inject(DictionaryServiceProxy);
  private readonly hub = inject(VirtualDeviceSignalRService);
  private readonly injector = inject(Injector);
  private readonly known = new Map<string | undefined, Loaded<Option[]>>();

  optionsOf(settings: FieldSettings): Loaded<Option[]> {
    const { valueSourceId } = settings;
    const options = this.known.get(valueSourceId) ?? untracked(() => runInInjectionContext(this.injector, () => this.load(settings)));
    this.known.set(valueSourceId, options);
    return options;
  }

  private load(settings: FieldSettings): Loaded<Option[]> {
    const ids = dictionaryIds(settings);
    return loaded(
      () => (ids.length ? ids : undefined),
      () =>
        this.service.batchGetItems(ids).pipe(
          this.untilSettled(),
          map(items => rows(items).map(({ id, name }) => ({ id, value: id, name }))),
        ),
    );
  }

  /** A form waits for its defaults, which are among these: it would go out without them. */
  private untilSettled<T>(): MonoTypeOperatorFunction<T> {
    let failures = 0;
    return retry({
      delay: failure => {
        const hasLine = this.hub.isConnected && navigator.onLine;
        // Some networks let everything through but live data.
        if (failure instanceof LostConnection && !hasLine) return merge(this.hub.connected, timer(patience));
        // What the service means to refuse, it would refuse again.
        const isRefused = failure.status < 500;
        return isRefused || ++failures === tries ? throwError(() => failure) : timer(pause);
      },
    });
  }
}
