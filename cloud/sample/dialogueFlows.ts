import { entityKinds, type EntityValue } from '@/contract/robotResources'
import { chipMarkup } from '@/www/shared/editor/kept/chipMarkup'
import { timeText } from '../clock'
import { ask, askPhone, offer, onIntents, say, start } from '../dialogueFlows/nodes'
import { writeDialogue } from '../dialogueFlows/write'
import type { WrittenFlow } from '../flows/written'
import type { Office } from '../office'
import { saveSetting } from '../settings/records'

const ways: EntityValue[] = [
  { value: '退货', values: ['退款', '退掉', '不想要'] },
  { value: '换货', values: ['换一个', '换新', '更换', '调换'] },
  { value: '维修', values: ['报修', '修理', '修一下'] },
]

const resources = {
  returns: {
    kind: 'intent',
    name: '申请退换',
    words: ['退换', '换货', '申请退货'],
    questions: ['买错了想换一个', '收到的沙发不想要了'],
  },
  repair: {
    kind: 'intent',
    name: '家具报修',
    words: ['报修', '坏了', '松动'],
    questions: ['椅子腿断了怎么办', '抽屉关不上了'],
  },
  way: {
    kind: 'entity',
    name: '处理方式',
    fields: { kind: entityKinds.own, items: JSON.stringify(ways), remark: '顾客希望怎样处理，含常见说法' },
  },
  order: { kind: 'variable', name: 'order_no', fields: { remark: '顾客提供的订单号' } },
  wish: { kind: 'variable', name: 'service_way', fields: { remark: '顾客希望的处理方式' } },
} as const

type Known = Record<keyof typeof resources, { id: number; name: string }>

function addResources({ store }: Office): Known {
  const added = Object.entries(resources).map(([key, { kind, name, ...own }]) => {
    const fields =
      'fields' in own
        ? own.fields
        : { words: JSON.stringify(own.words), questions: JSON.stringify(own.questions) }
    const row = { kind, name, fields: JSON.stringify(fields) }
    return [key, { id: store.run(store.query.insertInto('robot_resources').values(row)).id, name }]
  })
  return Object.fromEntries(added) as Known
}

interface Company extends Known {
  afterSales: { id: number; name: string; color: string }
  agent: number
}

function written({ returns, repair, way, order, wish, afterSales, agent }: Company): WrittenFlow {
  const chip = ({ id, name }: { id: number; name: string }) =>
    chipMarkup({ type: 'qvt-variable', id: String(id), name })
  return {
    start: start('hello'),
    hello: offer('您好，我是售后小助手，退换和报修都可以在这里登记。', [
      ['登记退换或报修', 'order'],
      ['先问个问题', 'question'],
    ]),
    question: say('好的，直接告诉我就行。'),
    wanted: onIntents([
      [returns, 'order'],
      [repair, 'order'],
    ]),
    order: ask('请告诉我订单号，它在确认短信里，例如 QC20260301。', {
      storagetype: 1,
      storagefield: String(order.id),
      pattern: String.raw`[A-Za-z]{2}\d{6,}`,
      again: '订单号以两个字母开头，后面是数字，麻烦再看一下。',
      next: 'way',
    }),
    way: ask('您希望怎样处理？退货、换货还是维修？', {
      storagetype: 1,
      storagefield: String(wish.id),
      entity: way,
      again: '请告诉我是退货、换货还是维修。',
      next: 'phone',
    }),
    phone: askPhone('方便联系您的电话是多少？', {
      again: '这个号码好像不完整，麻烦再发一次。',
      next: 'noted',
    }),
    noted: say(`已登记：订单 ${chip(order)}，${chip(wish)}。售后同事马上来为您处理。`, 'tag'),
    tag: {
      type: 'dialogue-label',
      settings: { name: '记为售后', tags: [afterSales] },
      to: { '': 'agent' },
    },
    agent: {
      type: 'tomanual',
      settings: { name: '交给售后', operators: String(agent), rule: null, other: null },
    },
  }
}

/** An AI employee that leads visitors along a flow, for whoever wants to see in its test chat how one works. */
export function addDialogueFlow(office: Office): void {
  const { store, clock } = office
  const { query } = store
  const agent = store.first(query.selectFrom('agents').select('id').where('operatorname', '=', '赵敏'))!.id
  const tag = store.first(query.selectFrom('session_tags').selectAll().where('name', '=', '售后'))!
  const afterSales = { name: tag.name, color: tag.op.toLowerCase(), id: tag.id }
  const flow = written({ ...addResources(office), afterSales, agent })
  const changed = { updateby: agent, updatetime: timeText(clock.now()) }
  const { id: fid } = store.run(
    query
      .insertInto('flows')
      .values({ owner: 'robots', name: '售后登记', ...writeDialogue(flow, 'cn'), ...changed }),
  )
  const base = String(store.first(query.selectFrom('knowledge_bases').select('id'))!.id)
  const helper = { name: '售后小助手', state: 1 as const, baserefs: base, flowrefs: String(fid), ...changed }
  const { id: robotid } = store.run(query.insertInto('robots').values(helper))
  saveSetting(store, 'dialog_prepare', { kbset: {}, kbs: [{ id: base, btype: '0' }], fid }, robotid)
  // Once it is switched on, it takes visitors before the agents do.
  const reception = {
    target: { kind: 0 },
    worktime: { type: 0 },
    reception: { mode: 1, sub: 0 },
    humanlike: { enabled: 0, rhythm: 0, typing: 1 },
  } as const
  saveSetting(store, 'reception_basic', reception, robotid)
  const hotlist = ['我要换货', '椅子坏了'].map((question) => ({ question }))
  saveSetting(
    store,
    'dialog_start',
    { prologue: '您好，售后问题交给我。', showhot: 1, hottype: 1, hottip: '可以这样说', hotlist },
    robotid,
  )
}
