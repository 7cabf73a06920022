import { expect, it, onTestFinished } from 'vitest'
import { accessway } from '@/contract/enums'
import { massState, type MassSendContent } from '@/contract/massSends'
import { whatsAppProvider } from '@/contract/whatsApp'
import type { TemplateComponent } from '@/contract/whatsAppTemplates'
import { keepOut } from '@/cloud/conversations/blacklist/blocking'
import { messagesOf } from '@/cloud/conversations/chat/messages/messages'
import type { Office } from '../../office'
import { playKey } from '../playPage/playKey'
import {
  reviewTemplate,
  setNumberHealth,
  setUnreachable,
  submitTemplate,
} from '@/cloud/channels/platformStandIn/whatsApp'
import { openService } from '../../service'
import { listen, TestPage } from '@/cloud/testing/openChat'
import { startDesk } from '@/cloud/testing/startDesk'
import { startShop } from '@/cloud/testing/startShop'
import { write } from '@/cloud/testing/visitors'
import { addVisitor } from '@/cloud/conversations/chat/visitors/identity'
import { pressButton } from './pressing'

const platform = whatsAppProvider.chatApp
const appid = '12025550147'
/**
 * The body holds &amp; so that a test can see it arrive as a plain &.
 */
const components: TemplateComponent[] = [
  { Type: 'HEADER', Format: 'IMAGE', Url: '$(url)' },
  { Type: 'BODY', Text: 'Hi $(name1), 20% off &amp; more' },
  { Type: 'BUTTONS', Buttons: [{ Type: 'QUICK_REPLY', Text: 'Tell me more' }] },
]
/**
 * Numbers in a row: phones(3) gives 447700900000 to 447700900002.
 */
const phones = (count: number) => Array.from({ length: count }, (_, at) => String(447700900000 + at))

/** A desk with a bound number and an approved template. */
async function openDesk(desk?: Awaited<ReturnType<typeof startDesk>>) {
  // A test that needs more than a plain desk, such as a shop with an AI employee, passes its own.
  desk ??= await startDesk()
  const { office } = desk
  const mia = desk.as('mia')
  const call = mia.call
  const keys = { accesskeyid: 'id', accesskeysecret: 'secret' }
  // The space 'cams-1' is the one the template is submitted under below.
  await call('hostWhatsApp', 'post auth', { spaceid: 'cams-1', appid, ...keys, platform })
  const texts = { name: 'sale', category: 'MARKETING', language: 'en', example: '{}' }
  const code = submitTemplate(
    office,
    { openappid: 'cams-1', ...texts, components: JSON.stringify(components) },
    'APPROVED',
  )
  // The provider has the template, but the company gets it only by this job. As the first one it
  // has the id 1, which the content names as tempid.
  await call('hostWhatsApp', 'post synctemps', { platform })
  await office.jobs.settle()

  // The reply holds < and > to show what becomes of them on the way to the customer.
  const content = {
    tempid: '1',
    param: { name1: 'friend', url: 'https://x.test/a.png' },
    payload: ['Use SALE20 <now>'],
    quickreply: [{ type: 0, content: 'Use SALE20 <now>' }],
  }
  // The changes come last and replace whole fields, so a test that changes the content has to pass
  // all of it.
  const task = (numbers: string[], changes: object = {}) =>
    ({
      title: 'Sale',
      appid,
      appname: 'made up',
      openappid: 'made up',
      platform,
      sendertype: 1,
      sendercontent: JSON.stringify(numbers),
      contenttype: 9,
      content: JSON.stringify(content),
      ...changes,
    }) as never
  const list = async (filter: object = {}) => {
    const all = { page: 1, size: 20, state: '-1', creator: '', create_start: '', create_end: '', name: '' }
    return (await call('hostWhatsApp', 'post masslist', { ...all, ...filter } as never)).list
  }
  // A page of 200 takes in the members of the largest task allowed.
  const members = async (massid: number, filter: object = {}) => {
    const all = { appid, massid, page: 1, size: 200, state: '-1', name: '' }
    return (await call('hostWhatsApp', 'post memberslist', { ...all, ...filter } as never)).members
  }
  return { ...desk, mia, code, content, task, list, members }
}

/** How many messages each phone got. */
const arrived = ({ store }: Office) =>
  store
    .statement(
      `SELECT v.openid, count(m.id) AS count FROM visitors v JOIN messages m ON m.visitorid = v.visitorid
       GROUP BY v.openid ORDER BY v.openid`,
    )
    .all()

