import { accessway } from '@/contract/enums'
import { bindAccount } from '../channels/accounts'
import type { Office } from '../office'
import { newServerKeys } from '../weChat/envelope'

/** The sample company's account on each outside channel, as conversations from there carry it. */
export const sampleAccounts = {
  mp: { accessway: accessway.mp, appid: 'mp-qingchuan', appname: '晴川家居' },
  wxopen: { accessway: accessway.wxopen, appid: 'wxa-qingchuan', appname: '晴川商城', appkind: 1 },
  wxkefu: { accessway: accessway.wxkefu, appid: 'kf-qingchuan', appname: '晴川客服' },
  douyin: { accessway: accessway.douyin, appid: 'dy-qingchuan', appname: '晴川家居' },
  kuaishou: { accessway: accessway.kuaishou, appid: 'ks-qingchuan', appname: '晴川家居' },
  xiaohongshu: { accessway: accessway.xiaohongshu, appid: 'xhs-qingchuan', appname: '晴川家居' },
  whatsapp: { accessway: accessway.whatsapp, appid: '12025550147', appname: 'Qingchuan Home' },
  messenger: { accessway: accessway.messenger, appid: 'fb-qingchuan', appname: 'Qingchuan Home' },
  line: { accessway: accessway.line, appid: 'line-qingchuan', appname: 'Qingchuan TH' },
  telegram: { accessway: accessway.telegram, appid: 'tg-qingchuan', appname: 'Qingchuan Home' },
  wework: { accessway: accessway.wework, appid: 'wework-qingchuan', appname: '晴川家居' },
  weibo: { accessway: accessway.weibo, appid: 'weibo-qingchuan', appname: '晴川家居' },
  applet: { accessway: accessway.applet, appid: 'applet-qingchuan', appname: '晴川家居', appkind: 1 },
  app: { accessway: accessway.app, appid: 'app-qingchuan', appname: '晴川 App' },
  toutiaoapp: { accessway: accessway.toutiaoapp, appid: 'toutiaoapp-qingchuan', appname: '晴川家居' },
  feishu: { accessway: accessway.feishu, appid: 'feishu-qingchuan', appname: '晴川家居' },
  wxshop: { accessway: accessway.wxshop, appid: 'wxshop-qingchuan', appname: '晴川小店' },
} as const

const { mp, wxopen, wxkefu, wxshop, messenger } = accessway

/** Bound by hand, with what the platform gave for it. */
const keyed: readonly number[] = [wxkefu, wxshop, messenger]

/** Those whose owner agreed on the platform's own page. */
const authorised = new Map<number, object>([
  [mp, { apptype: 1, details: { verify_type_info: 0 } }],
  [wxopen, { apptype: 2 }],
])

export function addAccounts(office: Office): void {
  for (const { accessway: kind, appid, appname } of Object.values(sampleAccounts)) {
    const fields = authorised.has(kind) && { openappid: appid, ...authorised.get(kind) }
    const secrets = keyed.includes(kind) ? newServerKeys() : {}
    bindAccount(office, 0, { kind, appid, appname, secrets, ...fields })
  }
  bindAccount(office, 0, {
    kind: mp,
    appid: 'wx5d18c07fa2b349e1',
    appname: '晴川会员中心',
    apptype: 2,
    details: { username: 'gh_6e1f0b93c2ad', verify_type_info: 0 },
    secrets: newServerKeys(),
  })
}
