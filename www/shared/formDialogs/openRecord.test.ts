/*
 * Plays a colleague who changes or deletes a record while it is open in a dialog, and checks what
 * is saved then. The tests change the draft and the stored record separately, start a save and
 * answer the questions it raises through the shared prompts. A save that asks stays pending until
 * it is answered, so its promise is awaited only afterwards.
 */
import { expect, it, vi } from 'vitest'
import { Outdated } from '@/www/common/requests/joined'
import { answerQuestion, prompts, tellOutcome } from '@/www/shared/prompts'
import { openRecord } from './openRecord'

const opened = { name: 'a', role: 'admin' }

/** A record that is open, beside what is stored of it by now. */
function open() {
  const draft = { ...opened }
  // Null stands for a deleted record, undefined for one that can't be read.
  const stored = { now: { ...opened } as typeof opened | null | undefined }
  // The draft is spread when save is called, so the result shows what was merged into it by then.
  const save = vi.fn(async (id?: number, _row?: typeof opened) => ({ id, ...draft }))
  const record = openRecord(draft, {
    id: 3,
    find: async () => stored.now,
    draftOf: (row) => ({ ...row }),
    save,
  })
  return { draft, stored, save, record }
}

const answer = async (isAgreed: boolean) => {
  // The question comes up only after the record was read again, so it isn't there yet when save
  // returns its promise.
  await vi.waitFor(() => expect(prompts.question).toBeDefined())
  answerQuestion(isAgreed)
}

it('saves what was changed with what a colleague has saved meanwhile', async () => {
  const { draft, stored, save, record } = open()
  draft.name = 'mine'
  stored.now!.role = 'agent'
  expect(await record.save()).toEqual({ id: 3, name: 'mine', role: 'agent' })
  expect(save).toHaveBeenCalledWith(3, stored.now)
})

it('joins its edit anew where a colleague was faster than the save, and tells of no failure', async () => {
  const { draft, stored, save, record } = open()
  draft.name = 'mine'
  // Only the first call fails, after the stored role has changed; the next one falls back to the
  // usual save and gets the merged draft.
  save.mockImplementationOnce(() => {
    stored.now!.role = 'agent'
    return tellOutcome(Promise.reject(new Outdated())) as never
  })
  expect(await record.save()).toEqual({ id: 3, name: 'mine', role: 'agent' })
  expect(prompts.toast).toBeUndefined()
})

it('asks where both changed the same, again for what is saved while the question stands', async () => {
  const { draft, stored, save, record } = open()
  draft.role = 'mine'
  stored.now = { name: 'a', role: 'first' }
  const refused = record.save()
  await answer(false)
  expect([await refused, save.mock.calls.length]).toEqual([false, 0])

  const saving = record.save()
  await vi.waitFor(() => expect(prompts.question).toBeDefined())
  // This has to happen before the answer, because a clash makes the record be read once more after
  // it. The role then differs from "first", which was seen last, so a second question follows; the
  // name wasn't edited here and is taken over.
  stored.now = { name: 'theirs', role: 'second' }
  answerQuestion(true)
  await answer(true)
  expect(await saving).toEqual({ id: 3, name: 'theirs', role: 'mine' })
})

it('keeps a deleted record as a new one if the agent wants that, and saves nothing unread', async () => {
  const { draft, stored, save, record } = open()
  draft.name = 'mine'
  // An unreadable record ends the save without a question.
  stored.now = undefined
  expect(await record.save()).toBe(false)
  stored.now = null
  for (const isAgreed of [false, true]) {
    const saving = record.save()
    await answer(isAgreed)
    expect(await saving).toEqual(isAgreed && { id: undefined, name: 'mine', role: 'admin' })
  }
  // The record has no id any more, so it is neither looked up nor asked about.
  await record.save()
  // Two saves went through, each with neither id nor row, which makes four undefined arguments.
  expect(save.mock.calls.flat()).toEqual(Array(4).fill(undefined))
})

it('offers another group where that of a new record was deleted', async () => {
  const draft = { name: 'a', group: 1 }
  const groups: { id: number; name: string }[] = []
  const record = openRecord(draft, {
    // Without an id this is never called; only the group is checked.
    find: async () => null,
    draftOf: () => draft,
    async otherPlace() {
      if (groups.some(({ id }) => id === draft.group)) return undefined
      const [other] = groups
      return other ? { name: other.name, take: () => (draft.group = other.id) } : null
    },
    save: async () => ({ ...draft }),
  })
  // No group is left to offer, so the save ends without a question.
  expect(await record.save()).toBe(false)
  groups.push({ id: 2, name: 'Other' })
  const saving = record.save()
  // Agreeing moves the draft to group 2 before it is saved.
  await answer(true)
  expect(await saving).toEqual({ name: 'a', group: 2 })
})
