/*
 * Connects automatic replies with the rest of the office: pages manage rules and switches through
 * the host calls, while messages, queued customers and the waiting job lead to the functions that
 * send replies. The operations on rules are written once in rulesOn and bound to a channel, which
 * the two WeChat hosts fix in advance and hostChannels passes with each call. LINE and Telegram
 * bring their own answers, as their pages write rules in another form.
 */
import type { z } from 'zod'
import type {
  changedReplyRule,
  namedReplyRule,
  newReplyRule,
  ReplyRule,
  wantedReplyRules,
} from '@/contract/autoReplies'
import { accessway } from '@/contract/enums'
import type { SavedSetting, WantedSetting } from '@/contract/settingRecords'
import { answers, type Area } from '../../area'
import type { Desk } from '../../office'
import { tellChanged } from '@/cloud/ground/settings/changedLists'
import { saveSettingRecords, settingRecords } from '@/cloud/ground/settings/forPages'
import { lineRules, telegramRules } from './keywordRules'
import { reply, replyToAct, waitingReply } from './replying'
import { addRule, changeRule, findRules, removeRule } from './rules'
import { autoReplyMigrations } from './schema'
import { replyAlone, replyUnserved, tellQueued } from './unserved'

const switches = (desk: Desk, { data }: { data: WantedSetting[] }) =>
  settingRecords(desk, data, { all: true })
/**
 * Saves before it tells, so that whoever reads the settings again on the news finds the new value.
 */
function setSwitch(desk: Desk, record: SavedSetting): void {
  saveSettingRecords(desk, [record])
  tellChanged(desk, 'autoReplies')
}

/** The operations of a channel; those of WeChat have host objects that differ in their names alone. */
const rulesOn = (channel: number) => ({
  load(desk: Desk, { page, size, ...wanted }: z.output<typeof wantedReplyRules>) {
    const { list, count } = findRules(desk, channel, { ...wanted, page, size })
    return { list: list as ReplyRule[], count, page, size }
  },
  add: (desk: Desk, rule: z.output<typeof newReplyRule>) => addRule(desk, channel, rule),
  // The id is taken out, but appid stays among the changes: a rule named with another account than
  // its own is refused with code 1017.
  change: (desk: Desk, { id, ...changes }: z.output<typeof changedReplyRule>) =>
    changeRule(desk, channel, id, changes),
  remove: (desk: Desk, { id, appid }: z.output<typeof namedReplyRule>) =>
    removeRule(desk, channel, id, appid),
})
const officialAccounts = rulesOn(accessway.mp)
const customerService = rulesOn(accessway.wxkefu)

/** What the company answers its customers on outside channels by itself. */
export const autoReplies: Area = {
  migrations: autoReplyMigrations,
  records: {
    message: replyToAct,
    // Both get the same message, reply first; if that throws, replyAlone isn't reached.
    asked(office, told) {
      reply(office, told)
      replyAlone(office, told)
    },
    unserved: replyUnserved,
  },
  hears: { queued: tellQueued },
  jobs: [waitingReply],
  answers: [
    answers('hostWxMp', {
      wechatGetParameters: switches,
      wechatUpdateParam: setSwitch,
      wechatLoadAutoReplyRule: officialAccounts.load,
      wechatAddAutoReplyRule: officialAccounts.add,
      wechatUpAutoReplyRule: officialAccounts.change,
      wechatDelAutoReplyRule: officialAccounts.remove,
    }),
    answers('hostWxKeFu', {
      wxKeFuGetParameters: switches,
      wxKeFuUpdateParam: setSwitch,
      wxKeFuLoadAutoReplyRule: customerService.load,
      wxKeFuAddAutoReplyRule: customerService.add,
      wxKeFuUpAutoReplyRule: customerService.change,
      wxKeFuDelAutoReplyRule: customerService.remove,
    }),
    answers('hostChannels', {
      // The channel is known only when a call comes in, so the operations are made for each call.
      loadReplyRules: (desk, channel, wanted) => rulesOn(channel).load(desk, wanted),
      addReplyRule: (desk, channel, rule) => rulesOn(channel).add(desk, rule),
      updateReplyRule: (desk, channel, rule) => rulesOn(channel).change(desk, rule),
      deleteReplyRule: (desk, channel, named) => rulesOn(channel).remove(desk, named),
    }),
    lineRules,
    telegramRules,
  ],
}
