import type { CustomerField } from './sharedConfig'

const field = (seq: number, key: string, name: string, kind = 0): CustomerField => ({
  field: key,
  name,
  desc: '',
  type: 0,
  display: 1,
  kind,
  seq,
  fdata: '',
})

const customerFields = [
  field(1, 'name', '姓名'),
  field(2, 'phone', '电话'),
  field(3, 'email', '邮箱'),
  field(4, 'qq', 'QQ'),
  field(5, 'weixin', '微信'),
  field(6, 'address', '地址'),
  field(7, 'remark', '备注'),
]

/** Values of the company's settings records that were never saved; pages and service read the same ones. */
export const settingDefaults = {
  customerfields: JSON.stringify(customerFields),
  /** The reminder of answers that are overdue, after `time` seconds. */
  chattimeoutrmd: JSON.stringify({ enable: 1, time: 180 }),
  /** Recall of messages, for `timespan` minutes. */
  cmundo: JSON.stringify({ enable: 0, timespan: 2 }),
  /** What visitors find in the chat window. */
  cwebfeatures: JSON.stringify({
    filetransfer: 0,
    webnotify: 1,
    viewhistory: 1,
    viewlatest: 1,
    speechtotext: 1,
    hidelogo: 1,
  }),
  /** Whether agents see what visitors are typing. */
  cmpredict: '0',
  /** Whether a conversation ends when its visitor closes the page. */
  vcwautoend: '1',
  /** Whether visitors are asked for a rating when a conversation has ended. */
  evatauto: '1',
  /** Without `allow`, a customer gets one work order within that many hours. */
  worepeat: JSON.stringify({ allow: 0, hours: '24' }),
  /** From how many messages of each side on a conversation counts as excellent, good or average. */
  chatsessiontype: JSON.stringify({
    best: { vmin: '10', omin: '10' },
    good: { vmin: '10', omin: '10' },
    normal: { vmin: '10', omin: '10' },
  }),
  /** Whether a customer belongs to the agent who got the conversation last. */
  tchangeowner: '1',
  /** Whether visitors' and agents' messages are searched for sensitive words. */
  sensvenable: '0',
  sensoenable: '0',
}

export type DefaultedSetting = keyof typeof settingDefaults
