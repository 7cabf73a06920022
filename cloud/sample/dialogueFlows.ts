/*
 * Stores the intents, the entity and the variables that a dialogue needs, then the dialogue itself
 * as a flow, and gives the flow's id. The order matters: nodes refer to resources by id, so the
 * resources are inserted before the graph is built. The tag and the agent for the handover are
 * looked up by name and must exist already.
 */
import { entityKinds, type EntityValue } from '@/contract/robotResources'
import { chipMarkup } from '@/contract/flows/chipMarkup'
import { timeText } from '@/contract/text/timeText'
import { ask, askPhone, offer, onIntents, say, start } from '@/cloud/robots/dialogueFlows/nodes'
import { writeDialogue } from '@/cloud/robots/dialogueFlows/write'
import type { WrittenFlow } from '@/cloud/robots/flows/written'
import type { Office } from '../office'
import type { Words } from '@/cloud/ground/sampleCompany/words'

/**
 * Maps what customers say to one value: "swap" and "replace" both stand for "exchange".
 */
const ways = (t: Words): EntityValue[] => [
  {
    value: t('退货', 'return'),
    values: [t('退款', 'refund'), t('退掉', 'send it back'), t('不想要', "don't want it")],
  },
  {
    value: t('换货', 'exchange'),
    values: [t('换一个', 'another one'), t('换新', 'a new one'), t('更换', 'replace'), t('调换', 'swap')],
  },
  { value: t('维修', 'repair'), values: [t('报修', 'repair'), t('修理', 'fix'), t('修一下', 'mend')] },
]

/**
 * Intents carry words and questions, the others a ready `fields` object; `addResources` tells them
 * apart by that. `as const` keeps the kinds as literal types.
 */
const resources = (t: Words) =>
  ({
    returns: {
      kind: 'intent',
      name: t('申请退换', 'Return or exchange'),
      words: [t('退换', 'return'), t('换货', 'exchange'), t('申请退货', 'send back')],
      questions: [
        t('买错了想换一个', 'I ordered the wrong one and want to exchange it'),
        t('收到的沙发不想要了', "I don't want to keep the sofa"),
      ],
    },
    repair: {
      kind: 'intent',
      name: t('家具报修', 'Repair'),
      words: [t('报修', 'repair'), t('坏了', 'broken'), t('松动', 'loose')],
      questions: [
        t('椅子腿断了怎么办', 'My chair leg broke, what now?'),
        t('抽屉关不上了', "The drawer won't close"),
      ],
    },
    way: {
      kind: 'entity',
      name: t('处理方式', 'Solution'),
      fields: {
        kind: entityKinds.own,
        items: JSON.stringify(ways(t)),
        remark: t('顾客希望怎样处理，含常见说法', 'What the customer wants, in the words they use'),
      },
    },
    order: {
      kind: 'variable',
      name: 'order_no',
      fields: { remark: t('顾客提供的订单号', "The customer's order number") },
    },
    wish: {
      kind: 'variable',
      name: 'service_way',
      fields: { remark: t('顾客希望的处理方式', 'What the customer wants us to do') },
    },
  }) as const

/**
 * Takes its keys from `resources`, so a resource added there is known here too.
 */
type Known = Record<keyof ReturnType<typeof resources>, { id: number; name: string }>

function addResources({ store }: Office, t: Words): Known {
  const added = Object.entries(resources(t)).map(([key, { kind, name, ...own }]) => {
    // Lists are encoded on their own first and again with the whole object in `row`. Whoever reads
    // an intent's words has to parse twice, as with the `items` of the entity.
    const fields =
      'fields' in own
        ? own.fields
        : { words: JSON.stringify(own.words), questions: JSON.stringify(own.questions) }
    const row = { kind, name, fields: JSON.stringify(fields) }
    return [key, { id: store.run(store.query.insertInto('robot_resources').values(row)).id, name }]
  })
  // `Object.fromEntries` forgets the key names. The cast holds because the entries come straight
  // from `resources`.
  return Object.fromEntries(added) as Known
}

interface Company extends Known {
  afterSales: { id: number; name: string; color: string }
  agent: number
}