it('goes on after a kill where it was, and reaches everybody once', async () => {
  const { mia, office, clock, task, list } = await openDesk()
  await mia.call('hostWhatsApp', 'post addmass', task(phones(50)))
  // Settling sends to some of the 50 and leaves the task open, which the next lines make sure of.
  await office.jobs.settle()
  const [before] = await list({ state: '1' })
  expect(before).toMatchObject({ state: massState.sending, allnumber: 50, failurenumber: 0 })
  expect(before!.successnumber).toBeGreaterThan(0)
  expect(before!.successnumber).toBeLessThan(50)

  const { folder, address } = office
  // A second service on the same folder and clock takes over, as after a restart. The first is not
  // closed before, so it gets no chance to tidy up.
  const next = openService({ folder, address, clock })
  onTestFinished(() => next.close())
  for (let step = 0; step < 5; step++) {
    clock.pass(1)
    await next.office.jobs.settle()
  }
  expect(await list()).toMatchObject([{ state: massState.completed, successnumber: 50 }])
  // A count of 1 for each phone shows that nobody was left out and nobody was sent the message
  // again by the second service.
  expect(arrived(office)).toEqual(phones(50).map((openid) => ({ openid, count: 1 })))
})

it('takes the reasons of failures from the provider, and its figures from the recipients', async () => {
  const { mia, office, code, task, list, members } = await openDesk()
  const [first, second, rude] = phones(3)
  setUnreachable(office.store, second!, 'not on WhatsApp')
  const known = { accessway: accessway.whatsapp, appid, openid: rude! }
  // The block hangs on a visitor, so the phone has to belong to one before the task runs.
  keepOut(office, addVisitor(office, known).visitorid, 'rude', 0)
  await mia.call('hostWhatsApp', 'post addmass', task([rude!]))
  await office.jobs.settle()
  expect(await members((await list())[0]!.id)).toMatchObject([{ state: 2, reason: 'customerBlocked' }])
  // The first phone is given twice, once with a plus sign, and counts once: two recipients, of
  // whom one fails.
  await mia.call('hostWhatsApp', 'post addmass', task([first!, `+${first}`, second!]))
  await office.jobs.settle()
  const [done] = await list()
  expect(done).toMatchObject({ state: 2, allnumber: 2, successnumber: 1, failurenumber: 1 })
  // Without a time of its own a task is due when it is made.
  expect(done!.sendtime).toBe(done!.createtime)
  // The filter is one higher than the state it finds: '3' finds the failed, whose state is 2, '2'
  // those reached, with state 1, and '1' those still waiting.
  expect(await members(done!.id, { state: '3' })).toMatchObject([
    { openid: second, reason: 'not on WhatsApp', arrivetime: 0 },
  ])
  expect(await members(done!.id, { state: '1' })).toEqual([])
  expect(await members(done!.id, { state: '2', name: '+4477' })).toMatchObject([{ openid: first, state: 1 }])

  // Without its first two digits, which the code '+44' brings back, this is the unreachable phone.
  const test = { phone: second!.slice(2), code: '+44', mass: task([first!]) }
  await expect(mia.call('hostWhatsApp', 'post sendtest', test)).rejects.toThrow()
  await mia.call('hostWhatsApp', 'post sendtest', { ...test, phone: '7700900009' })
  expect(arrived(office)).toMatchObject([{ openid: first }, { openid: '447700900009' }])
  // Neither test message made a task.
  expect(await list()).toHaveLength(2)

  // The provider's refusals don't keep a task from being added; they show up as its failed
  // recipient.
  for (const refuse of [
    () => setNumberHealth(office.store, appid, { state: 'BLOCKED', errmsg: 'spam' }),
    () => reviewTemplate(office.store, code, { status: 'PAUSED', reason: '' }),
  ]) {
    refuse()
    await mia.call('hostWhatsApp', 'post addmass', task([first!]))
    await office.jobs.settle()
    expect((await list())[0]).toMatchObject({ state: 2, failurenumber: 1 })
  }
})

