/*
 * Joins the shape of each automation node, which comes from the contract, with what the canvas
 * needs to show and edit it, and picks the nodes that the palette offers. Each entry spreads its
 * shape first, so whatever follows wins over a field of the same name. Titles are looked up when
 * the functions are called, so the texts must be loaded by then. `automationPalette` takes its
 * titles from the kinds it is given, which keeps palette and canvas in step.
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
import { automationShapes, newDefaultKey, type AutomationNodeType } from '@/contract/flows/automationShapes'
import type { NodeData } from '@/contract/flows/document'
import { Main_MultiLang } from '@/www/i18n/main'
import { Automation_MultiLang } from '@/www/i18n/main/automation'
import type { FlowKind, FlowKinds, PaletteGroup } from '@/www/shared/flow/kinds'
import ConditionCard from '@/www/shared/flow/nodes/ConditionCard.vue'
import ConditionEditor from '@/www/shared/flow/nodes/ConditionEditor.vue'
import LabelCard from '@/www/shared/flow/nodes/LabelCard.vue'
import LabelEditor from '@/www/shared/flow/nodes/LabelEditor.vue'
import AssignAgentCard from './node/assign/AssignAgentCard.vue'
import AssignAgentEditor from './node/assign/AssignAgentEditor.vue'
import DelayCard from './node/delay/DelayCard.vue'
import DelayEditor from './node/delay/DelayEditor.vue'
import MessageCard from './node/message/MessageCard.vue'
import MessageEditor from './node/message/MessageEditor.vue'
import StartCard from './node/start/StartCard.vue'
import StartEditor from './node/start/StartEditor.vue'
import TriggerCard from './node/trigger/TriggerCard.vue'
import TriggerEditor from './node/trigger/TriggerEditor.vue'

/**
 * Called without its object from here on, so it must not depend on `this`.
 */
const { getLngStr } = Automation_MultiLang

/**
 * What can be done to a node. Start and trigger have an empty list instead, so neither offers a
 * copy or a deletion.
 */
const acts = ['copy', 'delete'] as const
/**
 * Tags of customers and of conversations share card, editor and tone; their entries differ in
 * shape, title and icon. A change here reaches both.
 */
const tags = { acts, tone: 'acts', card: LabelCard, editor: LabelEditor } as const

/** Rules call a channel here by a shorter name than elsewhere. */
const withChannel = (component: Component) => (given: { data: NodeData }) =>
  h(component, { ...given, channel: getLngStr('node_index_23') })

/** The nodes of automations on the canvas. */
export const automationKinds = (): Record<AutomationNodeType, FlowKind> => ({
  start: {
    ...automationShapes.start,
    title: getLngStr('node_index_12'),
    icon: IconPlayerPlay,
    tone: 'when',
    acts: [],
    card: StartCard,
    editor: StartEditor,
  },
  trigger: {
    ...automationShapes.trigger,
    title: getLngStr('node_index_13'),
    icon: IconBolt,
    tone: 'when',
    acts: [],
    card: TriggerCard,
    editor: TriggerEditor,
  },
  message: {
    ...automationShapes.message,
    acts,
    title: getLngStr('node_index_2'),
    icon: IconMessage,
    tone: 'acts',
    card: MessageCard,
    editor: MessageEditor,
  },
  invitescore: {
    ...automationShapes.invitescore,
    acts,
    title: getLngStr('node_index_3'),
    icon: IconStar,
    tone: 'acts',
    note: getLngStr('node_index_10'),
  },
  addcustomertags: {
    ...automationShapes.addcustomertags,
    ...tags,
    title: Main_MultiLang.getLngStr('customertag'),
    icon: IconUserStar,
  },
  adddialoguetags: {
    ...automationShapes.adddialoguetags,
    ...tags,
    title: getLngStr('node_index_5'),
    icon: IconTag,
  },
  /** Not in the palette: it comes with stored automations. */
  assignagent: {
    ...automationShapes.assignagent,
    acts,
    title: getLngStr('node_index_4'),
    icon: IconHeadset,
    tone: 'acts',
    card: AssignAgentCard,
    editor: AssignAgentEditor,
  },
  delaywaiting: {
    ...automationShapes.delaywaiting,
    acts,
    title: getLngStr('node_index_6'),
    icon: IconClock,
    tone: 'acts',
    card: DelayCard,
    editor: DelayEditor,
  },
  enddialogue: {
    ...automationShapes.enddialogue,
    acts,
    title: getLngStr('node_index_7'),
    icon: IconCircleCheck,
    tone: 'acts',
    note: getLngStr('node_index_11'),
  },
  condition: {
    ...automationShapes.condition,
    acts,
    // A function and not a ready object, so that each call makes a new key instead of handing the
    // same one to several conditions. It has to stay below the spread shape to win over an
    // `initial` from there.
    initial: () => ({ key: newDefaultKey() }),
    title: getLngStr('node_index_9'),
    icon: IconGitBranch,
    tone: 'decides',
    card: withChannel(ConditionCard),
    editor: withChannel(ConditionEditor),
  },
})

/** Start and trigger come with every automation. */
export function automationPalette(kinds: FlowKinds): PaletteGroup[] {
  // The `!` relies on `kinds` holding every type named below; a missing one would throw when its
  // title is read.
  const entry = (type: string) => ({ type, text: kinds[type]!.title })
  // The order here is the order in the palette. A type added to `automationKinds` isn't offered
  // until it is named here or in the group below, which is also how `assignagent` stays out while
  // stored nodes of it still work.
  const acts = ['message', 'invitescore', 'addcustomertags', 'adddialoguetags', 'delaywaiting', 'enddialogue']
  return [
    { title: getLngStr('node_index_1'), entries: acts.map(entry) },
    { title: getLngStr('node_index_8'), entries: [entry('condition')] },
  ]
}
