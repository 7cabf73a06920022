/*
 * Stands in for the host: `send` and `invoke` are mocks put in as the transport, and the answers
 * to `send` are given by calling the functions of `JSQuickReply`. The tests then look at what was
 * sent, at the two lists, and at the state of the editor and the import dialog. That state lives
 * in modules and outlasts a test, so `beforeEach` resets the draft, the buttons and the toast,
 * while `load` renews the lists.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { enumErrorCode } from '@/contract/enums'
import type { FastReply, QuickButton } from '@/contract/quickReplies'
import { Main_MultiLang } from '@/www/i18n/main'
import { useTransport } from '@/www/common/requests/api'
import { noteRefusal } from '@/www/common/requests/refusal'
import { mergeConfig } from '@/www/shared/config/config'
import { prompts } from '@/www/shared/prompts'
import { quickButtons } from './buttons'
import { editor, editReply, newReply, saveReply } from './editor'
import { problemsOf } from '@/www/shared/settings/refusedRows'
import { chooseWorkbook, confirmImport, forgetWorkbook, importing } from './importing'
import { JSQuickReply } from './JSQuickReply'
import { dropReply, loadReplies, replyLists, search, type Scope } from './replyLists'

// An agent with the id 1 is easily taken for one of the scopes.
const ME = 1
const send = vi.fn()
const invoke = vi.fn()

const group = (id: number, op: number, seq = id * 100) => ({ id, op, seq, name: `g${id}` })
const reply = (id: number, more: Partial<FastReply> = {}): FastReply => ({
  id,
  groupid: 1,
  ownerid: ME,
  title: `r${id}`,
  seq: id * 100,
  contenttype: 0,
  content: 'text',
  hotkeys: '',
  buttons: '',
  ...more,
})
/**
 * `loadReplies` goes first because it empties the search words of both lists; `loadreplySuccess`
 * passes over a list that a search from an earlier test still narrows.
 */
const load = (...replys: FastReply[]) => {
  void loadReplies()
  JSQuickReply.loadreplySuccess({ groups: [group(1, ME), group(2, 0)], replys })
}
const titles = (scope: Scope) =>
  replyLists[scope].groups.flatMap(({ replys }) => replys.map(({ title }) => title))
/** Saves a reply as it is, and gives what was sent. */
async function saveUnchanged(stored: FastReply) {
  editReply(stored)
  // Not awaited yet: the promise stays open until the next line brings the answer.
  const saving = saveReply(editor.draft!)
  JSQuickReply.updQuickReplySuccess(null, 0)
  await saving
  return sent('editQuickReply') as FastReply
}
/**
 * The last call counts; undefined when the operation wasn't sent since the mocks were last
 * cleared.
 */
const sent = (operation: string) => send.mock.calls.findLast(([, name]) => name === operation)?.[2] as unknown

beforeEach(() => {
  vi.clearAllMocks()
  useTransport({ invoke, send })
  mergeConfig({ OperatorInfo: { id: ME } as never })
  editor.draft = undefined
  quickButtons.value = undefined
  prompts.toast = undefined
})

it('shows each owner its replies, and what was searched for last', () => {
  // Reply 4 names group 9, which isn't on the page, so neither list shows it. Replies 2 and 1 are
  // sorted by `seq`, 100 before 200.
  load(reply(2), reply(1), reply(3, { groupid: 2, ownerid: 0 }), reply(4, { groupid: 9 }))
  expect([titles(1), titles(0)]).toEqual([['r1', 'r2'], ['r3']])

  search(1, 'a')
  search(1, 'ab')
  const found = (key: string, ...replys: FastReply[]) =>
    JSQuickReply.searchkeySuccess({ groups: [group(1, ME)], replys, owner: ME, key })
  found('ab', reply(2))
  // A late answer: the list's words are 'ab' by now, so this one is dropped and r1 doesn't come
  // back.
  found('a', reply(1), reply(2))
  expect([titles(1), titles(0)]).toEqual([['r2'], ['r3']])
  search(1, 'none')
  // During a search, groups without a hit are left out too, so not even an empty group 1 remains.
  found('none')
  expect(replyLists[1].groups).toEqual([])
})

it('sends the number of a new place, and asks for new ones where none are left', () => {
  load(reply(1, { seq: 101 }), reply(2, { seq: 102 }), reply(3, { seq: 900 }))
  const [one, two, three] = replyLists[1].groups[0]!.replys as [FastReply, FastReply, FastReply]
  // Reply 3 is dropped last, first and in between. The number is sent rounded up to a whole one:
  // between 101 and 102 that gives 102, which reply 2 already has, so the list counts as tight.
  const places: [FastReply[], number, number][] = [
    [[one, two, three], 2, 100_102],
    [[three, one, two], 0, 51],
    [[one, three, two], 1, 102],
  ]
  for (const [dropped, at, seq] of places) {
    dropReply(1, 1, dropped, at)
    expect(sent('swapSeqReply')).toEqual({ id: 3, seq })
  }
  expect(sent('quickreplySearch')).toBeUndefined()
  // Only the answer to a move makes a tight list search again, with the words it has by then, here
  // none.
  JSQuickReply.updQuickReplySeqSuccess(null, 0)
  expect(sent('quickreplySearch')).toEqual({ key: '', owner: ME })
})