it('changes, cancels and deletes a task only in the states that allow it', async () => {
  const { mia, office, clock, pass, task, list } = await openDesk()
  const act = (name: 'post cancelmass' | 'post delmass', id: number) => mia.call('hostWhatsApp', name, { id })
  const soon = () => String(clock.now().getTime() + 60_000)
  await mia.call('hostWhatsApp', 'post addmass', task(phones(3), { sendtime: soon() }))
  await office.jobs.settle()
  const { id, createtime } = (await list())[0]!
  // A task that still waits can be changed, but not cancelled.
  await expect(act('post cancelmass', id)).rejects.toThrow('limit_error')
  const change = (changes?: object) =>
    mia.call('hostWhatsApp', 'post editmass', { ...(task(phones(30), changes) as object), id } as never)
  // The title is trimmed, and the search below finds it without regard to capitals.
  await change({ title: ' Later ', sendtime: soon() })
  expect(await list({ name: 'later' })).toMatchObject([{ state: 0, title: 'Later', allnumber: 30 }])
  const { tempid } = JSON.parse((await list())[0]!.content) as MassSendContent
  expect([await list({ tempid }), await list({ tempid: '99999' })]).toMatchObject([[{ id }], []])
  // Without a sendtime the task falls back to its createtime and is due at once.
  await change()
  expect((await list())[0]).toMatchObject({ sendtime: createtime })

  // Starts the task but doesn't reach all 30, so it is now sending: changing and deleting are
  // refused, cancelling is allowed.
  await office.jobs.settle()
  await expect(change()).rejects.toThrow('limit_error')
  await expect(act('post delmass', id)).rejects.toThrow('limit_error')
  await act('post cancelmass', id)
  // Counted after cancelling; the same number after more time shows that sending really stopped.
  const reached = arrived(office).length
  await pass(5)
  expect(await list({ state: '3' })).toMatchObject([{ successnumber: reached }])
  await act('post delmass', id)
  expect(await list()).toEqual([])

  await mia.call('hostWhatsApp', 'post addmass', task(phones(1), { sendtime: soon() }))
  // Removing the number cancels its waiting task, which an agent's own request could not do above.
  await mia.call('hostWhatsApp', 'post remove', { appid })
  expect(await list()).toMatchObject([{ state: massState.cancelled }])
  await pass(5)
  expect(arrived(office)).toHaveLength(reached)
})

it('refuses what the provider would not take', async () => {
  const { mia, content, task, list } = await openDesk()
  const withContent = (changes: object) => ({ content: JSON.stringify({ ...content, ...changes }) })
  // In turn: one recipient over the limit of 200, none at all, a number that isn't bound, a blank
  // title, an unknown template, and a value of nothing but a space.
  for (const given of [
    task(phones(201)),
    task([]),
    task(phones(1), { appid: '442079460000' }),
    task(phones(1), { title: '  ' }),
    task(phones(1), withContent({ tempid: '9' })),
    task(phones(1), withContent({ param: { name1: ' ', url: 'https://x.test/a.png' } })),
  ]) {
    await expect(mia.call('hostWhatsApp', 'post addmass', given)).rejects.toThrow()
  }
  // None of the refused requests left a task behind.
  expect(await list()).toEqual([])
})

