const web = {
  operationAreaHeight: 32,
  operationAreaMarginTop: 25,
  operationSelectFontSize: 16,
  buttonSize: { width: 24, height: 24, margin: 4 },
  hasOverview: true,
};

const mobile = { ...web, operationAreaMarginTop: 35, hasOverview: false };

/** On a phone a chart of this width is scaled down so far that a finger needs larger fields. */
const mobileMinWidth = 450;

const wideMobile = {
  ...mobile,
  operationAreaHeight: 68,
  operationSelectFontSize: 24,
  buttonSize: { width: 60, height: 60, margin: 6 },
};

/** The measures of a curve's chart and of the row under it, in pixels of the screen as designed. */
export function getDisplayOption(isMobile: boolean, width: number): typeof web {
  if (!isMobile) return web;
  return width >= mobileMinWidth ? wideMobile : mobile;
}
