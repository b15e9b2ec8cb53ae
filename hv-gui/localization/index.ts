export { DefaultLocalization } from './default-localization';
export { LOCALIZATION, type LocalizationTexts } from './localization';
export { Localization_zh_CN } from './localization-zh-cn';
