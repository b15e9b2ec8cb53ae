import type { Machine } from '../data/life';
import { operation, reading, setting, toggle } from './rows';

export const furnace: Machine = {
  variables: [
    reading('炉膛', 'pressure', 'Pa', 25, { swing: 0.8, digits: 0, lag: 8, follows: now => now.burner * now.fan * 25 }),
    reading('炉膛', 'temperature', '°C', 860, { swing: 1.5, digits: 0, lag: 150, follows: now => (now.burner ? now.setpoint : 120) }),
    setting('炉膛', 'setpoint', '°C', 860),
    // Without its fan the fire would smoke.
    toggle('炉膛', 'burner', 1, now => now.burner * now.fan),
    toggle('炉膛', 'fan', 1),
    toggle('输送', 'running', 1),
    reading('输送', 'velocity', 'm/h', 2.4, { swing: 0.03, lag: 4, follows: now => now.running * 2.4 }),
    reading('淬火', 'temperatureQuench', '°C', 62, { swing: 0.4, digits: 0, lag: 200, follows: now => 30 + now.running * 32 }),
    ...operation({ power: 210, isRunning: now => now.burner, order: '齿轮 G-204', runHours: 41_300 }),
  ],
  limits: [
    { name: '炉温过高', message: '炉温高于 900 °C', level: 3, variableName: 'temperature', above: 900 },
    { name: '炉温过低', message: '炉温低于 800 °C，工件未达到硬度', level: 1, variableName: 'temperature', below: 800 },
  ],
  day: [
    { hour: 6, name: '炉子停止', content: '检查炉衬', writes: { burner: 0, running: 0, doorOpen: 1 } },
    { hour: 8, name: '炉子启动', content: '炉衬正常', writes: { burner: 1, running: 1, doorOpen: 0 } },
    { hour: 16, name: '温度调整', content: '大型工件', writes: { setpoint: 915 } },
    { hour: 16.8, name: '温度调整', content: '恢复正常', writes: { setpoint: 860 } },
  ],
};
