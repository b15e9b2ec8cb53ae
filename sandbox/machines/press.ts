import type { Machine } from '../data/life';
import { operation, reading, setting, toggle } from './rows';

export const press: Machine = {
  variables: [
    reading('液压', 'pressure', 'MPa', 14.5, { swing: 0.6, period: 24, lag: 4, follows: now => now.running * 14.5 }),
    reading('料筒', 'temperature', '°C', 220, { swing: 0.4, lag: 150, follows: now => (now.heating ? now.setpoint : 25) }),
    setting('料筒', 'setpoint', '°C', 220),
    toggle('料筒', 'heating', 1),
    // Cold plastic would block the screw.
    toggle('生产', 'running', 1, now => (now.temperature < 180 ? 0 : now.running)),
    reading('生产', 'cycleTime', 's', 24, { swing: 0.2, isStored: false }),
    reading('生产', 'today', '件', 0, { digits: 0, grows: now => now.running / 24 }),
    ...operation({ power: 55, isRunning: now => now.running, order: '外壳 A-17', runHours: 22_480 }),
  ],
  limits: [{ name: '料筒温度过高', message: '料筒温度高于 235 °C，材料可能分解', level: 2, variableName: 'temperature', above: 235 }],
  day: [
    { hour: 0, name: '早班开始', content: '产量计数清零', writes: { today: 0 } },
    { hour: 8, name: '停机换模', content: '更换模具', writes: { running: 0, doorOpen: 1 } },
    { hour: 9.5, name: '开始生产', content: '模具已更换', writes: { running: 1, doorOpen: 0 } },
    { hour: 17, name: '温度调整', content: '试用新材料', writes: { setpoint: 240 } },
    { hour: 17.6, name: '温度调整', content: '恢复正常', writes: { setpoint: 220 } },
  ],
};
