import type { Machine } from '../data/life';
import { operation, reading, setting, toggle } from './rows';

export const pump: Machine = {
  variables: [
    reading('管网', 'pressure', 'MPa', 0.42, {
      swing: 0.006,
      digits: 2,
      lag: 3,
      follows: now => (now.valve ? 0.42 : 0.56) * (now.speed / 1450) ** 2,
    }),
    reading('电机', 'temperature', '°C', 48, { swing: 0.3, lag: 200, follows: now => 22 + (26 * now.speed) / 1450 }),
    setting('电机', 'frequency', 'Hz', 50),
    // The tank feeds the whole hall; at its lowest mark the pump starts by itself.
    toggle('电机', 'pumpRun', 1, now => (now.waterLevel < 30 ? 1 : now.pumpRun)),
    toggle('管网', 'valve', 1),
    reading('管网', 'waterFlow', 'm³/h', 118, { swing: 2, digits: 0, lag: 3, follows: now => (now.valve * 118 * now.speed) / 1450 }),
    reading('水箱', 'waterLevel', '%', 68, { swing: 0.8, digits: 0, lag: 240, follows: now => Math.min(95, now.waterFlow * 0.576) }),
    reading('电机', 'speed', 'rpm', 1450, {
      isStored: false,
      swing: 6,
      digits: 0,
      lag: 4,
      follows: now => now.pumpRun * now.frequency * 29,
    }),
    ...operation({ power: 45, isRunning: now => now.pumpRun, order: '二号车间供水', runHours: 18_240 }),
  ],
  limits: [
    { name: '水箱液位过低', message: '水箱液位低于 40 %', level: 3, variableName: 'waterLevel', below: 40 },
    { name: '轴承温度过高', message: '轴承温度高于 52 °C，请检查润滑', level: 2, variableName: 'temperature', above: 52 },
  ],
  day: [
    { hour: 6, name: '水泵停止', content: '更换密封件', writes: { pumpRun: 0, doorOpen: 1 } },
    { hour: 6.1, name: '水泵启动', content: '密封件已更换', writes: { pumpRun: 1, doorOpen: 0 } },
    { hour: 14, name: '频率调整', content: '用水高峰', writes: { frequency: 60 } },
    { hour: 15, name: '频率调整', content: '恢复正常', writes: { frequency: 50 } },
  ],
};
