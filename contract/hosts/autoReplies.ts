import { z } from 'zod'
import { bare, codeAndFields, codeOnly } from '../answers'
import {
  changedReplyRule,
  namedReplyRule,
  newReplyRule,
  wantedReplyRules,
  type ReplyRulePage,
} from '../autoReplies'
import { called } from '../operation'
import { shortVideoRoutes } from '../shortVideos'
import { savedSetting, wantedSettings } from '../settingRecords'
import type { SystemSettingRecord } from '../settings'

const right = 'k46'
const change = codeOnly(1)

/** What the channels of WeChat do with their automatic replies, each under names of its own. */
export const replyOperations = {
  switches: called({
    takes: [z.object({ data: wantedSettings })],
    answers: bare<SystemSettingRecord[]>([]),
    right,
  }),
  setSwitch: called({ takes: [savedSetting], answers: change, right }),
  load: called({ takes: [wantedReplyRules], answers: codeAndFields<ReplyRulePage>(1), right }),
  add: called({ takes: [newReplyRule], answers: change, right }),
  update: called({ takes: [changedReplyRule], answers: change, right }),
  remove: called({ takes: [namedReplyRule], answers: change, right }),
}

const channel = z.literal(Object.values(shortVideoRoutes))

/** The same for accounts of short-video channels, which share their operations; a part of `hostChannels`. */
export const shortVideoReplies = {
  loadReplyRules: called({
    takes: [channel, wantedReplyRules],
    answers: codeAndFields<ReplyRulePage>(1),
    right,
  }),
  addReplyRule: called({ takes: [channel, newReplyRule], answers: change, right }),
  updateReplyRule: called({ takes: [channel, changedReplyRule], answers: change, right }),
  deleteReplyRule: called({ takes: [channel, namedReplyRule], answers: change, right }),
}
