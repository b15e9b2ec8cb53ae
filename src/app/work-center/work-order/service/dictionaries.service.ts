import { inject, Injectable, Injector, runInInjectionContext, untracked } from '@angular/core';
import { map } from 'rxjs';
import { rows } from '../../../core/service-proxies/kit/rows';
import { DictionaryServiceProxy } from '../../../core/service-proxies/ticket/dictionary.service-proxy';
import { Loaded, loaded } from '../../../share/calls/loaded';
import { dictionaryIds, FieldSettings } from '../step-form/form-fields';

/** An option of a choice field, as forms and as tickets name it. */
interface Option {
  id: string;
  value: string;
  name: string;
}

/** A page provides this for the options of its choice fields. Many have the same, which are asked for once. */
@Injectable()
export class Dictionaries {
  private readonly service = inject(DictionaryServiceProxy);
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
      () => this.service.batchGetItems(ids).pipe(map(items => rows(items).map(({ id, name }) => ({ id, value: id, name })))),
    );
  }
}
