/*
 * Describes the sample company's accounts on outside channels and binds them to an office.
 * accountsIn gives each account its channel, id and a name in the chosen language; addAccounts
 * walks through that list and adds what the kind of binding calls for. The ids don't depend on the
 * language, so samples made elsewhere can refer to an account through either export.
 */
import { accessway } from '@/contract/enums'
import { bindAccount } from '@/cloud/channels/accounts/accounts'
import type { Office } from '../office'
import { newServerKeys } from '@/cloud/platforms/weChatAccounts/envelope'
import { wordsIn, type Words } from '@/cloud/ground/sampleCompany/words'

/** The sample company's account on each outside channel, as conversations from there carry it. */
export const accountsIn = (t: Words) =>
  ({
    mp: { accessway: accessway.mp, appid: 'mp-qingchuan', appname: t.company },
    wxopen: {
      accessway: accessway.wxopen,
      appid: 'wxa-qingchuan',
      appname: t('晴川商城', 'Clearbrook Shop'),
      appkind: 1,
    },
    wxkefu: {
      accessway: accessway.wxkefu,
      appid: 'kfqingchuan',
      appname: t('晴川客服', 'Clearbrook Support'),
    },
    douyin: { accessway: accessway.douyin, appid: 'dy-qingchuan', appname: t.company },
    kuaishou: { accessway: accessway.kuaishou, appid: 'ks-qingchuan', appname: t.company },
    xiaohongshu: { accessway: accessway.xiaohongshu, appid: 'xhs-qingchuan', appname: t.company },
    whatsapp: {
      accessway: accessway.whatsapp,
      appid: '12025550147',
      appname: t('Qingchuan Home', 'Clearbrook Home'),
    },
    messenger: {
      accessway: accessway.messenger,
      appid: 'fb-qingchuan',
      appname: t('Qingchuan Home', 'Clearbrook Home'),
    },
    line: { accessway: accessway.line, appid: 'line-qingchuan', appname: t('Qingchuan TH', 'Clearbrook TH') },
    telegram: {
      accessway: accessway.telegram,
      appid: 'tg-qingchuan',
      appname: t('Qingchuan Home', 'Clearbrook Home'),
    },
    wework: { accessway: accessway.wework, appid: 'wework-qingchuan', appname: t.company },
    weibo: { accessway: accessway.weibo, appid: 'weibo-qingchuan', appname: t.company },
    applet: { accessway: accessway.applet, appid: 'applet-qingchuan', appname: t.company, appkind: 1 },
    app: { accessway: accessway.app, appid: 'app-qingchuan', appname: t('晴川 App', 'Clearbrook App') },
    toutiaoapp: { accessway: accessway.toutiaoapp, appid: 'toutiaoapp-qingchuan', appname: t.company },
    feishu: { accessway: accessway.feishu, appid: 'feishu-qingchuan', appname: t.company },
    wxshop: {
      accessway: accessway.wxshop,
      appid: 'wxshopqingchuan',
      appname: t('晴川小店', 'Clearbrook Mini Store'),
    },
  }) as const

/** The same for whoever needs no names. */
export const sampleAccounts = accountsIn(wordsIn('cn'))

/**
 * These channel numbers sort the accounts into the two groups below. A channel in neither group is
 * bound with just its id, name and empty secrets.
 */
const { mp, wxopen, wxkefu, wxshop, messenger } = accessway

/** Bound by hand, with what the platform gave for it. */
const keyed: readonly number[] = [wxkefu, wxshop, messenger]

/** Those whose owner agreed on the platform's own page. */
const authorised = new Map<number, object>([
  [mp, { apptype: 1, details: { verify_type_info: 0 } }],
  [wxopen, { apptype: 2 }],
])

/**
 * Meant for an office that gets its sample data; the accounts come from the same accountsIn that
 * the sample articles use, so their ids agree.
 */
export function addAccounts(office: Office, t: Words): void {
  // The field is renamed to kind because accessway is already the imported enum.
  for (const { accessway: kind, appid, appname } of Object.values(accountsIn(t))) {
    // For a channel outside the map this is false, and spreading false adds nothing. For wxopen it
    // gives apptype 2 and an openappid equal to its appid. The appkind of an entry is not passed
    // on.
    const fields = authorised.has(kind) && { openappid: appid, ...authorised.get(kind) }
    // Keys are made anew at each run, so they differ from one sample office to the next.
    const secrets = keyed.includes(kind) ? newServerKeys() : {}
    bindAccount(office, 0, { kind, appid, appname, secrets, ...fields })
  }
  // A second account on a channel that the loop has already served, bound with its own keys and
  // without openappid. It stands apart because accountsIn holds one account per channel; whoever
  // reads sampleAccounts doesn't find it there.
  bindAccount(office, 0, {
    kind: mp,
    appid: 'wx5d18c07fa2b349e1',
    appname: t('晴川会员中心', 'Clearbrook Members'),
    apptype: 2,
    details: { username: 'gh_6e1f0b93c2ad', verify_type_info: 0 },
    secrets: newServerKeys(),
  })
}
