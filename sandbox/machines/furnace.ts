/*
 * Models a hardening furnace whose values are worked out from one another: burner and fan make the
 * pressure, burner and set point the heat, the conveyor the oil's warmth. The day's writes move
 * the switches and the set point, and the readings follow. Names tie it all together, so a renamed
 * variable must change in the rules, limits and writes too.
 */
import type { Machine } from '../data/life';
import { operationZh, reading, setting, toggle } from './rows';

/**
 * The set point of 915 at 16:00 lies above the limit of 900.
 */
export const furnace: Machine = {
  variables: [
    reading('炉膛', '炉压', 'Pa', 25, { swing: 0.8, digits: 0, lag: 8, follows: now => now.燃烧器 * now.助燃风机 * 25 }),
    reading('炉膛', '炉温', '°C', 860, { swing: 1.5, digits: 0, lag: 150, follows: now => (now.燃烧器 ? now.温度设定 : 120) }),
    setting('炉膛', '温度设定', '°C', 860),
    // Without its fan the fire would smoke.
    toggle('炉膛', '燃烧器', 1, now => now.燃烧器 * now.助燃风机),
    toggle('炉膛', '助燃风机', 1),
    toggle('输送', '输送', 1),
    reading('输送', '输送速度', 'm/h', 2.4, { swing: 0.03, lag: 4, follows: now => now.输送 * 2.4 }),
    reading('淬火', '油温', '°C', 62, { isStored: false, swing: 0.4, digits: 0, lag: 200, follows: now => 30 + now.输送 * 32 }),
    ...operationZh({ power: 210, load: now => now.燃烧器, order: '齿轮 G-204', runHours: 41_300 }),
  ],
  limits: [
    { name: '炉温过高', message: '炉温高于 900 °C', level: 3, variableName: '炉温', above: 900 },
    { name: '炉温过低', message: '炉温低于 800 °C，工件硬度可能不足', level: 1, variableName: '炉温', below: 800 },
  ],
  day: [
    { hour: 6, name: '加热炉停机', content: '检查炉衬', writes: { 燃烧器: 0, 输送: 0, 柜门: 1 } },
    { hour: 8, name: '加热炉启动', content: '炉衬正常', writes: { 燃烧器: 1, 输送: 1, 柜门: 0 } },
    { hour: 16, name: '温度调整', content: '大型工件', writes: { 温度设定: 915 } },
    { hour: 16.8, name: '温度调整', content: '恢复正常', writes: { 温度设定: 860 } },
  ],
};
