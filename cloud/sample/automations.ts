import { triggerType, type Trigger } from '@/contract/automations'
import { edgeCell, portsOf, type NodeCell, type NodeSettings } from '@/www/shared/flow/document'
import { timeText } from '../clock'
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

const templates: Record<string, string> = {
  start: 'start-node-template',
  trigger: 'trigger-node-template',
  adddialoguetags: 'commonLabel-node-template',
  delaywaiting: 'delaywaiting-node-template',
  invitescore: 'invitescore-node-template',
  enddialogue: 'enddialogue-node-template',
}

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

/** An automation as the designer stores it: its start, its trigger, and the steps in a row behind them. */
function draw({ triggers, steps }: Plan): { flow_info: string; flow_data: string } {
  const nodes = [
    { type: 'start', title: '开始', settings: {} },
    { type: 'trigger', title: '触发器', settings: { triggers } },
    ...steps,
  ]
  const cells = nodes.map(({ type, title, settings = {} }, place): NodeCell => {
    const branches = type === 'trigger' ? triggers.map(({ key }, row) => ({ key, top: 75 + row * 38 })) : []
    const cell: NodeCell = {
      id: crypto.randomUUID(),
      shape: 'custom-html',
      view: 'html-view',
      position: { x: 300 + place * 310, y: 40 + place * 60 },
      size: { width: 260, height: 112 },
      zIndex: 10,
      data: { id: templates[type]!, title, type, listData: settings },
    }
    const ports = portsOf(cell, {
      hasInput: place > 0,
      hasOutput: type !== 'trigger' && type !== 'enddialogue',
      isInputJoined: place > 0,
      branches,
      joined: new Set(place < nodes.length - 1 ? ['', ...branches.map(({ key }) => key)] : []),
      height: 112,
      born: place,
    })
    return { ...cell, ports }
  })
  const edges = cells.slice(1).flatMap((to, place) => {
    const from = { cell: cells[place]!, born: place }
    const outputs = place === 1 ? triggers.map(({ key }) => key) : ['']
    return outputs.map((output) => edgeCell(from, output, { cell: to, born: place + 1 }))
  })
  // The line from the start to the trigger can't be taken away.
  edges[0]!.id = 'startAndTrigger-edge-id'

  const target = cells[2]!.id
  const compiled = cells.map(({ id, data: { type, listData = {} } }, place) => {
    const { name: _name, ...settings } = listData
    const data = type === 'trigger' ? { triggers: triggers.map((one) => ({ ...one, target })) } : settings
    return { id, type, data, target: (type !== 'trigger' && cells[place + 1]?.id) || null }
  })
  return { flow_info: JSON.stringify({ cells: [...cells, ...edges] }), flow_data: JSON.stringify(compiled) }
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
