/*
 * Supplies the choices for setting up a trigger: its kinds, the ways to compare a keyword and the
 * types of message, along with keys for new triggers. The lists are functions, so their texts are
 * looked up on each call instead of once when the module loads. The summary of an automation
 * searches the same lists by `id` to name what was stored.
 */
import { triggerType, type TriggerType } from '@/contract/flows/automations'
import { contentType } from '@/contract/enums'
import { AIRobot_MultiLang } from '@/www/i18n/main/AIRobot'
import { Automation_MultiLang } from '@/www/i18n/main/automation'
import { getGuid } from '@/www/common/util/text'

const { getLngStr } = Automation_MultiLang
const common = AIRobot_MultiLang.getLngStr

/** In the order of their menu; some have nothing to set. */
export const triggerKinds = (): { id: TriggerType; name: string; isBare?: boolean }[] => [
  { id: triggerType.message, name: getLngStr('node_trigger_4') },
  { id: triggerType.visitorSilent, name: getLngStr('node_trigger_5') },
  { id: triggerType.agentSilent, name: getLngStr('node_trigger_6') },
  { id: triggerType.opened, name: getLngStr('node_trigger_3'), isBare: true },
  { id: triggerType.endedByAgent, name: getLngStr('node_trigger_8'), isBare: true },
  { id: triggerType.endedByService, name: getLngStr('node_trigger_9'), isBare: true },
]

/**
 * The ids are what a keyword's `option` is matched against, so a changed id would rename the
 * comparisons of stored keywords.
 */
export const keywordOptions = () => [
  { id: 0, name: common('rule_contains') },
  { id: 1, name: common('rule_lacks') },
  { id: 2, name: common('rule_equals') },
  { id: 3, name: common('rule_differs') },
]

/** The types that messages are asked for, in the order in which they are stored. */
export const messageTypes = () => [
  { id: contentType.img, name: getLngStr('node_trigger_17') },
  { id: contentType.video, name: getLngStr('node_trigger_18') },
  { id: contentType.file, name: getLngStr('node_trigger_19') },
  { id: contentType.voice, name: getLngStr('node_trigger_20') },
]

/**
 * Each call makes another key, so two triggers with equal settings can still be told apart.
 */
export const newTriggerKey = (): string => `trigger-${getGuid()}`
