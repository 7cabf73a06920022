/*
 * Runs the form and the question before a conversation through a real desk and visitor pages, from
 * the saved settings to the agent who gets the visitor. Helpers save the two settings straight to
 * the store; the tests then send what a page would send and wait for the states, messages or
 * refusals that come back. Each test opens a desk of its own, and only the counter for message ids
 * is shared.
 */
import { expect, it } from 'vitest'
import { msgType, visitorStatus } from '@/contract/enums'
import { triggerType } from '@/contract/flows/automations'
import { settingRecord } from '@/contract/settings'
import type { FromVisitorPage } from '@/contract/visitorRequests'
import { visitorLeaves } from '@/cloud/conversations/chat/visitorActions'
import { customerRecord } from '../customers/records'
import { readSetting, saveSetting } from '@/cloud/ground/settings/records'
import { automate, saying } from '@/cloud/testing/automate'
import { listen, openChat, written } from '@/cloud/testing/openChat'
import { startDesk } from '@/cloud/testing/startDesk'

type Desk = Awaited<ReturnType<typeof startDesk>>

/** Mia of the service, Lena of sales. */
const openDesk = () =>
  startDesk({ agents: { mia: { groups: [0] }, lena: { groups: [1] } }, groups: ['service', 'sales'] })

/**
 * `onlynew` 1 spares visitors who are known already; 0 asks on every new visit.
 */
function askForPhone({ office }: Desk, onlynew: 0 | 1) {
  const phone = { kind: 0 as const, name: 'phone', title: 'Phone', must: 1 as const, items: [] }
  const tip = { default: '对话开始前，请先填写您的信息。' }
  saveSetting(office.store, 'ccollectform', { onlynew, tip, fields: [phone], enable: 1 })
}

function askWhatFor({ office, as }: Desk) {
  // Group 2 is sales, where Lena is. The second label has no English text, so an English page
  // shows the default, and its `oid` leads to Mia herself.
  const items = [
    { label: { default: '购买', en: 'Buy' }, gid: 2, oid: 0 },
    { label: { default: '退款' }, gid: 1, oid: as('mia').id },
  ]
  saveSetting(office.store, 'callotform', { items, tip: { default: '请选择您需要的服务。' }, enable: 1 })
}

/**
 * Every form needs an id of its own: `fillIn` takes a known one for a repeat and returns the
 * earlier message without reading the new values.
 */
let number = 0
const told = (phone: string): FromVisitorPage => ({
  kind: 'send',
  clientmsgid: `vform${++number}0000`,
  body: { form: 'form', told: { phone } },
})

it('asks for the form first, then for the wish, which leads to the group behind it', async () => {
  const desk = await openDesk()
  askForPhone(desk, 1)
  askWhatFor(desk)
  const address = await listen(desk)
  const { chat, welcome } = await openChat(address)
  const tip = 'Please fill in your information before starting the conversation.'
  expect(welcome.state).toMatchObject({ form: { tip, fields: [{ key: 'phone', must: true }] } })
  // The question is held back as long as the form is open.
  expect(welcome.state.question).toBeUndefined()

  // The field is a must, so an empty value is refused. Nothing is stored by that, and the same
  // form can be sent again.
  chat.send(told(''))
  await chat.next('refused')
  // With the wide digits of a Chinese keyboard.
  const typed = '１３８００００１１１１'
  chat.send(told(typed))
  const { state } = await chat.next('state')
  expect(state).toMatchObject({
    question: { tip: 'Please select the service you need.', answers: ['Buy', '退款'] },
  })
  const { visitorid } = desk.office.chat.live.all()[0]!
  // The customer's record gets plain digits, while the message below keeps them as typed.
  expect(customerRecord(desk.office, visitorid)).toMatchObject({ phone: '13800001111' })
  const kept = desk.office.store.statement(
    `SELECT content FROM messages WHERE msgtype = ${msgType.collectmsg}`,
  )
  // The rows are a JSON string within the JSON content, hence the second parse.
  const { content } = JSON.parse(kept.pluck().get() as string) as { content: string }
  expect(JSON.parse(content)).toEqual([{ title: 'Phone', value: typed, field: 'phone' }])

  // Choosing only notes the wanted group. The status stays at visit until the visitor writes, and
  // then Lena of sales gets the conversation.
  chat.send({ kind: 'choose', answer: 'Buy' })
  expect((await chat.next('state')).state).toMatchObject({ status: visitorStatus.visit })
  // The token brings back the same visitor, whose session has a wanted group by now, so the
  // question doesn't return.
  const next = await openChat(address, welcome.token)
  expect(next.welcome.state.question).toBeUndefined()
  chat.send(written('hello'))
  await chat.next('state', ({ state: { agent } }) => agent?.name === 'lena')
  expect(desk.office.chat.live.get(visitorid)!.vcount).toBe(1)

  // Who is known by now isn't asked again where the form is for new visitors.
  visitorLeaves(desk.office, visitorid)
  // The form sent earlier makes the visitor known, which `onlynew` heeds. The question has no such
  // condition and is asked again on the new visit.
  const again = await openChat(address, welcome.token)
  expect(again.welcome.state.form).toBeUndefined()
  expect(again.welcome.state.question).toBeDefined()
})

