export { ConfigIsEmptyError } from './config-is-empty-error';
export { GuiConsts } from './gui-consts';
export { OperationHelper } from './operation-helper';
