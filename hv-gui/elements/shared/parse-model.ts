/** What is only drawn, in whatever element or part of it it stands, and choices and limits that need not be set. */
const optional = new Set(
  `width height
  font fontStyle fontFamily fontSize fontColor textAlign color
  fill stroke splitLine headerFillColor tableFillColor backgroundColor solidColor
  barColor barFill upperLimitColor lowerLimitColor upperFill lowerFill
  connectorColor pointColor axisColor xAxisTickColor yAxisTickColor filterBackgroudColor
  axisSetting generalSetting headerFont columLabels levelText heights widths
  integerDigits fractionDigits displayDataType minValueType maxValueType operand
  curveType yAxisRangeType fillType operationType viewIndex bitIndex minValue maxValue charCount frequency
  pipeWallColor pipeDiameter pipeWallSize backGroundColor blockColor blockLength blockMargin blockWidth`.split(/\s+/),
);

/** Lists of settings, in which an empty entry stands for nothing. In `enableItems` one keeps the element from being operated. */
const lists = new Set(['channels', 'conditionItems', 'controlItems', 'detailsData', 'states', 'styles']);

/** Reads an element's settings. Screens leave empty what has its default, and write some numbers as texts. */
export function parseModel(text: string) {
  // Most screens don't, and are read faster without looking at each of their settings.
  return /null|""|"-?[\d.]+"/.test(text) ? JSON.parse(text, readSetting) : JSON.parse(text);
}

function readSetting(key: string, value: unknown): unknown {
  if (optional.has(key)) return readOptional(key, value);
  return lists.has(key) && Array.isArray(value) ? value.filter(entry => entry !== null) : value;
}

function readOptional(key: string, value: unknown): unknown {
  if (value === null || value === '') return undefined;
  // A font's words are read as a text, even if there is but its size.
  const isNumber = typeof value === 'string' && !Number.isNaN(Number(value)) && !['font', 'fontStyle'].includes(key);
  return isNumber ? Number(value) : value;
}
