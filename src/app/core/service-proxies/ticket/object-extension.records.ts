/*
 * Describes what modules add to entities as a tree of record classes: modules hold entities,
 * entities hold properties, and a property holds its display name, its attributes and its settings
 * for the API and the UI. Enumerations stand beside the modules at the root. References to other
 * records are arrow functions because the classes are declared from the root down: a later class
 * named directly in an `extends` clause would throw as soon as the module loads.
 */
import { list, map, one, value } from '../kit/field';
import { record } from '../kit/record';

/** What the service's modules add to its entities, and the enumerations that this needs. */
export class ObjectExtensionsDto extends record({ modules: map(() => ModuleExtensionDto), enums: map(() => ExtensionEnumDto) }) {}
export class ModuleExtensionDto extends record({ entities: map(() => EntityExtensionDto), configuration: map() }) {}
export class EntityExtensionDto extends record({ properties: map(() => ExtensionPropertyDto), configuration: map() }) {}

export class ExtensionPropertyDto extends record({ type: value, typeSimple: value, displayName: one(() => LocalizableStringDto), api: one(() => ExtensionPropertyApiDto), ui: one(() => ExtensionPropertyUiDto), attributes: list(() => ExtensionPropertyAttributeDto), configuration: map(), defaultValue: value }) {}
export class LocalizableStringDto extends record({ name: value, resource: value }) {}
export class ExtensionPropertyAttributeDto extends record({ typeSimple: value, config: map() }) {}

export class ExtensionPropertyApiDto extends record({ onGet: one(() => ExtensionPropertyApiGetDto), onCreate: one(() => ExtensionPropertyApiCreateDto), onUpdate: one(() => ExtensionPropertyApiUpdateDto) }) {}
export class ExtensionPropertyApiGetDto extends record({ isAvailable: value }) {}
export class ExtensionPropertyApiCreateDto extends record({ isAvailable: value }) {}
export class ExtensionPropertyApiUpdateDto extends record({ isAvailable: value }) {}

/**
 * Both forms share one record, whereas the API settings have a class for each operation, though
 * those three have the same single member.
 */
export class ExtensionPropertyUiDto extends record({ onTable: one(() => ExtensionPropertyUiTableDto), onCreateForm: one(() => ExtensionPropertyUiFormDto), onEditForm: one(() => ExtensionPropertyUiFormDto), lookup: one(() => ExtensionPropertyUiLookupDto) }) {}
export class ExtensionPropertyUiTableDto extends record({ isVisible: value }) {}
export class ExtensionPropertyUiFormDto extends record({ isVisible: value }) {}
export class ExtensionPropertyUiLookupDto extends record({ url: value, resultListPropertyName: value, displayPropertyName: value, valuePropertyName: value, filterParamName: value }) {}

export class ExtensionEnumDto extends record({ fields: list(() => ExtensionEnumFieldDto), localizationResource: value }) {}
/**
 * The second member is a shorthand: its key and its kind are both `value`. If the import gets
 * another name, the key has to be written out, or the field changes its name too.
 */
export class ExtensionEnumFieldDto extends record({ name: value, value }) {}
