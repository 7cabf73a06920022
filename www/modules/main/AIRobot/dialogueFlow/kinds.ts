/*
 * Describes each kind of node in a dialogue flow: its looks, whether lines enter and leave it,
 * what can be done with it, and any components that draw and edit it. An entry is layered by
 * spreads, first the shared defaults, then the behaviour from the node's own file, then what is
 * peculiar to the kind, and a later layer wins. flowPalette offers a selection of the same kinds
 * by their keys. Both are functions, so that texts are looked up on each call and not while the
 * module loads, when the language table may still be empty.
 */
import {
  IconBuildingCommunity,
  IconCircleCheck,
  IconClock,
  IconForms,
  IconGitBranch,
  IconHeadset,
  IconHelpCircle,
  IconMessage2,
  IconMessages,
  IconPhone,
  IconPlayerPlay,
  IconRegex,
  IconTag,
  IconTargetArrow,
  IconUserQuestion,
} from '@tabler/icons-vue'
import { DialogueFlow_MultiLang } from '@/www/i18n/main/AIRobot/dialogueFlow'
import type { FlowKind, FlowKinds, PaletteGroup } from '@/www/shared/flow/kinds'
import AskCard from '@/www/views/main/AIRobot/dialogueFlow/node/ask/AskCard.vue'
import AskEditor from '@/www/views/main/AIRobot/dialogueFlow/node/ask/AskEditor.vue'
import AssignCard from '@/www/views/main/AIRobot/dialogueFlow/node/assign/AssignCard.vue'
import AssignEditor from '@/www/views/main/AIRobot/dialogueFlow/node/assign/AssignEditor.vue'
import ConditionCard from '@/www/shared/flow/nodes/ConditionCard.vue'
import ConditionEditor from '@/www/shared/flow/nodes/ConditionEditor.vue'
import LabelCard from '@/www/shared/flow/nodes/LabelCard.vue'
import LabelEditor from '@/www/shared/flow/nodes/LabelEditor.vue'
import ManualCard from '@/www/views/main/AIRobot/dialogueFlow/node/manual/ManualCard.vue'
import ManualEditor from '@/www/views/main/AIRobot/dialogueFlow/node/manual/ManualEditor.vue'
import MessageCard from '@/www/views/main/AIRobot/dialogueFlow/node/message/MessageCard.vue'
import MessageEditor from '@/www/views/main/AIRobot/dialogueFlow/node/message/MessageEditor.vue'
import SecondaryCard from '@/www/views/main/AIRobot/dialogueFlow/node/secondary/SecondaryCard.vue'
import SecondaryEditor from '@/www/views/main/AIRobot/dialogueFlow/node/secondary/SecondaryEditor.vue'
import TimeCard from '@/www/views/main/AIRobot/dialogueFlow/node/time/TimeCard.vue'
import TimeEditor from '@/www/views/main/AIRobot/dialogueFlow/node/time/TimeEditor.vue'
import { labelNode, manualNode } from './node/acts'
import { askNode } from './node/ask'
import { conditionNode } from './node/condition'
import { messageNode } from './node/message'
import { secondaryNode } from './node/secondary'
import { timeNode } from './node/time'

/**
 * Called bare from here on, so it has to work without its table as 'this'.
 */
const { getLngStr } = DialogueFlow_MultiLang

/**
 * What an ordinary node in the middle of a way starts from: lines on both sides, and it can be
 * copied and deleted. It is spread first, so tomanual, end and condition can switch output off
 * after it; spread last, it would switch it on again. The const assertion keeps copy and delete as
 * literal types, where a plain array would widen to string[].
 */
const step = { input: true, output: true, acts: ['copy', 'delete'] } as const

/**
 * Shared by askname, askphone and custom-questions, which add a title and icons, and the first two
 * a message to begin with. All three have the same template, so that name alone doesn't tell which
 * of them a node is. The satisfies clause checks the fields and keeps them definite; declared as a
 * Partial, each would be possibly undefined wherever it is spread.
 */
const ask = {
  ...step,
  ...askNode,
  template: 'askNode-template',
  tone: 'acts',
  card: AskCard,
  editor: AskEditor,
} satisfies Partial<FlowKind>

/** Begins a way of its own whenever a message fits, so no line leads there. */
const secondary = {
  ...secondaryNode,
  template: 'secondaryNode-template',
  tone: 'when',
  input: false,
  output: false,
  acts: ['delete'],
  single: true,
  card: SecondaryCard,
  editor: SecondaryEditor,
} satisfies Partial<FlowKind>

/**
 * The customer and the dialogue label differ here in title and icon only; template, card and
 * editor are the same, so whatever must treat them differently has to go by the type key.
 */
const label = {
  ...step,
  ...labelNode,
  template: 'commonLabelNode-template',
  tone: 'acts',
  card: LabelCard,
  editor: LabelEditor,
} satisfies Partial<FlowKind>

