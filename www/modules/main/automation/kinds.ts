/*
 * Describes each node type of an automation: how it looks, which ports it has, what can be done
 * with it and which components show and edit it. automationKinds() builds a new table per call,
 * laying shared defaults first, then the behaviour from the files under `node/`, then the node's
 * own title, icon and cards. automationPalette() takes such a table and picks from it the nodes
 * that can be added, so the table has to be built first. The keys of the table are the node types
 * by which the two fit together.
 */
import {
  IconBolt,
  IconCircleCheck,
  IconClock,
  IconGitBranch,
  IconHeadset,
  IconMessage,
  IconPlayerPlay,
  IconStar,
  IconTag,
  IconUserStar,
} from '@tabler/icons-vue'
import { h, type Component } from 'vue'
import type { NodeData } from '@/contract/flows/document'
import { Main_MultiLang } from '@/www/i18n/main'
import { Automation_MultiLang } from '@/www/i18n/main/automation'
import type { FlowKinds, PaletteGroup } from '@/www/shared/flow/kinds'
import ConditionCard from '@/www/shared/flow/nodes/ConditionCard.vue'
import ConditionEditor from '@/www/shared/flow/nodes/ConditionEditor.vue'
import LabelCard from '@/www/shared/flow/nodes/LabelCard.vue'
import LabelEditor from '@/www/shared/flow/nodes/LabelEditor.vue'
import AssignAgentCard from '@/www/views/main/automation/node/assign/AssignAgentCard.vue'
import AssignAgentEditor from '@/www/views/main/automation/node/assign/AssignAgentEditor.vue'
import DelayCard from '@/www/views/main/automation/node/delay/DelayCard.vue'
import DelayEditor from '@/www/views/main/automation/node/delay/DelayEditor.vue'
import MessageCard from '@/www/views/main/automation/node/message/MessageCard.vue'
import MessageEditor from '@/www/views/main/automation/node/message/MessageEditor.vue'
import StartCard from '@/www/views/main/automation/node/start/StartCard.vue'
import StartEditor from '@/www/views/main/automation/node/start/StartEditor.vue'
import TriggerCard from '@/www/views/main/automation/node/trigger/TriggerCard.vue'
import TriggerEditor from '@/www/views/main/automation/node/trigger/TriggerEditor.vue'
import { assignNode } from './node/assignAgent'
import { conditionNode } from './node/condition'
import { messageNode } from './node/message'
import { onlyBranch } from './node/onlyBranch'
import { triggerNode } from './node/trigger'

/**
 * Taken off its object once, but called only while the table or palette is built or a wrapped
 * component renders, so loading this module looks up no text of this set.
 */
const { getLngStr } = Automation_MultiLang

/**
 * The usual middle node: one way in, one way out, can be copied and deleted. It is spread first in
 * an entry because later fields win; enddialogue and condition rely on that to set output to
 * false.
 */
const step = { input: true, output: true, acts: ['copy', 'delete'] } as const
/**
 * Shared by the two kinds that put labels on something. It lacks a title and an icon, so an entry
 * that spreads it has to add both, as addcustomertags and adddialoguetags do.
 */
const tags = {
  ...step,
  template: 'commonLabel-node-template',
  tone: 'acts',
  card: LabelCard,
  editor: LabelEditor,
} as const

/** Rules call a channel here by a shorter name than elsewhere. */
const withChannel = (component: Component) => (given: { data: NodeData }) =>
  h(component, { ...given, channel: getLngStr('node_index_23') })

/** The nodes of automations. What only one of them knows stands in its file under `node/`. */
export const automationKinds = (): FlowKinds => ({
  start: {
    title: getLngStr('node_index_12'),
    template: 'start-node-template',
    icon: IconPlayerPlay,
    tone: 'when',
    input: false,
    output: true,
    acts: [],
    card: StartCard,
    editor: StartEditor,
  },
  trigger: {
    ...triggerNode,
    title: getLngStr('node_index_13'),
    template: 'trigger-node-template',
    icon: IconBolt,
    tone: 'when',
    input: true,
    output: false,
    acts: [],
    card: TriggerCard,
    editor: TriggerEditor,
  },
  message: {
    ...step,
    ...messageNode,
    title: getLngStr('node_index_2'),
    template: 'message-node-template',
    icon: IconMessage,
    tone: 'acts',
    card: MessageCard,
    editor: MessageEditor,
  },
  invitescore: {
    ...step,
    title: getLngStr('node_index_3'),
    template: 'invitescore-node-template',
    icon: IconStar,
    tone: 'acts',
    note: getLngStr('node_index_10'),
  },
  addcustomertags: { ...tags, title: Main_MultiLang.getLngStr('customertag'), icon: IconUserStar },
  adddialoguetags: { ...tags, title: getLngStr('node_index_5'), icon: IconTag },
  /** Not in the palette: it comes with stored automations. */
  assignagent: {
    ...step,
    ...assignNode,
    title: getLngStr('node_index_4'),
    template: 'assignagent-node-template',
    icon: IconHeadset,
    tone: 'acts',
    card: AssignAgentCard,
    editor: AssignAgentEditor,
  },
  delaywaiting: {
    ...step,
    ...onlyBranch({ where: ['type', 1], key: 'missDesignatedTime-port-key', target: 'misstarget' }),
    title: getLngStr('node_index_6'),
    template: 'delaywaiting-node-template',
    icon: IconClock,
    tone: 'acts',
    card: DelayCard,
    editor: DelayEditor,
  },
  enddialogue: {
    ...step,
    title: getLngStr('node_index_7'),
    template: 'enddialogue-node-template',
    icon: IconCircleCheck,
    tone: 'acts',
    output: false,
    note: getLngStr('node_index_11'),
  },
  condition: {
    ...step,
    ...conditionNode,
    title: getLngStr('node_index_9'),
    template: 'condition-node-template',
    icon: IconGitBranch,
    tone: 'decides',
    output: false,
    card: withChannel(ConditionCard),
    editor: withChannel(ConditionEditor),
  },
})

/** Start and trigger come with every automation. */
export function automationPalette(kinds: FlowKinds): PaletteGroup[] {
  // The text is the title from the given table, so palette and node carry the same name. A type
  // that the table lacks throws here, since the `!` only quiets the type check.
  const entry = (type: string) => ({ type, text: kinds[type]!.title })
  // The order here is the order within the first group. A new kind in the table does not show up
  // in the palette by itself: its key has to be added here or to the second group.
  const acts = ['message', 'invitescore', 'addcustomertags', 'adddialoguetags', 'delaywaiting', 'enddialogue']
  // Each entry pairs the key with its title; 'condition', for instance, becomes { type:
  // 'condition', text: kinds.condition.title } and stands alone in the second group.
  return [
    { title: getLngStr('node_index_1'), entries: acts.map(entry) },
    { title: getLngStr('node_index_8'), entries: [entry('condition')] },
  ]
}
