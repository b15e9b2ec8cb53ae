/*
 * Models an injection press whose production hangs on the barrel's heat: below 180 the switch is
 * forced to 0, and pressure, output and power go down with it. Warming up again doesn't restart
 * it; 生产 has to be written.
 */
import type { Machine } from '../data/life';
import { operationZh, reading, setting, toggle } from './rows';

/**
 * The 24 that divides 班产量 is the start value of 周期 too, so change both together. At 17:00 the set
 * point of 240 exceeds the limit of 235.
 */
export const press: Machine = {
  variables: [
    reading('液压', '液压', 'MPa', 14.5, { swing: 0.6, period: 24, lag: 4, follows: now => now.生产 * 14.5 }),
    reading('料筒', '料筒温度', '°C', 220, { swing: 0.4, lag: 150, follows: now => (now.加热 ? now.温度设定 : 25) }),
    setting('料筒', '温度设定', '°C', 220),
    toggle('料筒', '加热', 1),
    // Cold plastic would block the screw.
    toggle('生产', '生产', 1, now => (now.料筒温度 < 180 ? 0 : now.生产)),
    reading('生产', '周期', 's', 24, { swing: 0.2, isStored: false }),
    reading('生产', '班产量', '件', 0, { digits: 0, grows: now => now.生产 / 24 }),
    ...operationZh({ power: 55, load: now => now.生产, order: '外壳 A-17', runHours: 22_480 }),
  ],
  limits: [{ name: '料筒温度过高', message: '料筒温度高于 235 °C，材料可能分解', level: 2, variableName: '料筒温度', above: 235 }],
  day: [
    { hour: 0, name: '早班开始', content: '产量计数清零', writes: { 班产量: 0 } },
    { hour: 8, name: '停机换模', content: '更换模具', writes: { 生产: 0, 柜门: 1 } },
    { hour: 9.5, name: '开始生产', content: '模具已更换', writes: { 生产: 1, 柜门: 0 } },
    { hour: 17, name: '温度调整', content: '试用新材料', writes: { 温度设定: 240 } },
    { hour: 17.6, name: '温度调整', content: '恢复正常', writes: { 温度设定: 220 } },
  ],
};