/** The nodes of dialogue flows. What only one of them knows stands in its file under `node/`. */
export const flowKinds = (): FlowKinds => ({
  start: {
    title: getLngStr('kind_start'),
    template: 'startNode-template',
    icon: IconPlayerPlay,
    tone: 'when',
    input: false,
    output: true,
    acts: [],
  },
  message: {
    ...step,
    ...messageNode,
    title: getLngStr('kind_message'),
    template: 'messageNode-template',
    icon: IconMessage2,
    tone: 'acts',
    card: MessageCard,
    editor: MessageEditor,
  },
  askname: {
    ...ask,
    title: getLngStr('kind_ask_name'),
    icon: IconUserQuestion,
    storedIcon: 'flowchat-ask-name-icon',
    initial: { messagecontent: getLngStr('tip_ask_name') },
  },
  askphone: {
    ...ask,
    title: getLngStr('kind_ask_phone'),
    icon: IconPhone,
    storedIcon: 'flowchat-ask-phone-icon',
    initial: { messagecontent: getLngStr('tip_ask_phone') },
  },
  'custom-questions': {
    ...ask,
    title: getLngStr('kind_ask'),
    icon: IconHelpCircle,
    storedIcon: 'flowchat-custom-issue-icon',
  },
  assign: {
    ...step,
    title: getLngStr('kind_assign'),
    template: 'relatedASGNode-template',
    icon: IconForms,
    tone: 'acts',
    card: AssignCard,
    editor: AssignEditor,
  },
  'customer-label': { ...label, title: getLngStr('kind_customer_label'), icon: IconTag },
  'dialogue-label': { ...label, title: getLngStr('kind_dialogue_label'), icon: IconMessages },
  tomanual: {
    ...step,
    ...manualNode,
    title: getLngStr('kind_manual'),
    template: 'assignCustomerNode-template',
    icon: IconHeadset,
    tone: 'acts',
    output: false,
    card: ManualCard,
    editor: ManualEditor,
  },
  end: {
    ...step,
    title: getLngStr('kind_end'),
    template: 'endNode-template',
    icon: IconCircleCheck,
    tone: 'acts',
    output: false,
    note: getLngStr('end_tip'),
  },
  'secondary-intent': { ...secondary, title: getLngStr('kind_intent'), icon: IconTargetArrow },
  'secondary-entity': { ...secondary, title: getLngStr('kind_entity'), icon: IconBuildingCommunity },
  'secondary-regular': { ...secondary, title: getLngStr('kind_regular'), icon: IconRegex },
  condition: {
    ...step,
    ...conditionNode,
    title: getLngStr('kind_condition'),
    template: 'conditionNode-template',
    icon: IconGitBranch,
    tone: 'decides',
    output: false,
    card: ConditionCard,
    editor: ConditionEditor,
  },
  time: {
    ...step,
    ...timeNode,
    title: getLngStr('kind_time'),
    template: 'timeNode-template',
    icon: IconClock,
    tone: 'decides',
    card: TimeCard,
    editor: TimeEditor,
  },
})

/**
 * Each type has to be a key of flowKinds, and each text repeats that kind's title, so a kind that
 * gets another title needs both changed. Three kinds aren't offered: start, secondary-entity and
 * secondary-regular. Leaving a kind out here takes it from the palette only; its entry in
 * flowKinds stays, and with it any card and editor.
 */
export const flowPalette = (): PaletteGroup[] => [
  {
    title: getLngStr('palette_message'),
    entries: [{ type: 'message', text: getLngStr('kind_message'), tip: getLngStr('tip_message') }],
  },
  {
    title: getLngStr('palette_ask'),
    entries: [
      { type: 'askname', text: getLngStr('kind_ask_name'), tip: getLngStr('tip_ask_name') },
      { type: 'askphone', text: getLngStr('kind_ask_phone'), tip: getLngStr('tip_ask_phone') },
      { type: 'custom-questions', text: getLngStr('kind_ask'), tip: getLngStr('tip_ask') },
    ],
  },
  {
    title: getLngStr('palette_act'),
    entries: [
      { type: 'assign', text: getLngStr('kind_assign'), tip: getLngStr('tip_assign') },
      {
        type: 'customer-label',
        text: getLngStr('kind_customer_label'),
        tip: getLngStr('tip_customer_label'),
      },
      {
        type: 'dialogue-label',
        text: getLngStr('kind_dialogue_label'),
        tip: getLngStr('tip_dialogue_label'),
      },
      { type: 'tomanual', text: getLngStr('kind_manual'), tip: getLngStr('tip_manual') },
      { type: 'end', text: getLngStr('kind_end'), tip: getLngStr('tip_end') },
    ],
  },
  {
    title: getLngStr('palette_flow'),
    entries: [
      { type: 'secondary-intent', text: getLngStr('kind_intent'), tip: getLngStr('tip_intent') },
      { type: 'condition', text: getLngStr('kind_condition'), tip: getLngStr('tip_condition') },
      { type: 'time', text: getLngStr('kind_time'), tip: getLngStr('tip_time') },
    ],
  },
]
