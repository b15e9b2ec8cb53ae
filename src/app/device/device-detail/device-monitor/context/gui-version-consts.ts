export class GuiVersionConsts {
  /** The newest format of published screens that the app shows in full. */
  static readonly supportVersion = 33;
}
