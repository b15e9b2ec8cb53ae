import { AppConsts } from '../share/app-consts';
import { EnumTab } from '../share/enum-tab';

export interface Tab {
  id: EnumTab;
  /** The key of its label. */
  label: string;
  icon: string;
  selectedIcon: string;
}

/** The buttons at the bottom of the app, from left to right. */
export const tabs: Tab[] = [
  { id: EnumTab.tab1, label: 'Device.Center', icon: 'device-center', selectedIcon: 'device-center-selected' },
  { id: EnumTab.tab3, label: 'WorkCenter.WorkCenter', icon: 'work-center', selectedIcon: 'work-center-selected' },
  { id: EnumTab.tab6, label: 'WorkCenter.ToDoManage', icon: 'todo-unselected', selectedIcon: 'todo-selected' },
  { id: EnumTab.tab4, label: 'Notification.Center', icon: 'message-center', selectedIcon: 'message-center-selected' },
  { id: EnumTab.tab5, label: 'Account.Me', icon: 'mine', selectedIcon: 'mine-selected' },
];

/** The tab whose page, or a page beneath it, stands at the address. Settings belong to none. */
export function tabOf(url: string): EnumTab | undefined {
  const id = pathOf(url).split('/')[2];
  return tabs.find(tab => tab.id === id)?.id;
}

/** Other views of the device center, which leave the tabs in sight as it does. */
const views = [AppConsts.deviceModePaths.Map, AppConsts.deviceModePaths.Group];
const settings = ['system-setting', 'user-agreement', 'privacy-agreement', 'language-setting'];

/** Whether the page at the address takes the whole screen. Its query plays no part: it holds names, which can read like anything. */
export function isSubpage(url: string): boolean {
  const path = pathOf(url);
  const isDeep = path.split('/').length > 3 && !views.some(view => `${path}/`.startsWith(`${view}/`));
  return isDeep || settings.some(page => path.includes(page));
}

function pathOf(url: string): string {
  return url.split('?')[0];
}