/**
 * The main path runs hello, order, way, phone, noted, tag, agent. From hello the visitor may also
 * go to `question`, which names no next node. No other node leads to `wanted`; it sends both
 * intents straight to `order`, past the greeting. Nodes name each other by these keys, so renaming
 * one means changing each place that leads to it.
 */
function written(t: Words, { returns, repair, way, order, wish, afterSales, agent }: Company): WrittenFlow {
  // Puts a variable into a message as a chip that carries its id, so the id must be the one just
  // stored.
  const chip = ({ id, name }: { id: number; name: string }) =>
    chipMarkup({ type: 'qvt-variable', id: String(id), name })
  // The order number must have two letters and at least six digits: "QC20260301" fits with eight,
  // "QC12345" doesn't with five. The example in the question and the hint in `again` describe the
  // same form, so change them along with the pattern.
  return {
    start: start('hello'),
    hello: offer(
      // Comes behind the greeting, and at times behind an answer.
      t('退换和报修都可以在这里登记。', 'You can report returns, exchanges and repairs right here.'),
      [
        [t('登记退换或报修', 'Report a problem'), 'order'],
        [t('先问个问题', 'Ask a question first'), 'question'],
      ],
    ),
    question: say(t('好的，直接告诉我就行。', 'Sure, go ahead.')),
    wanted: onIntents([
      [returns, 'order'],
      [repair, 'order'],
    ]),
    order: ask(
      t(
        '请告诉我订单号，它在确认短信里，例如 QC20260301。',
        'What is your order number? You find it in your confirmation, for example QC20260301.',
      ),
      {
        storagetype: 1,
        storagefield: String(order.id),
        pattern: String.raw`[A-Za-z]{2}\d{6,}`,
        again: t(
          '订单号以两个字母开头，后面是数字，麻烦再看一下。',
          'It starts with two letters, then come digits. Could you check again?',
        ),
        next: 'way',
      },
    ),
    way: ask(
      t('您希望怎样处理？退货、换货还是维修？', 'What would you like: a return, an exchange or a repair?'),
      {
        storagetype: 1,
        storagefield: String(wish.id),
        entity: way,
        again: t('请告诉我是退货、换货还是维修。', 'Please tell me: a return, an exchange or a repair?'),
        next: 'phone',
      },
    ),
    phone: askPhone(t('方便联系您的电话是多少？', 'On which number can we call you?'), {
      again: t(
        '这个号码好像不完整，麻烦再发一次。',
        'That number looks incomplete. Could you send it again?',
      ),
      next: 'noted',
    }),
    noted: say(
      t(
        `已登记：订单 ${chip(order)}，${chip(wish)}。接下来由售后同事为您处理。`,
        `Noted: order ${chip(order)}, ${chip(wish)}. A colleague from support takes it from here.`,
      ),
      'tag',
    ),
    tag: {
      type: 'dialogue-label',
      settings: { name: t('记为售后', 'Tag as after-sales'), tags: [afterSales] },
      to: { '': 'agent' },
    },
    agent: {
      type: 'tomanual',
      settings: {
        name: t('交给售后', 'Hand over to support'),
        operators: String(agent),
        rule: null,
        other: null,
      },
    },
  }
}

/** How returns and repairs are reported to the sample company's AI employee: gives the flow. */
export function addDialogueFlow(office: Office, t: Words): number {
  const { store, clock } = office
  const { query } = store
  // Both lookups come before `addResources` writes anything. If the agent or the tag is missing,
  // this throws while no resource has been stored yet.
  const agent = store.first(query.selectFrom('agents').select('id').where('operatorname', '=', t.zhao))!.id
  const tag = store.first(query.selectFrom('session_tags').selectAll().where('name', '=', t.afterSales))!
  // Lower case here, whereas the automations write the same color in upper case.
  const afterSales = { name: tag.name, color: tag.op.toLowerCase(), id: tag.id }
  const flow = written(t, { ...addResources(office, t), afterSales, agent })
  return store.run(
    query.insertInto('flows').values({
      owner: 'robots',
      name: t('售后登记', 'Returns and repairs'),
      ...writeDialogue(flow, t('cn', 'en')),
      updateby: agent,
      updatetime: timeText(clock.now()),
    }),
  ).id
}
