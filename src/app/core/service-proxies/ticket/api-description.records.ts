import { list, map, one, value } from '../kit/field';
import { record } from '../kit/record';

/** The service's own description of its operations. */
export class ApplicationApiDescriptionModel extends record({ modules: map(() => ModuleApiDescriptionModel), types: map(() => TypeApiDescriptionModel) }) {}
export class ModuleApiDescriptionModel extends record({ rootPath: value, remoteServiceName: value, controllers: map(() => ControllerApiDescriptionModel) }) {}
export class ControllerApiDescriptionModel extends record({ controllerName: value, controllerGroupName: value, isRemoteService: value, isIntegrationService: value, apiVersion: value, type: value, interfaces: list(() => ControllerInterfaceApiDescriptionModel), actions: map(() => ActionApiDescriptionModel) }) {}
export class ControllerInterfaceApiDescriptionModel extends record({ type: value, name: value, methods: list(() => InterfaceMethodApiDescriptionModel) }) {}
export class InterfaceMethodApiDescriptionModel extends record({ name: value, parametersOnMethod: list(() => MethodParameterApiDescriptionModel), returnValue: one(() => ReturnValueApiDescriptionModel) }) {}
export class ActionApiDescriptionModel extends record({
  uniqueName: value,
  name: value,
  httpMethod: value,
  url: value,
  supportedVersions: list(value),
  parametersOnMethod: list(() => MethodParameterApiDescriptionModel),
  parameters: list(() => ParameterApiDescriptionModel),
  returnValue: one(() => ReturnValueApiDescriptionModel),
  allowAnonymous: value,
  implementFrom: value,
}) {}
export class ParameterApiDescriptionModel extends record({ nameOnMethod: value, name: value, jsonName: value, type: value, typeSimple: value, isOptional: value, defaultValue: value, constraintTypes: list(value), bindingSourceId: value, descriptorName: value }) {}
export class MethodParameterApiDescriptionModel extends record({ name: value, typeAsString: value, type: value, typeSimple: value, isOptional: value, defaultValue: value }) {}
export class ReturnValueApiDescriptionModel extends record({ type: value, typeSimple: value }) {}

export class TypeApiDescriptionModel extends record({ baseType: value, isEnum: value, enumNames: list(value), enumValues: list(value), genericArguments: list(value), properties: list(() => PropertyApiDescriptionModel) }) {}
export class PropertyApiDescriptionModel extends record({ name: value, jsonName: value, type: value, typeSimple: value, isRequired: value, minLength: value, maxLength: value, minimum: value, maximum: value, regex: value }) {}
