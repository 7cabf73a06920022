import { IconCircleCheck, IconClock, IconPlayerPlay } from '@tabler/icons-vue'
import { DialogueFlow_MultiLang } from '@/www/i18n/main/AIRobot/dialogueFlow'
import type { FlowKinds, PaletteGroup } from '@/www/shared/flow/kinds'
import TimeCard from '@/www/views/main/AIRobot/dialogueFlow/node/time/TimeCard.vue'
import TimeEditor from '@/www/views/main/AIRobot/dialogueFlow/node/time/TimeEditor.vue'
import { timeNode } from './node/time'

const { getLngStr } = DialogueFlow_MultiLang

const acts = ['copy', 'delete'] as const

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
  time: {
    title: getLngStr('kind_time'),
    template: 'timeNode-template',
    icon: IconClock,
    tone: 'decides',
    input: true,
    output: true,
    acts,
    ...timeNode,
    card: TimeCard,
    editor: TimeEditor,
  },
  end: {
    title: getLngStr('kind_end'),
    template: 'endNode-template',
    icon: IconCircleCheck,
    tone: 'acts',
    input: true,
    output: false,
    acts,
    note: getLngStr('end_tip'),
  },
})

export const flowPalette = (): PaletteGroup[] => [
  {
    title: getLngStr('palette_act'),
    entries: [{ type: 'end', text: getLngStr('kind_end'), tip: getLngStr('tip_end') }],
  },
  {
    title: getLngStr('palette_flow'),
    entries: [{ type: 'time', text: getLngStr('kind_time'), tip: getLngStr('tip_time') }],
  },
]
