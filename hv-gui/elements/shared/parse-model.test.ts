/*
 * Checks parseModel on JSON texts, comparing the whole result each time. The first case sets
 * optional settings beside others with similar values, and the second sets a list of parts beside
 * a plain array.
 */
import { expect, test } from 'vitest';
import { parseModel } from './parse-model';

test('what need not be set is there or not, and its numbers are numbers; all else stays as it stands', () => {
  const text = `{
    "version": null, "text": "", "upperLimit": "80", "fractionDigits": "1", "integerDigits": "", "isRecordOperation": null,
    "maxValueType": "1", "operationType": null, "switchSettings": { "settings": { "maxValue": "", "bitIndex": "2" } },
    "size": { "width": "60", "height": 38 }, "barColor": null, "stroke": "", "headerFont": null, "font": "14",
    "states": [
      { "id": 0, "text": { "content": "14", "font": { "fontSize": "14", "color": "#fff", "fontFamily": "" } } },
      { "id": 1, "condition": { "operator": 0, "operand": "-2.5" } },
      { "id": 2, "condition": { "operator": 0, "operand": "" } }
    ]
  }`;
  // The strict comparison also fails on a key that is there but undefined, so `integerDigits` must
  // really be gone. `upperLimit` isn't among the optional settings and stays the text '80', while
  // `fractionDigits` turns from "1" into 1.
  expect(parseModel(text)).toStrictEqual({
    version: null,
    text: '',
    upperLimit: '80',
    fractionDigits: 1,
    isRecordOperation: null,
    maxValueType: 1,
    switchSettings: { settings: { bitIndex: 2 } },
    size: { width: 60, height: 38 },
    font: '14',
    states: [
      { id: 0, text: { content: '14', font: { fontSize: 14, color: '#fff' } } },
      { id: 1, condition: { operator: 0, operand: -2.5 } },
      { id: 2, condition: { operator: 0 } },
    ],
  });
});

test('an empty entry among an element’s parts is none; elsewhere it keeps the place of the others', () => {
  // `levelText` is optional but no list of parts, so its null stays and 'Minor' keeps index 1.
  expect(parseModel('{ "channels": [null, { "name": "T1" }], "levelText": [null, "Minor"] }')).toEqual({
    channels: [{ name: 'T1' }],
    levelText: [null, 'Minor'],
  });
});
