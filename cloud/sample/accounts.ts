import { accessway } from '@/contract/enums'

/** The sample company's account on each outside channel, as conversations from there carry it. */
export const sampleAccounts = {
  mp: { accessway: accessway.mp, appid: 'mp-qingchuan', appname: '晴川家居' },
  wxopen: { accessway: accessway.wxopen, appid: 'wxa-qingchuan', appname: '晴川商城', appkind: 1 },
  wxkefu: { accessway: accessway.wxkefu, appid: 'kf-qingchuan', appname: '晴川客服' },
  douyin: { accessway: accessway.douyin, appid: 'dy-qingchuan', appname: '晴川家居' },
  kuaishou: { accessway: accessway.kuaishou, appid: 'ks-qingchuan', appname: '晴川家居' },
  xiaohongshu: { accessway: accessway.xiaohongshu, appid: 'xhs-qingchuan', appname: '晴川家居' },
  whatsapp: { accessway: accessway.whatsapp, appid: 'wa-qingchuan', appname: 'Qingchuan Home' },
  messenger: { accessway: accessway.messenger, appid: 'fb-qingchuan', appname: 'Qingchuan Home' },
  line: { accessway: accessway.line, appid: 'line-qingchuan', appname: 'Qingchuan TH' },
  telegram: { accessway: accessway.telegram, appid: 'tg-qingchuan', appname: 'Qingchuan Home' },
} as const
