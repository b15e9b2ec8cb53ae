/*
 * Models a water pump as a chain: switch and frequency give the speed, and speed gives flow,
 * pressure, bearing heat and power. Flow fills the tank, whose level closes the loop by switching
 * the pump on below 30.
 */
import type { Machine } from '../data/life';
import { operationZh, reading, setting, toggle } from './rows';

export const pump: Machine = {
  variables: [
    reading('管网', '出口压力', 'MPa', 0.42, {
      swing: 0.006,
      digits: 2,
      lag: 3,
      // Pressure goes with the square of the speed: at 1740 rpm, 0.42 × 1.2² is about 0.60. A
      // closed valve raises the base to 0.56.
      follows: now => (now.出口阀 ? 0.42 : 0.56) * (now.转速 / 1450) ** 2,
    }),
    reading('电机', '轴承温度', '°C', 48, { swing: 0.3, lag: 200, follows: now => 22 + (26 * now.转速) / 1450 }),
    setting('电机', '频率', 'Hz', 50),
    // The tank feeds the whole hall; at its lowest mark the pump starts by itself.
    toggle('电机', '水泵', 1, now => (now.水箱液位 < 30 ? 1 : now.水泵)),
    toggle('管网', '出口阀', 1),
    reading('管网', '流量', 'm³/h', 118, { swing: 2, digits: 0, lag: 3, follows: now => (now.出口阀 * 118 * now.转速) / 1450 }),
    reading('水箱', '水箱液位', '%', 68, { swing: 0.8, digits: 0, lag: 240, follows: now => Math.min(95, now.流量 * 0.576) }),
    reading('电机', '转速', 'rpm', 1450, {
      isStored: false,
      swing: 6,
      digits: 0,
      lag: 4,
      // 50 Hz × 29 gives the 1450 that the other rules divide by; 60 Hz gives 1740, and a bearing
      // heading for 53.2, over its limit of 52.
      follows: now => now.水泵 * now.频率 * 29,
    }),
    ...operationZh({ power: 45, load: now => (now.转速 / 1450) ** 3, order: '二号车间供水', runHours: 18_240 }),
  ],
  limits: [
    { name: '水箱液位过低', message: '水箱液位低于 40 %', level: 3, variableName: '水箱液位', below: 40 },
    { name: '轴承温度过高', message: '轴承温度高于 52 °C，请检查润滑', level: 2, variableName: '轴承温度', above: 52 },
  ],
  day: [
    { hour: 6, name: '水泵停止', content: '更换密封件', writes: { 水泵: 0, 柜门: 1 } },
    { hour: 6.1, name: '水泵启动', content: '密封件已更换', writes: { 水泵: 1, 柜门: 0 } },
    { hour: 14, name: '频率调整', content: '用水高峰', writes: { 频率: 60 } },
    { hour: 15, name: '频率调整', content: '恢复正常', writes: { 频率: 50 } },
  ],
};