it('sends no template with a variable that nobody fills in, be it changed after the task was made', async () => {
  const { mia, office, clock, pass, code, content, task, list, members } = await openDesk()
  const texts = { openappid: 'cams-1', language: 'en', example: '{}' }
  const add = (name: string, category: string, parts: unknown[]) =>
    submitTemplate(office, { ...texts, name, category, components: JSON.stringify(parts) }, 'APPROVED')
  const sync = async () => {
    await mia.call('hostWhatsApp', 'post synctemps', { platform })
    await office.jobs.settle()
  }
  // The address has a variable of its own, $(1), which a task's values don't cover.
  const button = { Type: 'URL', Text: 'Pay', Url: 'https://x.test/$(1)', UrlType: 'dynamic' }
  // These two get the ids 2 and 3, after the 'sale' template.
  add('code', 'AUTHENTICATION', [{ Type: 'BODY', AddSecretRecommendation: true }])
  add('pay', 'UTILITY', [
    { Type: 'BODY', Text: 'Due' },
    { Type: 'BUTTONS', Buttons: [button] },
  ])
  await sync()
  const query = { page: 1, size: 10, platform, openappid: '', language: '', status: 'pass', name: '' }
  const found = async (more: object) => mia.call('hostWhatsApp', 'post gettemps', { ...query, ...more })
  expect(await found({})).toMatchObject({ count: 3 })
  // All three are approved, but only 'sale' can be used for a mass sending.
  expect(await found({ sendable: 1 })).toMatchObject({ count: 1, list: [{ name: 'sale' }] })
  for (const tempid of ['2', '3']) {
    const given = task(phones(1), { content: JSON.stringify({ ...content, tempid }) })
    await expect(mia.call('hostWhatsApp', 'post addmass', given)).rejects.toMatchObject({
      details: { description: 'templateKind' },
    })
  }

  // One task is due in a minute and the other in five, so that something else can go wrong before
  // each.
  const later = (minutes: number) => ({ sendtime: String(clock.now().getTime() + minutes * 60_000) })
  for (const minutes of [1, 5])
    await mia.call('hostWhatsApp', 'post addmass', task(phones(1), later(minutes)))
  // The approved template gains name2, for which the waiting tasks have no value. It is changed on
  // the provider's side, so the company learns of it by the sync.
  const text = JSON.stringify([{ Type: 'BODY', Text: 'Hi $(name1) and $(name2)' }])
  office.store.statement('UPDATE platform_templates SET components = ? WHERE code = ?').run(text, code)
  await sync()
  // Reaches the first task only, which fails for the missing value. The template is then deleted
  // before the second is due.
  await pass(2)
  await mia.call('hostWhatsApp', 'post deltemp', { id: 1 })
  await pass(5)
  const reasons = (await list()).map(async ({ id }) => (await members(id))[0]!.reason)
  // The newest task comes first, so the reason of the later one leads.
  expect(await Promise.all(reasons)).toEqual(['templateDeleted', 'valueMissing'])
  expect(arrived(office)).toEqual([])
})

it('shows a customer the template, and answers each of its buttons once', async () => {
  const desk = await openDesk()
  const { mia, office, task } = desk
  const page = await TestPage.open(await listen(desk))
  const [phone] = phones(1)
  // The page plays the customer with the phone that the task is sent to, so the message arrives on
  // it.
  page.send({
    kind: 'play',
    key: playKey(office),
    lng: 'en',
    channel: accessway.whatsapp,
    nickname: 'Omar',
    appid,
    phone: phone!,
  })
  await page.next('welcome')
  await mia.call('hostWhatsApp', 'post addmass', task([phone!]))
  const { message } = await page.next('message')
  expect(message).toMatchObject({
    side: 'company',
    content: { content: '<img src="https://x.test/a.png"><br>Hi friend, 20% off & more' },
    template: { values: { name1: 'friend' } },
  })
  // The reply stays with the company until the button is pressed.
  expect(JSON.stringify(message)).not.toContain('SALE20')
  // Being sent a template doesn't open a session; the press below does.
  expect(office.chat.live.all()).toEqual([])

  const act = { name: 'press', message: message.id, button: 0 } as const
  // Two presses of one button under different ids, so the id alone can't tell that the second is a
  // repeat.
  for (const clientmsgid of ['press-once', 'press-twice']) page.send({ kind: 'act', clientmsgid, act })
  // The template has a single button, at place 0, so there is nothing at place 1.
  page.send({ kind: 'act', clientmsgid: 'press-none', act: { ...act, button: 1 } })
  await page.next('refused')

  const [session] = office.chat.live.all()
  const texts = messagesOf(office, session!.sessionid).map(
    ({ content }) => (JSON.parse(content) as { content?: string }).content ?? '',
  )
  expect(texts[0]).toContain('Hi friend')
  expect(texts.filter((text) => text === 'Tell me more')).toHaveLength(1)
  // One reply for the two presses, with its < escaped so that it shows as text.
  expect(texts.filter((text) => text.includes('SALE20'))).toEqual(['Use SALE20 &lt;now>'])
})

it('gives whoever presses a button its reply alone, though an AI employee serves them', async () => {
  const { desk, said } = await startShop()
  const { office, mia, task } = await openDesk(desk)
  await mia.call('hostWhatsApp', 'post addmass', task(phones(1)))
  await office.jobs.settle()
  // The mass sending had one recipient, so this is the only message so far.
  const sent = office.store.statement('SELECT id, visitorid FROM messages').get() as {
    id: number
    visitorid: string
  }
  // A press and then a real question: the AI employee answers the question alone, because the
  // button brings its own reply.
  pressButton(office, sent.visitorid, sent.id, 0)
  write(desk, sent.visitorid, 'How long does delivery take?')
  await office.jobs.settle()
  expect(said(sent.visitorid)).toEqual(['Three days.'])
})
