import type { FlowShape } from '../shapes'
import { labelNode, manualNode } from './acts'
import { apiNode } from './api'
import { askNode } from './ask'
import { conditionNode } from './condition'
import { messageNode } from './message'
import { secondaryNode } from './secondary'
import { timeNode } from './time'

const step = { input: true, output: true }
const ask = { ...step, ...askNode, template: 'askNode-template' }
const label = { ...step, ...labelNode, template: 'commonLabelNode-template' }
/** Begins a way of its own whenever a message fits, so no line leads there. */
const secondary = { ...secondaryNode, template: 'secondaryNode-template', input: false, output: false }

/** The nodes of dialogue flows as they are stored. What each is set to, and how it runs, stands in its file. */
export const flowShapes = {
  start: { template: 'startNode-template', input: false, output: true },
  message: { ...step, ...messageNode, template: 'messageNode-template' },
  askname: { ...ask, storedIcon: 'flowchat-ask-name-icon' },
  askphone: { ...ask, storedIcon: 'flowchat-ask-phone-icon' },
  'custom-questions': { ...ask, storedIcon: 'flowchat-custom-issue-icon' },
  assign: { ...step, template: 'relatedASGNode-template' },
  'customer-label': label,
  'dialogue-label': label,
  tomanual: { ...step, ...manualNode, template: 'assignCustomerNode-template', output: false },
  end: { ...step, template: 'endNode-template', output: false },
  'secondary-intent': secondary,
  'secondary-entity': secondary,
  'secondary-regular': secondary,
  condition: { ...step, ...conditionNode, template: 'conditionNode-template', output: false },
  time: { ...step, ...timeNode, template: 'timeNode-template' },
  api: { ...step, ...apiNode, template: 'APINode-template', output: false },
  qa: { ...step, template: 'QANode-template' },
} satisfies Record<string, FlowShape>

export type FlowNodeType = keyof typeof flowShapes

/** What each is called in the texts of dialogue flows. */
export const titleKeys = {
  start: 'kind_start',
  message: 'kind_message',
  askname: 'kind_ask_name',
  askphone: 'kind_ask_phone',
  'custom-questions': 'kind_ask',
  assign: 'kind_assign',
  'customer-label': 'kind_customer_label',
  'dialogue-label': 'kind_dialogue_label',
  tomanual: 'kind_manual',
  end: 'kind_end',
  'secondary-intent': 'kind_intent',
  'secondary-entity': 'kind_entity',
  'secondary-regular': 'kind_regular',
  condition: 'kind_condition',
  time: 'kind_time',
  api: 'kind_api',
  qa: 'kind_qa',
} as const satisfies Record<FlowNodeType, string>
