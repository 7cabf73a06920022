/*
 * Walks through all declared operations and checks that each refuses a wrong caller, so a newly
 * declared one is covered without a test of its own. The expected codes follow the order of checks
 * in a call: name, sign-in, right, then arguments. The other tests cover names that aren't
 * declared and requests passed on without data.
 */
import { describe, expect, it } from 'vitest'
import { hosts } from '@/contract/hosts'
import { opening, permissionCodes } from '@/contract/permissions'
import { sentFor } from '@/contract/requestNames'
import { startDesk } from '@/cloud/testing/startDesk'

const operations = Object.entries(hosts).flatMap(([object, declared]) =>
  Object.entries(declared).map(([name, operation]) => ({ object, name, operation })),
)

/** All but those that open a screen. */
const inside = permissionCodes.filter((code) => ![...opening.values()].includes(code))

describe('every declared operation', () => {
  it('refuses callers without a live sign-in, without the right, and with arguments of another form', async () => {
    // One agent has no rights at all, one has all but those that open a screen, and mia has what
    // startDesk gives by default.
    const desk = await startDesk({ agents: { nobody: { rights: [] }, shutOut: { rights: inside }, mia: {} } })
    // The cast drops the declared types, which would otherwise forbid the wrong calls made here.
    const call = (agent: string, object: string, name: string, ...args: unknown[]) =>
      (desk.as(agent).call as unknown as (...all: unknown[]) => Promise<unknown>)(object, name, ...args)

    for (const { object, name, operation } of operations) {
      const label = `${object}.${name}`
      // Empty arguments don't matter, because a missing desk is noticed before they are looked at.
      await expect(desk.operations.call(undefined, object, name, []), label).rejects.toMatchObject({
        code: 1010,
      })
      if (operation.right) {
        await expect(call('nobody', object, ...sentFor(name, [])), label).rejects.toMatchObject({
          code: 1013,
        })
      }
      // A right may be one code or a list, hence flat. Where a list also has a code that opens no
      // screen, the operation is left out, since shutOut holds that code.
      if (operation.right && [operation.right].flat().every((code) => opening.has(code))) {
        await expect(call('shutOut', object, ...sentFor(name, [])), label).rejects.toMatchObject({
          code: 1013,
        })
      }
      // An operation without a handler would end in another error before its arguments are
      // checked.
      if (operation.takes && desk.operations.isAnswered(object, name)) {
        // A symbol is no text, number, list or record, so it misfits the declared forms.
        const misfit = Array.from({ length: 12 }, () => Symbol.iterator)
        await expect(call('mia', object, name, ...misfit), label).rejects.toMatchObject({ code: 1001 })
      }
    }
  })

  it('is reached by its own name only', async () => {
    const desk = await startDesk()
    // Names like constructor are inherited by ordinary objects, so a careless lookup would find
    // something there.
    for (const [object, name] of [
      ['hostMain', 'constructor'],
      ['hostMain', '__proto__'],
      ['toString', 'call'],
      ['hostCustomer', 'crmReady'],
    ] as const) {
      // No desk is given, and still the code is 1001 and not 1010: the name is checked before the
      // sign-in.
      await expect(desk.operations.call(undefined, object, name, [])).rejects.toMatchObject({ code: 1001 })
    }
  })
  it('is answered when it is passed on without data, however the screen says so', async () => {
    const desk = await startDesk({ agents: { mia: { rights: ['k44'] } } })
    const { call } = desk.as('mia')
    // Three ways of sending nothing, which must all end in the same answer.
    for (const data of [undefined, null, {}]) {
      const request = { api: 'litelist', route: 'quickbutton', data }
      expect(await call('hostAutomation', 'post', request)).toEqual({ buttons: [] })
    }
  })
})