it('keeps the buttons of a reply until the list of today is there', async () => {
  const copy = (id: number, title: string) => ({
    id,
    title,
    acttype: 'copy' as const,
    style_color: '#000000',
    style_type: 0 as const,
    content: '',
  })
  const save = async () => {
    const chosen = JSON.stringify([copy(1, 'old'), copy(2, 'gone')])
    const { buttons } = await saveUnchanged(reply(1, { buttons: chosen }))
    return (JSON.parse(buttons) as QuickButton[]).map(({ title }) => title)
  }
  expect(await save()).toEqual(['old', 'gone'])
  // Button 1 now takes its title from the list, and button 2, which the list lacks, falls out of
  // the reply. As long as the value was undefined, both went out as stored.
  quickButtons.value = [{ ...copy(1, 'new'), remark: '', seq: 1 }]
  expect(await save()).toEqual(['new'])
})

it('stores with a reply what its kind and owner have, and begins each one empty', async () => {
  const edited = (more: Partial<FastReply>) => saveUnchanged(reply(1, { hotkeys: 'Ctrl+Alt+K', ...more }))
  const voice = JSON.stringify({ url: 'u', content: 'a.mp3', playlength: 3, length: 9 })
  expect((await edited({})).hotkeys).toBe('Ctrl+Alt+K')
  expect(await edited({ ownerid: 0 })).toMatchObject({ hotkeys: '', ownerid: 0 })
  expect(await edited({ contenttype: 5, content: voice })).toMatchObject({ hotkeys: '', content: voice })

  load()
  newReply(1, replyLists[1].groups[0]!)
  // The voice reply edited just before must not leave its content in the new draft.
  expect(editor.draft!.contents[5]).toBeUndefined()
  const refusals: [Partial<NonNullable<typeof editor.draft>>][] = [
    [{ kind: 2, title: '' }],
    [{ kind: 0, title: ' ' }],
    [{ kind: 0, title: 'a' }],
  ]
  for (const [typed] of refusals) {
    // Cleared so that each refusal has to raise a toast of its own.
    prompts.toast = undefined
    void saveReply(Object.assign(editor.draft!, typed))
    expect(prompts.toast, JSON.stringify(typed)).toBeDefined()
  }
  expect(sent('addQuickReply')).toBeUndefined()
})

it('shows what is stored after a refusal, and keeps what was written', async () => {
  load(reply(1), reply(2))
  editReply(reply(1, { title: 'better' }))
  // The same draft goes out twice. Refused with 1001, it stays open and the list still shows r1;
  // with 0 it closes, and the record in the answer replaces the listed one.
  for (const code of [1001, 0]) {
    const saving = saveReply(editor.draft!)
    expect(editor.saving).toBe(true)
    JSQuickReply.updQuickReplySuccess(code ? null : reply(1, { title: 'better' }), code)
    await saving
    expect([editor.draft?.title, titles(1)[0]]).toEqual(code ? ['better', 'r1'] : [undefined, 'better'])
  }

  for (const refuse of [JSQuickReply.delQuickReplySuccess, JSQuickReply.updQuickReplySeqSuccess]) {
    // Otherwise the search sent after the refused deletion would also satisfy the check for the
    // refused move.
    send.mockClear()
    refuse(null, 1001)
    expect(sent('quickreplySearch')).toEqual({ key: '', owner: ME })
  }
})

it('imports a workbook once, and none that was put away', async () => {
  const file = { success: true, url: '', name: 'a.xlsx', savename: 'issued', length: 1 }
  invoke.mockResolvedValue(file)
  JSQuickReply.importExcel.show()
  await chooseWorkbook()
  confirmImport()
  expect(sent('importReply')).toEqual({ filename: 'issued', op: '1', kind: '0' })
  JSQuickReply.importReplySuccess(0, { taken: 1, refused: [{ row: 3, problem: 'title' }] })
  // What was left out stays to be read.
  expect(importing).toMatchObject({ open: true, outcome: { taken: 1, code: 0 } })

  // A single `alike` keeps the dialog open; it closes after a success with neither refused nor
  // alike rows to tell of.
  JSQuickReply.importReplySuccess(0, { taken: 2, alike: 1, refused: [] })
  expect(importing.open).toBe(true)
  JSQuickReply.importReplySuccess(0, { taken: 2, alike: 0, refused: [] })
  expect(importing.open).toBe(false)

  // Showing the dialog anew and forgetting the workbook both drop the chosen file, so the import
  // goes out without its name.
  const putAway = [() => JSQuickReply.importExcel.show(), forgetWorkbook]
  for (const act of putAway) {
    await chooseWorkbook()
    act()
    confirmImport()
    expect(sent('importReply')).toEqual({ op: '1', kind: '0' })
  }
  await Main_MultiLang.load('cn')
  noteRefusal(enumErrorCode.data_error)
  JSQuickReply.importReplySuccess(enumErrorCode.data_error, { refused: [{ row: 2, problem: 'exists' }] })
  expect([importing.open, prompts.toast?.text]).toEqual([true, '操作失败'])

  // Rows 3 to 5 follow each other and share a problem, so they become one range; 6 is missing, so
  // 7 stands alone.
  const refused = [3, 4, 5, 7].map((row) => ({ row, problem: 'full' as const }))
  expect(problemsOf(refused).map(({ rows }) => rows)).toEqual(['3–5', '7'])
})