it('asks whoever has the form open as it is by now, with the choices that a customer can have', async () => {
  const desk = await openDesk()
  const { call } = desk.as('mia')
  const save = (record: ReturnType<typeof settingRecord>) => call('hostSettings', 'saveSettingWith', record)
  const preset = readSetting(desk.office.store, 'customerfields')
  // The first choice offered below contains a comma and reads like the other two joined, so it
  // shows whether a value is taken whole.
  const own = { field: 'field1', name: 'Wish', kind: 4, type: 1, display: 1, seq: 99 } as const
  const offer = (...items: string[]) =>
    save(settingRecord('customerfields', [...preset, { ...own, fdata: JSON.stringify(items) }]))
  await offer('沙发,茶几', '沙发', '茶几')
  const { chat } = await openChat(await listen(desk))
  const items = ['沙发,茶几', '沙发', '茶几']
  // The form keeps its own copy of the choices. It isn't saved again later, so new choices can
  // reach the page only from the customer's field.
  const fields = [{ kind: 4 as const, name: 'field1', title: 'Wish', must: 1 as const, items }]
  await save(settingRecord('ccollectform', { onlynew: 0, tip: { default: '愿望' }, fields, enable: 1 }))
  await chat.next('state', ({ state }) => !!state.form)

  // Replaces one choice in the customer's field while the page has the form open; the page has to
  // get a new state by itself.
  await offer('沙发,茶几', '沙发', '桌子')
  const { state } = await chat.next(
    'state',
    ({ state: { form } }) => !!form?.fields[0]!.items.includes('桌子'),
  )
  expect(state.form!.fields).toHaveLength(1)
  const tell = (field1: string) =>
    chat.send({ kind: 'send', clientmsgid: `vform${++number}0000`, body: { form: 'form', told: { field1 } } })
  // Still in the form's saved copy, but no longer in the customer's field, so it is refused.
  tell('茶几')
  await chat.next('refused')
  // Passes as one choice. Split at the comma, its second half would be the choice that has just
  // gone.
  tell('沙发,茶几')
  await chat.next('message')
  const { visitorid } = desk.office.chat.live.all()[0]!
  expect(customerRecord(desk.office, visitorid)).toMatchObject({ field1: '沙发,茶几' })
})

it('begins the conversation after the last answer where none waits for a message, and lets visitors write instead', async () => {
  const desk = await openDesk()
  askWhatFor(desk)
  // With this setting at 0 the answer alone brings the visitor to Mia, without any message.
  saveSetting(desk.office.store, 'nomsgfilter', 0)
  const address = await listen(desk)
  const first = await openChat(address)
  expect(first.welcome.state).toMatchObject({ status: visitorStatus.visit })
  first.chat.send({ kind: 'choose', answer: '退款' })
  await first.chat.next('state', ({ state: { agent } }) => agent?.name === 'mia')

  // Without a token this is another visitor, who writes instead of choosing. An agent comes all
  // the same, and the question is gone.
  const second = await openChat(address)
  second.chat.send(written('no time'))
  const { state } = await second.chat.next('state', ({ state: { agent } }) => Boolean(agent))
  expect(state.question).toBeUndefined()
})

it('leaves the first message to what follows the form, for automations that answer it', async () => {
  const desk = await openDesk()
  askForPhone(desk, 0)
  const first = { type: triggerType.message, limit: 0 as const, rule: 0 as const, target: 'say' }
  await automate(desk, [first], [['say', 'message', null, saying('Welcome!')]])
  const { chat } = await openChat(await listen(desk))
  // Waits for the visitor's own message to come back and then lets due work run, so that an
  // automatic reply lands before the next message is sent.
  const write = async (message: FromVisitorPage) => {
    chat.send(message)
    await chat.next('message', ({ message: { side } }) => side === 'visitor')
    await desk.pass(0)
  }
  await write(told('13800001111'))
  await write(written('hello'))
  await write(written('anybody there?'))
  const said = desk.office.store
    .statement('SELECT group_concat(msgtype) AS kinds FROM messages WHERE msgtype IN (?, ?, ?)')
    .get(msgType.collectmsg, msgType.visitormsg, msgType.autoreply)
  // The reply follows 'hello', not the form: a filled-in form doesn't count as the first message.
  // The second written message gets no further reply.
  const order = [msgType.collectmsg, msgType.visitormsg, msgType.autoreply, msgType.visitormsg]
  expect(said).toEqual({ kinds: order.join(',') })
})
