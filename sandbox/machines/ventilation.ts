import type { Machine } from '../data/life';
import { operation, reading, setting, toggle } from './rows';

export const ventilation: Machine = {
  variables: [
    reading('过滤器', 'pressure', 'Pa', 120, { swing: 3, digits: 0, lag: 4, follows: now => 120 * (now.airFlow / 8200) ** 2 }),
    reading('送风', 'temperature', '°C', 18, { swing: 0.1, lag: 100, follows: now => (now.running && now.cooling ? now.setpoint : 27) }),
    setting('送风', 'setpoint', '°C', 18, { digits: 1 }),
    toggle('送风', 'cooling', 1),
    toggle('风机', 'running', 1),
    setting('风机', 'fanSpeed', '%', 70),
    reading('风机', 'airFlow', 'm³/h', 8200, {
      ...{ isStored: false, swing: 60, digits: 0, lag: 5 },
      follows: now => now.running * now.fanSpeed * 117.14,
    }),
    reading('送风', 'wetness', '%', 52, { swing: 0.6, digits: 0, lag: 200, follows: now => (now.running && now.cooling ? 52 : 70) }),
    ...operation({ power: 11, isRunning: now => now.running, order: '一层办公区', runHours: 14_060 }),
  ],
  limits: [
    { name: '过滤器堵塞', message: '过滤器压差高于 200 Pa，请更换滤网', level: 1, variableName: 'pressure', above: 200 },
    { name: '送风温度过高', message: '送风温度高于 25 °C', level: 2, variableName: 'temperature', above: 25 },
  ],
  day: [
    { hour: 6, name: '机组停止', content: '更换滤网', writes: { running: 0, doorOpen: 1 } },
    { hour: 6.5, name: '机组启动', content: '滤网已更换', writes: { running: 1, doorOpen: 0 } },
    { hour: 15, name: '风量调整', content: '会议期间加大风量', writes: { fanSpeed: 95 } },
    { hour: 16, name: '风量调整', content: '恢复正常', writes: { fanSpeed: 70 } },
  ],
};
