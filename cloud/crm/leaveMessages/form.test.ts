/*
 * Tests the form by which visitors leave a message when nobody takes their conversation. Each test
 * starts a desk of its own and sets routing or the agents' status so that the form is due or not;
 * the state told to the visitor shows it under leave. The first test follows a filled-in form
 * through to the conversation, the list of left messages and the customer record. The others check
 * when the form appears and goes, and that working out the state leaves the agents' turns alone.
 */
import { Readable } from 'node:stream'
import { expect, it } from 'vitest'
import { operatorStatus } from '@/contract/enums'
import type { Answered } from '@/contract/message'
import type { FromVisitorPage, SentBody } from '@/contract/visitorRequests'
import { setStatus } from '@/cloud/company/agents/status'
import type { RoutingSteps } from '@/cloud/conversations/chat/routing/step'
import { beginVisit } from '@/cloud/conversations/chat/visitors/visits'
import { customerRecord } from '../customers/records'
import { saveSetting } from '@/cloud/ground/settings/records'
import { listen, openChat, written } from '@/cloud/testing/openChat'
import { startDesk } from '@/cloud/testing/startDesk'
import { addVisitor, write } from '@/cloud/testing/visitors'
import { chatState } from '@/cloud/visitor/state'

type Desk = Awaited<ReturnType<typeof startDesk>>
type FilledIn = Extract<SentBody, { form: 'leaveform' }>

/**
 * The const assertion keeps kind the literal 0, where a plain number would be too wide for a type
 * that tells fields apart by it.
 */
const field = (key: string, name: string, must: 0 | 1 = 0) => ({
  kind: 0 as const,
  field: key,
  name,
  must,
  items: [],
})

/**
 * One tip has an English wording and one field a name of the company's own, so the test can see
 * which texts reach the visitor translated: '姓名' arrives as 'Name', '订货电话' as it was written. The
 * option 'Price, size' holds a comma, which must not split it in two.
 */
function askFor({ office }: Desk) {
  saveSetting(office.store, 'lmform', {
    upload: 1,
    tip: { default: '请留言', en: 'Tell us' },
    fields: [
      field('name', '姓名', 1),
      field('phone', '订货电话'),
      { kind: 4, field: 'field1', name: 'About', must: 0, items: ['Price, size', 'Delivery'] },
    ],
  })
}

/**
 * Counts on through all tests, so that each form has a clientmsgid of its own: vform10000, then
 * vform20000.
 */
let number = 0
/**
 * The given parts are spread last and replace the defaults whole: a told without a name really has
 * none.
 */
const filledIn = (body: Partial<FilledIn>): FromVisitorPage & { kind: 'send' } => ({
  kind: 'send',
  clientmsgid: `vform${++number}0000`,
  body: { form: 'leaveform', told: { name: 'Omar' }, text: 'Call me', pictures: [], ...body },
})

