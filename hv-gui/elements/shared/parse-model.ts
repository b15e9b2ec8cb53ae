/** Settings that are only drawn, in whatever element or part of it they stand. */
const drawn = new Set([
  ...['width', 'height'],
  ...['font', 'fontStyle', 'fontFamily', 'fontSize', 'fontColor', 'textAlign', 'color'],
  ...['fill', 'stroke', 'splitLine', 'headerFillColor', 'tableFillColor', 'backgroundColor', 'solidColor'],
  ...['barColor', 'barFill', 'upperLimitColor', 'lowerLimitColor', 'upperFill', 'lowerFill'],
  ...['connectorColor', 'pointColor', 'axisColor', 'xAxisTickColor', 'yAxisTickColor', 'filterBackgroudColor'],
  ...['axisSetting', 'generalSetting', 'headerFont', 'columLabels', 'levelText', 'heights', 'widths'],
  ...['pipeWallColor', 'pipeDiameter', 'pipeWallSize', 'backGroundColor', 'blockColor', 'blockLength', 'blockMargin', 'blockWidth'],
]);

/** Reads an element's settings. Screens leave what is drawn empty where it has its default, and write some of its numbers as texts. */
export function parseModel(text: string) {
  // Most screens don't, and are read faster without looking at each of their settings.
  return /null|""|"-?[\d.]+"/.test(text) ? JSON.parse(text, (key, value) => (drawn.has(key) ? readDrawn(value) : value)) : JSON.parse(text);
}

function readDrawn(value: unknown): unknown {
  if (value === null || value === '') return undefined;
  return typeof value === 'string' && !Number.isNaN(Number(value)) ? Number(value) : value;
}
