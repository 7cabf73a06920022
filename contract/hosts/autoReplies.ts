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
