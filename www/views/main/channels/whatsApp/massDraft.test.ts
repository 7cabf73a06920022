/*
 * Drives the draft of a mass send from empty or stored state to the saved request, with a
 * transport that answers in place of the service. Each test sets its transport before it calls the
 * draft's functions, then looks at the draft, the recorded requests or the prompts. Transport and
 * prompts are shared by the module, so they carry over from one test to the next.
 */
import { beforeAll, expect, it } from 'vitest'
import type { MassSendTask } from '@/contract/massSends'
import type { WhatsAppTemplate } from '@/contract/whatsAppTemplates'
import { WhatsApp_MultiLang } from '@/www/i18n/main/channels/whatsapp'
import { useTransport } from '@/www/common/requests/api'
import { answerQuestion, prompts } from '@/www/shared/prompts'
import {
  chooseSender,
  chooseTemplate,
  fillTemplate,
  massDraft,
  openMassSend,
  refusalOf,
  saveMassSend,
  type MassDraft,
  type Sender,
} from './massDraft'

// Some tests compare prompts with English words, so the texts must be there first.
beforeAll(() => WhatsApp_MultiLang.load('en'))

const sender: Sender = { appid: '1', appname: 'Shop', openappid: 'c', platform: 3 }
/**
 * Asks for a file, two variables and one reply. `name1` has a sample, so only `name2` is left to
 * type, and the shared `openappid` ties the template to `sender`.
 */
const template = {
  id: 7,
  openappid: 'c',
  status: 'pass',
  components: JSON.stringify([
    { Type: 'HEADER', Format: 'VIDEO', Url: '$(url)' },
    { Type: 'BODY', Text: '$(name1), $(name2) and $(name1)' },
    { Type: 'BUTTONS', Buttons: [{ Type: 'QUICK_REPLY', Text: 'Yes' }] },
  ]),
  example: JSON.stringify({ name1: 'a sample of more than twenty characters' }),
} as WhatsAppTemplate
/**
 * Equal `sendtime` and `createtime` make `massDraft` read this task as not scheduled.
 */
const stored = {
  ...sender,
  id: 3,
  title: 'Sale',
  sendtime: 5,
  createtime: 5,
  sendercontent: '["447700900001"]',
  content: JSON.stringify({
    tempid: '7',
    param: { name2: 'two', url: 'https://x.test/v.mp4' },
    quickreply: [{ type: 1, content: 'https://x.test/a.png' }],
  }),
} as MassSendTask

it('asks for what is missing in the order of the form, and sends what was filled in', async () => {
  const sent: unknown[] = []
  useTransport({ invoke: async (...call) => (sent.push(call[2]), { error_code: 0 }), send: () => {} })
  const draft = massDraft()
  // Each refusal is expected before its own fill runs, so the order of entries is what is tested.
  // The fills are functions because `draft.replies[0]` exists only once the template is chosen.
  const missing = [
    ['title', () => (draft.title = ' Sale ')],
    ['sender', () => chooseSender(draft, sender)],
    ['recipients', () => (draft.recipients = ['447700900001'])],
    ['template', () => chooseTemplate(draft, template)],
    ['file', () => (draft.file = { url: 'https://x.test/v.mp4', displayname: 'New.mp4' })],
    ['name2', () => (draft.values.name2 = ' two ')],
    ['reply0', () => (draft.replies[0]!.text = 'Good')],
  ] as const
  for (const [field, fill] of missing) {
    expect(refusalOf(draft)).toMatchObject({ field })
    fill()
  }
  // A schedule without a time is refused before any request, so the first one recorded below comes
  // from the save that succeeds.
  draft.isScheduled = 1
  expect(await saveMassSend(draft)).toMatchObject({ field: 'sendtime' })
  draft.isScheduled = 0
  expect(await saveMassSend(draft)).toBe(true)
  const [{ data }] = sent as [{ data: { content: string } }]
  expect(data).toMatchObject({ title: 'Sale', appid: '1', sendercontent: '["447700900001"]' })
  expect(data).not.toHaveProperty('sendtime')
  expect(JSON.parse(data.content)).toEqual({
    tempid: '7',
    param: {
      name1: 'a sample of more than twenty characters',
      name2: 'two',
      url: 'https://x.test/v.mp4',
    },
    filename: 'New.mp4',
    payload: ['Good'],
    quickreply: [{ type: 0, content: 'Good' }],
  })
})

