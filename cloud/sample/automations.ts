import { triggerType, type Trigger } from '@/contract/automations'
import type { NodeSettings } from '@/www/shared/flow/document'
import { settingsOf, type FlowShape } from '@/www/shared/flow/kinds'
import { timeText } from '../clock'
import { writeFlow, type WrittenFlow } from '../flows/written'
import type { Office } from '../office'

/** What happens after the trigger, one step after the other. */
interface Step {
  type: 'adddialoguetags' | 'delaywaiting' | 'invitescore' | 'enddialogue'
  title: string
  settings?: NodeSettings
}

interface Plan {
  name: string
  triggers: Omit<Trigger, 'target'>[]
  steps: Step[]
  isOff?: boolean
}

const titles: Record<string, string> = { start: '开始', trigger: '触发器' }

const step = { input: true, output: true }
const shapes: Record<string, FlowShape> = {
  start: { template: 'start-node-template', input: false, output: true },
  trigger: {
    template: 'trigger-node-template',
    input: true,
    output: false,
    branches: (data) => triggersOf(settingsOf(data)).map(({ key }) => key),
    compile: (settings, target) => ({
      triggers: triggersOf(settings).map((one) => ({ ...one, target: target(one.key) })),
    }),
  },
  adddialoguetags: { ...step, template: 'commonLabel-node-template' },
  delaywaiting: { ...step, template: 'delaywaiting-node-template' },
  invitescore: { ...step, template: 'invitescore-node-template' },
  enddialogue: { ...step, template: 'enddialogue-node-template', output: false },
}

const triggersOf = ({ triggers }: NodeSettings) => triggers as Trigger[]

const contains = (value: string) => ({ option: 0, value })

const plans = (afterSales: NodeSettings): Plan[] => [
  {
    name: '久未回应自动结束',
    isOff: true,
    triggers: [{ type: triggerType.visitorSilent, key: 'trigger-600000000001', timeout: 180, limit: 0 }],
    steps: [{ type: 'enddialogue', title: '结束对话' }],
  },
  {
    name: '结束后邀请评价',
    isOff: true,
    triggers: [
      { type: triggerType.endedByAgent, key: 'trigger-600000000002' },
      { type: triggerType.endedByService, key: 'trigger-600000000003' },
    ],
    steps: [
      { type: 'delaywaiting', title: '延迟等候', settings: { name: '稍等片刻', delay: '0:0:5' } },
      { type: 'invitescore', title: '邀请评价' },
    ],
  },
  {
    name: '售后问题自动标记',
    triggers: [
      {
        type: triggerType.message,
        key: 'trigger-600000000004',
        limit: 1,
        rule: 1,
        condition: 0,
        values: ['退货', '换货', '报修'].map(contains),
      },
    ],
    steps: [{ type: 'adddialoguetags', title: '对话标签', settings: afterSales }],
  },
]

/** Its start, its trigger, and the steps in a row behind them. */
function written({ triggers, steps }: Plan): WrittenFlow {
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
function draw(plan: Plan) {
  const titleOf = (type: string) => titles[type] ?? plan.steps.find((one) => one.type === type)!.title
  return writeFlow(written(plan), { shapes, titleOf, fixedEdge: 'startAndTrigger-edge-id' })
}

export function addAutomations({ store, clock }: Office): void {
  const { query } = store
  const tag = store.first(query.selectFrom('session_tags').selectAll().where('name', '=', '售后'))!
  const tags = [{ name: tag.name, color: tag.op.toUpperCase(), id: tag.id }]
  const by = store.first(query.selectFrom('agents').select('id').where('operatorname', '=', '林晓'))!
  const updatetime = timeText(clock.now())
  for (const plan of plans({ name: '记为售后', tags })) {
    const row = {
      owner: 'automation' as const,
      name: plan.name,
      state: plan.isOff ? (1 as const) : (0 as const),
    }
    store.run(query.insertInto('flows').values({ ...row, ...draw(plan), updateby: by.id, updatetime }))
  }
}
