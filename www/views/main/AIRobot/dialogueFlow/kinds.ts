/*
 * Tells the canvas how each node of a dialogue flow looks and what can be done with it, and the
 * palette which nodes it offers. Each entry of `flowKinds` starts with the shape from the contract
 * and adds icon, tone, acts and, for most, the components of card and editor. Later spreads and
 * keys win over earlier ones, so their order within an entry matters. The palette refers to kinds
 * by their type, so whatever it offers needs an entry in `flowKinds`; the start node, for one, has
 * a kind but can't be picked. Both are functions and look up their words at each call.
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
  IconMessageQuestion,
  IconMessages,
  IconPhone,
  IconPlayerPlay,
  IconPlugConnected,
  IconRegex,
  IconTag,
  IconTargetArrow,
  IconUserQuestion,
} from '@tabler/icons-vue'
import { flowShapes, titleKeys, type FlowNodeType } from '@/contract/flows/dialogue/shapes'
import { DialogueFlow_MultiLang } from '@/www/i18n/main/AIRobot/dialogueFlow'
import type { FlowKinds, PaletteGroup } from '@/www/shared/flow/kinds'
import ApiCard from './node/api/ApiCard.vue'
import ApiEditor from './node/api/ApiEditor.vue'
import AskCard from './node/ask/AskCard.vue'
import AskEditor from './node/ask/AskEditor.vue'
import AssignCard from './node/assign/AssignCard.vue'
import AssignEditor from './node/assign/AssignEditor.vue'
import ConditionCard from '@/www/shared/flow/nodes/ConditionCard.vue'
import ConditionEditor from '@/www/shared/flow/nodes/ConditionEditor.vue'
import LabelCard from '@/www/shared/flow/nodes/LabelCard.vue'
import LabelEditor from '@/www/shared/flow/nodes/LabelEditor.vue'
import AgentsCard from '@/www/shared/flow/nodes/AgentsCard.vue'
import ManualEditor from './node/manual/ManualEditor.vue'
import MessageCard from './node/message/MessageCard.vue'
import MessageEditor from './node/message/MessageEditor.vue'
import QaCard from './node/qa/QaCard.vue'
import QaEditor from './node/qa/QaEditor.vue'
import SecondaryCard from './node/secondary/SecondaryCard.vue'
import SecondaryEditor from './node/secondary/SecondaryEditor.vue'
import TimeCard from './node/time/TimeCard.vue'
import TimeEditor from './node/time/TimeEditor.vue'

/**
 * Called only within functions here. A title written into the shared pieces below would be looked
 * up once, while the module loads, and stay as it was then.
 */
const { getLngStr } = DialogueFlow_MultiLang

/**
 * For the nodes that can be both copied and deleted. The start node has an empty list instead, so
 * it offers neither, and the secondary ones name their single act themselves.
 */
const acts = ['copy', 'delete'] as const
/**
 * Shared by the three nodes that ask something; they differ here in icon and first text. The ones
 * for name and phone begin with a ready question, whose words are also their tip in the palette,
 * so a change of those words shows in both places. The custom one begins without a text from here,
 * and `askDraftOf` tells it from the others by its type alone.
 */
const ask = { acts, tone: 'acts', card: AskCard, editor: AskEditor } as const
/**
 * Customer labels and dialogue labels share card and editor, so a change to either component
 * reaches both nodes.
 */
const label = { acts, tone: 'acts', card: LabelCard, editor: LabelEditor } as const
/**
 * Shared by the intent, entity and regular nodes. They can be deleted but not copied, and carry
 * the same tone as the start node. One editor serves all three, though the palette offers only the
 * intent.
 */
const secondary = {
  acts: ['delete'],
  tone: 'when',
  single: true,
  card: SecondaryCard,
  editor: SecondaryEditor,
} as const

/**
 * The base of an entry, to be spread first so that the entry can override it. `stored('qa')` gives
 * the fields of `flowShapes.qa` with the title found under `titleKeys.qa`. The type parameter
 * keeps the exact type, so each entry gets the fields of its own shape and not a union of them
 * all.
 */
const stored = <Type extends FlowNodeType>(type: Type) => ({
  ...flowShapes[type],
  title: getLngStr(titleKeys[type]),
})

/** The nodes of dialogue flows on the canvas. */
export const flowKinds = (): FlowKinds => ({
  start: {
    ...stored('start'),
    icon: IconPlayerPlay,
    tone: 'when',
    acts: [],
  },
  message: {
    ...stored('message'),
    icon: IconMessage2,
    tone: 'acts',
    acts,
    card: MessageCard,
    editor: MessageEditor,
  },
  askname: {
    ...stored('askname'),
    ...ask,
    icon: IconUserQuestion,
    initial: { messagecontent: getLngStr('tip_ask_name') },
  },
  askphone: {
    ...stored('askphone'),
    ...ask,
    icon: IconPhone,
    initial: { messagecontent: getLngStr('tip_ask_phone') },
  },
  'custom-questions': {
    ...stored('custom-questions'),
    ...ask,
    icon: IconHelpCircle,
  },
  assign: {
    ...stored('assign'),
    icon: IconForms,
    tone: 'acts',
    acts,
    card: AssignCard,
    editor: AssignEditor,
  },
  'customer-label': {
    ...stored('customer-label'),
    ...label,
    icon: IconTag,
  },
  'dialogue-label': {
    ...stored('dialogue-label'),
    ...label,
    icon: IconMessages,
  },
  tomanual: {
    ...stored('tomanual'),
    icon: IconHeadset,
    tone: 'acts',
    acts,
    card: AgentsCard,
    editor: ManualEditor,
  },
  end: {
    ...stored('end'),
    icon: IconCircleCheck,
    tone: 'acts',
    acts,
    note: getLngStr('end_tip'),
  },
  'secondary-intent': {
    ...stored('secondary-intent'),
    ...secondary,
    icon: IconTargetArrow,
  },
  'secondary-entity': {
    ...stored('secondary-entity'),
    ...secondary,
    icon: IconBuildingCommunity,
  },
  'secondary-regular': {
    ...stored('secondary-regular'),
    ...secondary,
    icon: IconRegex,
  },
  condition: {
    ...stored('condition'),
    icon: IconGitBranch,
    tone: 'decides',
    acts,
    card: ConditionCard,
    editor: ConditionEditor,
  },
  time: {
    ...stored('time'),
    icon: IconClock,
    tone: 'decides',
    acts,
    card: TimeCard,
    editor: TimeEditor,
  },
  api: {
    ...stored('api'),
    icon: IconPlugConnected,
    tone: 'acts',
    acts,
    card: ApiCard,
    editor: ApiEditor,
  },
  qa: {
    ...stored('qa'),
    icon: IconMessageQuestion,
    tone: 'acts',
    acts,
    card: QaCard,
    editor: QaEditor,
  },
})

/** What can be put on the canvas; the other kinds come with flows that hold them. */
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