/** Answers with the template and with the numbers that are still bound. */
const answerWith = (model: WhatsAppTemplate, apps: Sender[] = [sender]) =>
  useTransport({ invoke: async () => ({ error_code: 0, data: { model, apps } }), send: () => {} })

it('fills in a stored task, but not once the agent has chosen another number', async () => {
  answerWith(template)
  const draft = massDraft(stored)
  await fillTemplate(draft, stored)
  expect(draft).toMatchObject({
    isScheduled: 0,
    values: { name2: 'two' },
    file: { url: 'https://x.test/v.mp4' },
    replies: [{ type: 1, picture: { url: 'https://x.test/a.png' } }],
  })

  // `fillTemplate` notes the sender before its first wait. Choosing another while it waits makes
  // the two differ, and the template that arrives is dropped.
  const other = massDraft(stored)
  const filling = fillTemplate(other, stored)
  chooseSender(other, { ...sender, appid: '2', openappid: 'd' })
  await filling
  expect(other.template).toBeUndefined()
})

// The first two faults lie in the template, so the sender stays; without a bound number the sender
// goes too. The recipients are kept in all three.
it.each<[string, WhatsAppTemplate, Sender[], Partial<MassDraft>]>([
  ['not approved', { ...template, status: 'PAUSED' }, [sender], { sender }],
  ['deleted', { ...template, deleted: 1 }, [sender], { sender }],
  ['no longer bound', template, [], { sender: undefined }],
])(
  'leaves out what of a stored task can’t be sent any more, and tells: %s',
  async (told, model, apps, left) => {
    answerWith(model, apps)
    const draft = massDraft(stored)
    await fillTemplate(draft, stored)
    expect(draft).toMatchObject({ ...left, template: undefined, recipients: ['447700900001'] })
    expect((prompts as { toast?: { text: string } }).toast?.text).toContain(told)
  },
)

it('saves what was typed into a stored task before its template was there', async () => {
  const sent: unknown[][] = []
  // One answer serves every request: `model` for the template, `apps` for the bound numbers,
  // `list` and `count` for a search of tasks.
  const data = { model: template, apps: [sender], list: [stored], count: 1 }
  useTransport({ invoke: async (...call) => (sent.push(call), { error_code: 0, data }), send: () => {} })
  const draft = massDraft(stored)
  const filling = fillTemplate(draft, stored)
  draft.title = 'Typed'
  // What `filling` gives still has the title 'Sale', so the record can tell the typed title from
  // the stored one.
  const record = openMassSend(draft, stored.id, await filling)
  expect(await record.save()).toBe(true)
  expect(sent.at(-1)![2]).toMatchObject({ api: 'editmass', data: { title: 'Typed' } })
})

it('asks before customers get what a colleague has sent them while the editor was open', async () => {
  const sent: unknown[] = []
  // Created at 0, long before the editor opened, so the first save goes through without a question
  // although the recipient is the same.
  const earlier = { ...stored, createtime: 0 }
  const data = { model: template, apps: [sender], list: [earlier], count: 1 }
  const invoke = async (...[, , asked]: unknown[]) => {
    sent.push((asked as { api: string }).api)
    return { error_code: 0, data }
  }
  useTransport({ invoke, send: () => {} })
  const draft = massDraft(stored)
  await fillTemplate(draft, stored)
  const record = openMassSend(draft)
  expect(await record.save()).toBe(true)

  // The transport answers with this same object, so the next search finds a task newer than the
  // editor. The requests recorded so far are cleared, as they hold an `addmass` already.
  earlier.createtime = Date.now()
  sent.length = 0
  // Declining has to come first: `sent` isn't cleared between the rounds, and an `addmass` from
  // agreeing would fail the other.
  for (const isWanted of [false, true]) {
    const saving = record.save()
    // The question appears only after the search for earlier tasks has answered, hence the
    // polling.
    await expect.poll(() => prompts.question?.body).toContain('Sale')
    answerQuestion(isWanted)
    expect(await saving).toBe(isWanted)
    expect(sent.includes('addmass')).toBe(isWanted)
  }
})
