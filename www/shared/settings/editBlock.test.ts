/*
 * Tests the life of an edit block: loading, editing, cancelling and saving, and what becomes of
 * typed values when others save meanwhile. Most cases load first, since a block that is still
 * empty can't be edited. A second `load` during an edit stands for a colleague's save. Promises
 * that the tests settle themselves hold a save open, so that they can act while it is under way.
 */
import { expect, it, vi } from 'vitest'
import { answerQuestion, prompts } from '@/www/shared/prompts'
import { useEditBlock } from './editBlock'

/**
 * Resolvers of the saves that still wait, put here as soon as `save` is called.
 */
const answers: ((stored: boolean) => void)[] = []
const save = vi.fn((_values: { email: string }) => new Promise<boolean>((resolve) => answers.push(resolve)))
const refusal = { field: 'email', text: 'no address' }

/**
 * Clears the calls of the shared mock but keeps what it does, so each test counts from zero.
 */
function loadedBlock() {
  save.mockClear()
  const block = useEditBlock({
    blank: { email: '' },
    check: ({ email }) => (email.includes('@') ? undefined : refusal),
    save,
  })
  block.load({ email: 'a@b.c' })
  return block
}

it('keeps what was typed until it is stored', async () => {
  const block = loadedBlock()
  block.edit()
  block.values.email = 'typo'
  expect(await block.save()).toBe(refusal)
  expect(save).not.toHaveBeenCalled()

  for (const stored of [false, true]) {
    block.values.email = 'new@b.c'
    const saving = block.save()
    // While the first save waits, a second one does nothing and `cancel` is ignored.
    expect(await block.save()).toBeUndefined()
    block.cancel()
    answers.pop()!(stored)
    expect(await saving).toBe(stored)
    expect(block).toMatchObject({ state: stored ? 'viewing' : 'editing', values: { email: 'new@b.c' } })
    if (!stored) block.cancel()
    expect(block.values.email).toBe(stored ? 'new@b.c' : 'a@b.c')
    block.edit()
  }
  // Two, one for each round: neither the refused typo nor the second attempts got through.
  expect(save).toHaveBeenCalledTimes(2)
})

it('leaves an edit alone when newer values arrive, and cancels to those', () => {
  const block = loadedBlock()
  block.edit()
  block.values.email = 'typed@b.c'
  block.load({ email: 'newer@b.c' })
  expect(block.values.email).toBe('typed@b.c')
  block.cancel()
  expect(block.values.email).toBe('newer@b.c')
})

it('never saves over what was not loaded', async () => {
  save.mockClear()
  // Without a `check`, so that only the missing load can hold the save back: `edit` leaves the
  // block empty, and `save` works on an open edit alone.
  const block = useEditBlock({ blank: { email: '' }, save })
  block.edit()
  await block.save()
  expect(save).not.toHaveBeenCalled()
})

it('takes over what others saved, but for the fields that were changed', async () => {
  const block = useEditBlock({ blank: { email: '', phone: '' }, save: () => Promise.resolve(true) })
  block.load({ email: 'a@b.c', phone: '1' })
  block.edit()
  block.values.email = 'new@b.c'
  block.load({ email: 'other@b.c', phone: '2' })
  expect(block.values).toEqual({ email: 'new@b.c', phone: '2' })
  // Cancelling goes back to the colleague's values, not to those from which the edit began.
  block.cancel()
  expect(block.values).toEqual({ email: 'other@b.c', phone: '2' })
})

it('takes over what others saved while a save was under way that is refused', async () => {
  let answer = (_stored: boolean) => {}
  const save = () => new Promise<boolean>((resolve) => (answer = resolve))
  const block = useEditBlock({ blank: { email: '', phone: '' }, save })
  block.load({ email: 'a@b.c', phone: '1' })
  block.edit()
  block.values.email = 'new@b.c'
  const saving = block.save()
  // Arrives in the state 'saving', where it is merged as in an open edit; the refusal then leaves
  // the merged values.
  block.load({ email: 'a@b.c', phone: '2' })
  answer(false)
  expect(await saving).toBe(false)
  expect(block.values).toEqual({ email: 'new@b.c', phone: '2' })
})

it('joins the entries of a list that others saved with those of an open edit', () => {
  const rule = (id: number, name: string) => ({ id, name })
  const block = useEditBlock({ blank: { rules: [rule(0, '')] }, save: () => Promise.resolve(true) })
  block.load({ rules: [rule(1, 'a'), rule(2, 'b'), rule(3, 'c'), rule(4, 'd')] })
  block.edit()
  block.values.rules = [rule(3, 'mine'), rule(1, 'a'), rule(2, 'b'), rule(5, 'new')]
  block.load({ rules: [rule(1, 'theirs'), rule(3, 'c2'), rule(4, 'd'), rule(6, 'added')] })
  // Rule 3 was changed on both sides and stays as typed; 1 was changed only by others and takes
  // their name. Rule 2 was removed by them and 4 here, so both are gone. The order is that of the
  // edit, with their new rule 6 at the end.
  expect(block.values.rules).toEqual([rule(3, 'mine'), rule(1, 'theirs'), rule(5, 'new'), rule(6, 'added')])
})

it('asks before it replaces what others saved in the same field', async () => {
  const stored: object[] = []
  const block = useEditBlock({
    blank: { email: '', phone: '' },
    save: async (values) => stored.push(values) > 0,
  })
  block.load({ email: 'a@b.c', phone: '1' })
  block.edit()
  block.values.email = 'new@b.c'
  // Changes only the phone, which wasn't touched here, so it raises no question; the next load
  // changes the email, which was.
  block.load({ email: 'a@b.c', phone: '2' })
  block.load({ email: 'other@b.c', phone: '2' })
  // A "no" ends the save with `undefined` and leaves the edit open, so the second round is asked
  // again and stores once.
  for (const isAgreed of [false, true]) {
    const saving = block.save()
    expect(prompts.question).toBeDefined()
    answerQuestion(isAgreed)
    expect(await saving).toBe(isAgreed || undefined)
  }
  expect(stored).toEqual([{ email: 'new@b.c', phone: '2' }])
})