it('asks a visitor who finds nobody, and keeps what is filled in as a message and in the customer record', async () => {
  const desk = await startDesk({ area: { routing: { rules: () => ({ to: 'leaveMessage' }) } } })
  askFor(desk)
  const { chat } = await openChat(await listen(desk))
  chat.send(written('hello'))
  const { state } = await chat.next('state', (frame) => Boolean(frame.state.leave))
  expect(state.leave).toMatchObject({
    tip: 'Tell us',
    pictures: true,
    fields: [{ title: 'Name', must: true }, { title: '订货电话' }, { kind: 4 }],
  })

  // One rule is broken in each: the name that must be given is missing, 'Price' is only part of an
  // option, and the picture was never added to the files.
  const refused: Partial<FilledIn>[] = [
    { told: {} },
    { told: { name: 'Omar', field1: 'Price' } },
    { pictures: ['0'.repeat(32)] },
  ]
  for (const wrong of refused) {
    const form = filledIn(wrong)
    chat.send(form)
    // Waiting for each refusal before sending the next form ties it to the right clientmsgid.
    expect(await chat.next('refused')).toMatchObject({ clientmsgid: form.clientmsgid })
  }
  const told = { name: 'Omar', phone: '+44 7700 900-999', field1: 'Price, size' }
  const fields = [{ kind: 0 as const, name: 'name', title: 'Name', must: 1 as const, items: [] }]
  // This second form, which asks for the name too, is switched on before the good one is sent.
  // Otherwise its absence from the state further down would prove nothing.
  saveSetting(desk.office.store, 'ccollectform', { enable: 1, onlynew: 0, tip: { default: 'First' }, fields })
  // What is called a JPEG on the web often is none.
  const picture = await desk.office.files.add(Readable.from([Buffer.from('RIFF')]), 'sofa.webp', 100)
  chat.send(filledIn({ told, pictures: [picture.name] }))
  const { message } = await chat.next(
    'message',
    ({ message }) => message.side === 'visitor' && message.form === 'leaveform',
  )
  const { content, images } = (message as unknown as { content: Record<'content' | 'images', string> })
    .content
  expect(images).toContain(picture.name)
  const rows = JSON.parse(content) as Answered[]
  // The rows follow the order of the form's fields, and the free text comes last under a title of
  // its own.
  expect(rows.map(({ title }) => title)).toEqual(['Name', '订货电话', 'About', 'Message'])
  // Nor is anything else asked of who has told it all, and nobody is promised to them.
  const { leave, form, online } = (await chat.next('state')).state
  expect([leave, form, online]).toEqual([undefined, undefined, false])

  const [left] = (
    await desk.as('mia').call('hostLeave', 'leaveGetLeaveMsg', { page: 1, size: 20, search: { order: '1' } })
  ).sessions
  expect(left).toMatchObject({ nickname: 'Omar', lastmsg: 'Call me' })
  const stored = desk.office.store.statement(`SELECT content FROM messages WHERE content LIKE '%Call me%'`)
  // The stored text carries the Chinese title, although the visitor was shown 'Message' for the
  // same row: the titles are translated on the way out, not when they are kept.
  expect(stored.pluck().get()).toContain('留言内容')
  // The number was typed with spaces and a hyphen, and the record holds it without them.
  expect(customerRecord(desk.office, left!.visitorid)).toMatchObject({ phone: '+447700900999' })

  // What the company knows isn't changed by what somebody claims.
  chat.send(filledIn({ told: { name: 'Someone', phone: '13900002222' } }))
  // Once the second form has come back as a message it has been taken in, so a record that is
  // still the same was left alone and not merely read too early.
  await chat.next('message', ({ message }) => message.side === 'visitor' && message.form === 'leaveform')
  expect(customerRecord(desk.office, left!.visitorid)).toMatchObject({ name: 'Omar', phone: '+447700900999' })
})

it('asks before the first word while nobody is there, neither an agent nor an AI employee', async () => {
  // Kept in a variable because the test adds a step to the same object later, while the desk is
  // running.
  const routing: RoutingSteps = { rules: () => ({ to: 'agents', otherwise: 'leaveMessage' }) }
  const desk = await startDesk({ area: { routing } })
  const address = await listen(desk)
  // Mia is still online here, so there is no form yet.
  expect((await openChat(address)).welcome.state.leave).toBeUndefined()
  setStatus(desk.office, desk.as('mia').id, operatorStatus.offline, 0)
  const { welcome, chat } = await openChat(address)
  expect(welcome.state.leave).toMatchObject({ fields: [] })
  chat.send(written('hello'))
  // Writing doesn't make the form go away as long as nobody is there.
  await chat.next('state', ({ state }) => Boolean(state.leave))
  // Who comes back would take the next message.
  setStatus(desk.office, desk.as('mia').id, operatorStatus.online, 0)
  await chat.next('state', ({ state }) => state.online && !state.leave)

  setStatus(desk.office, desk.as('mia').id, operatorStatus.offline, 0)
  // Mia stays offline, so it is the step to the robot alone that keeps the form from the next
  // visitor.
  routing.robotFirst = () => ({ to: 'robot', robotid: 1 })
  expect((await openChat(address)).welcome.state.leave).toBeUndefined()
})

it('costs no agent their turn to see whether somebody would take the next message', async () => {
  const desk = await startDesk({ agents: ['mia', 'leo'] })
  const { office, agents } = desk
  // Lets a new visitor come in and write, and gives the id of the agent who got them.
  const begin = (visitorid: string) => {
    addVisitor(desk, visitorid)
    beginVisit(office, visitorid)
    write(desk, visitorid, 'hello')
    return office.chat.live.get(visitorid)!.currentoperatorid
  }
  for (const { id } of agents) setStatus(office, id, operatorStatus.offline, 0)
  // Omar writes while both agents are offline, so his is a conversation that nobody has taken when
  // they come back.
  begin('omar')
  for (const { id } of agents) setStatus(office, id, operatorStatus.online, 0)
  const served = ['ann', 'bea', 'cem', 'dan'].map((visitorid) => {
    // Reading Omar's state asks whether somebody would take his next message. If that used up a
    // turn, each look would take Mia's and each newcomer would get Leo, instead of the two by
    // turns.
    expect(chatState(office, 'omar').leave).toBeUndefined()
    return begin(visitorid)
  })
  const [mia, leo] = agents.map(({ id }) => id)
  expect(served).toEqual([mia, leo, mia, leo])
})
