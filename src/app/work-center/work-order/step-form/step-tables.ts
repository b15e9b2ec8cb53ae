import type { StepStateEnum, StepTypeEnum } from '../../../core/service-proxies/ticket/ticket.records';

/** `key` is what the ticket service writes, `title` what people read, in Chinese whatever the app's language. */
export interface Row<Key extends string = string> {
  key: Key;
  title: string;
}

function rows<Key extends string>(titles: Record<Key, string>) {
  return Object.fromEntries(Object.entries(titles).map(([key, title]) => [key, { key, title }])) as { [K in Key]: Row<K> };
}

export const FieldType = rows({
  Numeric: '数字',
  Date: '日期',
  Time: '时间',
  DateTime: '日期时间',
  SingleLine: '单行文本',
  Multiline: '多行文本',
  Radio: '单选',
  CheckBox: '多选',
  UploadPicture: '上传图片',
  UploadFile: '上传文件',
  Device: '设备信息',
  Alarm: '告警信息',
  Event: '事件信息',
});
export type FieldKind = keyof typeof FieldType;

export const StepType = rows<`${StepTypeEnum}`>({ Start: '发起', Process: '', End: '结束' });
export const TicketStepState = rows<`${StepStateEnum}`>({ Unprocessed: '待办', Processed: '已办', Overridden: '' });

/** Who works on a step: any of its handlers, or those whom the user before them picks. */
export const HandleWay = rows({ Anyone: '或签', Assign: '指派' });

const measures = ['Numeric', 'Date', 'Time', 'DateTime'];
const texts = ['SingleLine', 'Multiline'];
const plain = [...measures, ...texts, 'Radio', 'CheckBox', 'UploadFile'];
const filters = ['DeviceFilter', 'AlarmFilter', 'EventFilter'];

/** What a condition can ask of a value, and the kinds of field that templates offer it for. */
export const ComparedOperator = {
  Equal: { key: 'Equal', title: '等于', useType: [...plain, ...filters] },
  NotEqual: { key: 'NotEqual', title: '不等于', useType: [...plain, 'Device', 'Alarm', ...filters] },
  Greater: { key: 'Greater', title: '大于', useType: [] },
  GreaterEqual: { key: 'GreaterEqual', title: '大于等于', useType: measures },
  Less: { key: 'Less', title: '小于', useType: [] },
  LessEqual: { key: 'LessEqual', title: '小于等于', useType: measures },
  Contains: { key: 'Contains', title: '包含', useType: [...texts, 'CheckBox'] },
  NotContains: { key: 'NotContains', title: '不包含', useType: [...texts, 'CheckBox'] },
  StartsWith: { key: 'StartsWith', title: '起始为', useType: [] },
  EndsWith: { key: 'EndsWith', title: '结束为', useType: [] },
  BeEmpty: { key: 'BeEmpty', title: '为空', useType: texts },
  NotEmpty: { key: 'NotEmpty', title: '不为空', useType: texts },
};
export type Operator = keyof typeof ComparedOperator;

export const DateConsts = { dateTimeFormat: 'yyyy-MM-dd HH:mm:ss', dateFormat: 'yyyy-MM-dd', timeFormat: 'HH:mm:ss' };

/** Rows by the number that the service sends, which may also come as text. Their keys are the style classes of the marks. */
type States = Readonly<Record<string | number, Row | undefined>>;

export const DeviceState: States = {
  1: { key: 'Online', title: '在线' },
  3: { key: 'Offline', title: '离线' },
  4: { key: 'Alarming', title: '告警' },
  5: { key: 'Unbound', title: '未绑定' },
};
export const AlarmStateDetials: States = {
  0: { key: 'TriggerUnconfirmed', title: '触发/未确认' },
  1: { key: 'TriggerConfirmed', title: '触发/已确认' },
  2: { key: 'RecoveryUnconfirmed', title: '恢复/未确认' },
  3: { key: 'RecoveryConfirmed', title: '恢复/已确认' },
};
export const AlarmLevels: States = {
  0: { key: 'Warning', title: '警告' },
  1: { key: 'Minor', title: '次要' },
  2: { key: 'Major', title: '主要' },
  3: { key: 'Critical', title: '严重' },
};
export const AlarmState: States = { 0: { key: 'Recovery', title: '恢复' }, 1: { key: 'Trigger', title: '触发' } };
export const EventState: States = { 0: { key: 'Recovery', title: '已恢复' }, 1: { key: 'Trigger', title: '触发中' } };
