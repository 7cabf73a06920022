/*
 * Writes the settings that a company starts with, one `saveSetting` call for each key. The small
 * builders above `addSettings` turn `t` into the larger values; texts that visitors read go
 * through `forVisitors` in simplified Chinese, traditional Chinese and English, while names of
 * fields and rules take a single wording from `t`. The `samples` flag splits the work: some
 * settings go to every company, the rest only to one with sample data. That second part reads the
 * agent groups, so they have to be in the store before it runs.
 */
import { settings, type SettingValue } from '@/contract/settings'
import type { Office } from '../office'
import { saveSetting } from '@/cloud/ground/settings/records'
import { sampleAccounts } from './accounts'
import { forVisitors, type Words } from '@/cloud/ground/sampleCompany/words'

const rating = (t: Words): NonNullable<SettingValue<'evatset'>> => ({
  tip: forVisitors(
    t,
    '感谢来访，请对我们的服务进行评价~',
    '感謝來訪，請對我們的服務進行評價~',
    'Thank you for visiting. Please rate our service~',
  ),
  sattags: [
    forVisitors(t, '回复很快', '回覆很快', 'Quick replies'),
    forVisitors(t, '态度很好', '態度很好', 'Friendly'),
    forVisitors(t, '解决了问题', '解決了問題', 'Problem solved'),
  ],
  unsattagsreqd: 0,
  unsatcontreqd: 0,
  unsattags: [
    forVisitors(t, '回复太慢', '回覆太慢', 'Slow replies'),
    forVisitors(t, '没有解决问题', '沒有解決問題', 'Problem not solved'),
  ],
})

/**
 * One field of the form, without choices. `as const` keeps `kind` the literal 0; otherwise it
 * would widen to `number`. In `leaveForm` only the phone passes 1 for `must`, so name and email
 * may stay empty.
 */
const asked = (field: string, name: string, must: 0 | 1) => ({
  kind: 0 as const,
  field,
  name,
  must,
  items: [],
})

/** Whoever leaves a message can only be answered where they tell how. */
const leaveForm = (t: Words): NonNullable<SettingValue<'lmform'>> => ({
  upload: 1,
  tip: forVisitors(
    t,
    '当前我们的客服不在线，请留言，我们将在第一时间回复您。',
    '目前我們的客服不在線上，請留言，我們將在第一時間回覆您。',
    'Our agents are currently offline. Please leave a message and we will get back to you as soon as possible.',
  ),
  fields: [
    asked('name', t('姓名', 'Name'), 0),
    asked('phone', t('电话', 'Phone'), 1),
    asked('email', t('邮箱', 'Email'), 0),
  ],
})

/** What a furniture shop wants to know beside the usual. */
const customerFields = (t: Words): SettingValue<'customerfields'> => [
  ...settings.customerfields.preset,
  {
    field: 'field1',
    name: t('装修风格', 'Style'),
    desc: t('推荐产品时参考', 'Helps to suggest the right products'),
    type: 1,
    display: 1,
    kind: 3,
    seq: 8,
    fdata: JSON.stringify([
      t('现代简约', 'Modern'),
      t('北欧', 'Scandinavian'),
      t('新中式', 'Rustic'),
      t('美式', 'Classic'),
    ]),
  },
]

/**
 * `[number]` is a placeholder inside the text, so every translation has to keep it exactly as
 * written.
 */
const queue = (t: Words): SettingValue<'queueset'> => ({
  tip: forVisitors(
    t,
    '您好，当前等待人数[number]人。客服会尽快来接待您，感谢您的耐心等待。',
    '您好，目前等待人數[number]人。客服會盡快來接待您，感謝您的耐心等待。',
    'You are number [number] in the queue. An agent will be with you as soon as possible. Thank you for waiting.',
  ),
  limit: 20,
  enable: 1,
})

/** Who writes from abroad goes to the agents who speak their language, as soon as the group has some. */
function abroad({ store }: Office, t: Words): SettingValue<'allotcustom'> {
  // Needs the group named `t.abroad`: the `!` only quiets the type checker, and without that row
  // reading `group.id` below throws. Each of the three channels becomes its own condition, with
  // its appid as a JSON array of one.
  const { query } = store
  const group = store.first(query.selectFrom('agent_groups').select('id').where('name', '=', t.abroad))!
  const { whatsapp, line, telegram } = sampleAccounts
  const conditions = [whatsapp, line, telegram].map(({ accessway: channel, appid }) => ({
    match_type: 0 as const,
    option: 2 as const,
    sub_type: channel,
    value: JSON.stringify([appid]),
  }))
  const rule = {
    name: t('海外渠道', 'Channels abroad'),
    type: 0 as const,
    targets: [{ gid: group.id, oid: -1 }],
    unmatch: 0 as const,
  }
  return { enable: 1, rules: [{ id: 1, ...rule, conditions }] }
}

/** A new company starts with everything that a conversation can do switched on. */
export function addSettings(office: Office, t: Words, samples: boolean): void {
  const { store } = office
  saveSetting(store, 'cwebfeatures', {
    filetransfer: 1,
    webnotify: 1,
    viewhistory: 1,
    viewlatest: 1,
    speechtotext: 1,
    hidelogo: 1,
  })
  saveSetting(store, 'cmpredict', 1)
  // The minimums fall from 8 over 4 to 1, from the best grade to the normal one.
  saveSetting(store, 'chatsessiontype', {
    best: { vmin: 8, omin: 8 },
    good: { vmin: 4, omin: 4 },
    normal: { vmin: 1, omin: 1 },
  })
  saveSetting(store, 'cmundo', { enable: 1, timespan: 2 })
  saveSetting(store, 'lmform', leaveForm(t))
  saveSetting(store, 'queueset', queue(t))
  // A company without samples stops here, so `abroad` never looks for a group that it may not
  // have.
  if (!samples) return
  saveSetting(store, 'evatset', rating(t))
  saveSetting(store, 'customerfields', customerFields(t))
  saveSetting(store, 'customerccenable', 1)
  saveSetting(store, 'customerallotprotect', 1)
  saveSetting(store, 'allotcustom', abroad(office, t))
}
