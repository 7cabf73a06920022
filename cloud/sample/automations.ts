/*
 * Turns a list of plans into stored flows. Each plan becomes a graph of nodes keyed by name, which
 * is then drawn for the designer and inserted into `flows` together with its state and the agent
 * who changed it last. The tag and the agent are looked up by name, so both have to be stored
 * before this runs.
 */
import { triggerType, type Trigger } from '@/contract/flows/automations'
import { automationShapes, type AutomationNodeType } from '@/contract/flows/automationShapes'
import type { NodeSettings } from '@/contract/flows/document'
import { timeText } from '@/contract/text/timeText'
import { writeFlow, type WrittenFlow } from '@/cloud/robots/flows/written'
import type { Office } from '../office'
import type { Words } from '@/cloud/ground/sampleCompany/words'

/** What happens after the trigger, one step after the other. */
interface Step {
  type: AutomationNodeType
  title: string
  settings?: NodeSettings
}

interface Plan {
  name: string
  /**
   * Without `target`, because `written` links the triggers by their keys.
   */
  triggers: Omit<Trigger, 'target'>[]
  steps: Step[]
  isOff?: boolean
}

const titles = (t: Words): Record<string, string> => ({
  start: t('开始', 'Start'),
  trigger: t('触发器', 'Trigger'),
})

/**
 * Gives one condition value; as a callback of `map` it ignores the index that is passed along.
 */
const contains = (value: string) => ({ option: 0, value })

const plans = (t: Words, afterSales: NodeSettings): Plan[] => [
  {
    name: t('久未回应自动结束', 'End conversations that went quiet'),
    isOff: true,
    triggers: [{ type: triggerType.visitorSilent, key: 'trigger-600000000001', timeout: 180, limit: 0 }],
    steps: [{ type: 'enddialogue', title: t('结束对话', 'End conversation') }],
  },
  {
    name: t('结束后邀请评价', 'Ask for a rating at the end'),
    isOff: true,
    triggers: [
      { type: triggerType.endedByAgent, key: 'trigger-600000000002' },
      { type: triggerType.endedByService, key: 'trigger-600000000003' },
    ],
    steps: [
      {
        type: 'delaywaiting',
        title: t('延迟等候', 'Wait'),
        settings: { name: t('稍等片刻', 'A short pause'), delay: '0:0:5' },
      },
      { type: 'invitescore', title: t('邀请评价', 'Ask for a rating') },
    ],
  },
  {
    name: t('售后问题自动标记', 'Tag after-sales questions'),
    triggers: [
      {
        type: triggerType.message,
        key: 'trigger-600000000004',
        limit: 1,
        rule: 1,
        condition: 0,
        values: [t('退货', 'return'), t('换货', 'exchange'), t('报修', 'repair')].map(contains),
      },
    ],
    steps: [{ type: 'adddialoguetags', title: t('对话标签', 'Conversation tags'), settings: afterSales }],
  },
]

/** Its start, its trigger, and the steps in a row behind them. */
function written({ triggers, steps }: Plan): WrittenFlow {
  // With two steps, step 0 leads to "step 1", while `after(2)` gives undefined and so ends the row
  // at step 1.
  const after = (place: number) => (place < steps.length ? { '': `step ${place}` } : undefined)
  return {
    start: { type: 'start', to: { '': 'trigger' } },
    trigger: {
      type: 'trigger',
      settings: { triggers },
      to: Object.fromEntries(triggers.map(({ key }) => [key, 'step 0'])),
    },
    ...Object.fromEntries(
      steps.map(({ type, settings }, place) => [`step ${place}`, { type, settings, to: after(place + 1) }]),
    ),
  }
}

/** As the designer stores it; the line from the start to the trigger can't be taken away there. */
function draw(t: Words, plan: Plan) {
  // Looks a title up by node type. Two steps of the same type in one plan would both get the title
  // of the first.
  const titleOf = (type: string) => titles(t)[type] ?? plan.steps.find((one) => one.type === type)!.title
  return writeFlow(written(plan), { shapes: automationShapes, titleOf, fixedEdge: 'startAndTrigger-edge-id' })
}

export function addAutomations({ store, clock }: Office, t: Words): void {
  const { query } = store
  const tag = store.first(query.selectFrom('session_tags').selectAll().where('name', '=', t.afterSales))!
  // The directory stores session tag colors in lower case, and the node gets them in upper case:
  // "#f47676" becomes "#F47676".
  const tags = [{ name: tag.name, color: tag.op.toUpperCase(), id: tag.id }]
  const by = store.first(query.selectFrom('agents').select('id').where('operatorname', '=', t.lin))!
  const updatetime = timeText(clock.now())
  for (const plan of plans(t, { name: t('记为售后', 'Tag as after-sales'), tags })) {
    // The state counts the other way round from what one may expect: 1 is off and 0 is on, so a
    // plan without `isOff` runs.
    const row = {
      owner: 'automation' as const,
      name: plan.name,
      state: plan.isOff ? (1 as const) : (0 as const),
    }
    store.run(query.insertInto('flows').values({ ...row, ...draw(t, plan), updateby: by.id, updatetime }))
  }
}
