/*
 * Describes a ventilation unit as data, with fan speed as the main drive. Switch and speed give
 * the air flow, and the flow gives both the pressure drop over the filter, by its square, and the
 * load, by its cube. Supply temperature and humidity depend on fan and cooling both being on.
 */
import type { Machine } from '../data/life';
import { operationZh, reading, setting, toggle } from './rows';

export const ventilation: Machine = {
  variables: [
    reading('过滤器', '过滤器压差', 'Pa', 120, { swing: 3, digits: 0, lag: 4, follows: now => 120 * (now.风量 / 8200) ** 2 }),
    reading('送风', '送风温度', '°C', 18, { swing: 0.1, lag: 100, follows: now => (now.风机 && now.制冷 ? now.温度设定 : 27) }),
    setting('送风', '温度设定', '°C', 18, { digits: 1 }),
    toggle('送风', '制冷', 1),
    toggle('风机', '风机', 1),
    setting('风机', '风机转速', '%', 70),
    reading('风机', '风量', 'm³/h', 8200, {
      isStored: false,
      swing: 60,
      digits: 0,
      lag: 5,
      // The factor makes 70 % speed come out at the usual flow: 1 * 70 * 117.14 is about 8200. At
      // the 95 % written at 15:00 the flow is about 11128, so the filter's pressure follows 120 *
      // 1.357 ** 2, about 221 Pa, which is above the limit of 200.
      follows: now => now.风机 * now.风机转速 * 117.14,
    }),
    reading('送风', '湿度', '%', 52, { swing: 0.6, digits: 0, lag: 200, follows: now => (now.风机 && now.制冷 ? 52 : 70) }),
    ...operationZh({ power: 11, load: now => (now.风量 / 8200) ** 3, order: '一层办公区', runHours: 14_060 }),
  ],
  limits: [
    { name: '过滤器堵塞', message: '过滤器压差高于 200 Pa，请更换滤网', level: 1, variableName: '过滤器压差', above: 200 },
    { name: '送风温度过高', message: '送风温度高于 25 °C', level: 2, variableName: '送风温度', above: 25 },
  ],
  day: [
    { hour: 6, name: '机组停止', content: '更换滤网', writes: { 风机: 0, 柜门: 1 } },
    { hour: 6.5, name: '机组启动', content: '滤网已更换', writes: { 风机: 1, 柜门: 0 } },
    { hour: 15, name: '风量调整', content: '会议期间加大风量', writes: { 风机转速: 95 } },
    { hour: 16, name: '风量调整', content: '恢复正常', writes: { 风机转速: 70 } },
  ],
};
