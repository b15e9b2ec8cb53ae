import { boolean, number, text } from '../kit/field';
import { record } from '../kit/record';

/** A named list of options for the choice fields of ticket forms. */
export class DictionaryDto extends record({ id: text, key: text, name: text, ticketTemplateId: text, enable: boolean, isPublic: boolean, isSystem: boolean }) {}
export class SaveDictionaryDto extends record({ id: text, key: text, name: text, ticketTemplateId: text, enable: boolean, isPublic: boolean, isSystem: boolean }) {}

/** An option: forms store its `id` and show its `name`. */
export class DictionaryItemDto extends record({ id: text, dictionaryId: text, key: text, name: text, order: number }) {}
export class SaveDictionaryItemDto extends record({ id: text, key: text, name: text, order: number }) {}
