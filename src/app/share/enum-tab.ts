/** The last part of each tab's address. */
export enum EnumTab {
  tab1 = 'device-center',
  tab2 = 'map',
  tab3 = 'work-center',
  tab4 = 'notifaction',
  tab5 = 'sign-out',
  tab6 = 'work-todo',
}
