/*
 * Checks how agents and groups are managed, with the founder or a colleague calling
 * `hostOperators` and the effects read in other windows. `startOffice` gives each case a fresh
 * office, its role ids and a form that is valid as it stands, from which cases change single
 * fields. Refusals are told apart by their codes. Most of what is checked is who may change whom,
 * and what happens to windows, visitors and records afterwards.
 */
import { describe, expect, it } from 'vitest'
import { operationKind } from '@/contract/logs'
import { startDesk } from '@/cloud/testing/startDesk'
import { addVisitor, openWindows, write } from '@/cloud/testing/visitors'

/**
 * What `authorize_error` looks like to a window.
 */
const refused = { code: 1013 }
/**
 * Good by the password rule because of its dash; without it the same text is refused below.
 */
const PASSWORD = 'abcd-1234'

/** As the page sends them; handlers get the list. */
const groupids = (...ids: number[]) => JSON.stringify(ids.map(String)) as unknown as string[]

/**
 * The founder is the one admin. Others get just the rights listed for them, and lena has to be
 * among them, as the form uses her role.
 */
async function startOffice(others: Record<string, { rights: string[] }> = { lena: { rights: ['k1'] } }) {
  const desk = await startDesk({
    groups: ['sales', 'service'],
    agents: { founder: { isadmin: 1 }, ...others },
  })
  const founder = desk.as('founder')
  const { roles, groups } = await founder.call('hostOperators', 'operatorsReady')
  // Roles bear the names of the agents they were made for, so a role is found by its agent's name.
  const roleOf = (name: string) => roles.find(({ rolename }) => rolename === name)!.id
  const [sales, service] = groups.map(({ id }) => id) as [number, number]
  // Service stands first in `groupids` though it is the second group, so a case can tell whether
  // the order sent is kept.
  const form = {
    operatorname: 'nina',
    loginpwd: PASSWORD,
    maxreception: '' as const,
    groupids: groupids(service, sales),
    groupid: service,
    roleid: roleOf('lena'),
  }
  return { desk, founder, lena: desk.as('lena'), roleOf, sales, service, form }
}

describe('an agent', () => {
  it('is added, signs in, is changed without a new password, and is known in every window', async () => {
    const { desk, founder, lena, form, sales, service } = await startOffice()
    await founder.call('hostOperators', 'oprsAddOperator', form)
    const nina = await desk.open('nina', PASSWORD)
    // The two empty objects stand for founder and lena, who come first by id and are not looked at
    // here.
    expect(lena.last('JSMain.updateJSConfig')).toMatchObject([
      {
        OperatorList: [
          {},
          {},
          { id: nina.id, operatorname: 'nina', groupid: service, groupids: [service, sales] },
        ],
      },
    ])

    // The empty password means that it stays, which the sign-in at the end proves. The id goes as
    // text, as a form sends it.
    const changed = { ...form, id: String(nina.id), loginpwd: '', groupids: groupids(sales), maxreception: 0 }
    await founder.call('hostOperators', 'oprsUpdateOperator', { ...changed, operatorname: 'nora' })
    // The same change again with an empty limit: it replaces the 0 just stored with the usual 99,
    // so empty does not mean unchanged.
    await founder.call('hostOperators', 'oprsUpdateOperator', {
      ...changed,
      operatorname: 'nora',
      maxreception: '',
    })
    expect(nina.last('JSMain.updateOperatorInfo')).toMatchObject([{ operatorname: 'nora', groupid: sales }])
    expect((await founder.call('hostOperators', 'oprsGetOperators', {})).at(-1)).toMatchObject({
      operatorname: 'nora',
      groupids: `[${sales}]`,
      maxreception: 99,
      isadmin: 0,
    })
    await expect(desk.open('nora', PASSWORD)).resolves.toBeDefined()
  })

  // Each row spoils one field of a valid form: a taken name, a name with a space, a password
  // without a dash, then a group and a role that do not exist.
  it.each([
    [{ operatorname: 'lena' }, 1022],
    [{ operatorname: 'a b' }, 1044],
    [{ loginpwd: 'abcd1234' }, 1001],
    [{ groupids: groupids(77) }, 1001],
    [{ roleid: 77 }, 1001],
  ])('is refused with %o', async (wrong, code) => {
    const { founder, form } = await startOffice()
    const added = founder.call('hostOperators', 'oprsAddOperator', { ...form, ...wrong })
    await expect(added).rejects.toMatchObject({ code })
  })

  it('who is deleted has to stop at once, and leaves no visitor alone', async () => {
    const { desk, founder, lena } = await startOffice()
    await openWindows(desk)
    // Keeps the founder from getting visitors, so that both go to lena. The check below makes sure
    // of it, or the case would prove nothing.
    await founder.call('hostMain', 'changeStatus', 3, 0)
    for (const visitorid of ['ana', 'ben']) {
      addVisitor(desk, visitorid)
      write(desk, visitorid, 'hello')
    }
    const { live } = desk.office.chat
    expect(live.get('ana')?.currentoperatorid).toBe(lena.id)

    // Available again before lena goes, so that there is somebody to take over her visitors.
    await founder.call('hostMain', 'changeStatus', 1, 0)
    await founder.call('hostOperators', 'oprsDelOperator', { id: lena.id })
    expect(lena.last('JSMain.errorConfirm')).toEqual([{ code: 1009 }])
    // She moves to the former agents instead of vanishing, so windows can still name her.
    expect(founder.last('JSMain.updateJSConfig')).toMatchObject([
      { FormerOperatorList: [{ id: lena.id, operatorname: 'lena', avatar: '' }] },
    ])
    // Three codes for three moments: 1009 tells the open window, 1010 answers its later calls,
    // 1005 refuses a new sign-in.
    await expect(lena.call('hostMain', 'getSettings')).rejects.toMatchObject({ code: 1010 })
    await expect(desk.open('lena')).rejects.toMatchObject({ code: 1005 })
    // The visitors are looked at only after a minute, then both have to be with the founder.
    await desk.pass(1)
    expect(live.all().map(({ currentoperatorid }) => currentoperatorid)).toEqual([founder.id, founder.id])
  })
})

describe('nobody', () => {
  it('locks the founder out', async () => {
    const { founder, roleOf, form } = await startOffice()
    const { id } = founder
    await expect(founder.call('hostOperators', 'oprsDelOperator', { id })).rejects.toMatchObject(refused)
    const own = { ...form, id, operatorname: 'founder' }
    // Even the founder cannot take another role. Sending the same role with the form has to pass,
    // or the founder could not edit the account at all.
    const change = (roleid: number) => founder.call('hostOperators', 'oprsUpdateOperator', { ...own, roleid })
    await expect(change(roleOf('lena'))).rejects.toMatchObject(refused)
    await change(roleOf('founder'))
  })

  it('gives a role, or changes somebody, with rights that they lack', async () => {
    // Lena may manage agents, but omar has k55, which she lacks, while tom's k1 is among her own.
    // So tom is the one she may change.
    const { founder, desk, lena, roleOf, form } = await startOffice({
      lena: { rights: ['k49', 'k50', 'k1'] },
      omar: { rights: ['k1', 'k55'] },
      tom: { rights: ['k1'] },
    })
    const { call } = lena
    const [omar, tom] = [desk.as('omar'), desk.as('tom')]
    for (const role of ['omar', 'founder']) {
      const roleid = roleOf(role)
      await expect(call('hostOperators', 'oprsAddOperator', { ...form, roleid })).rejects.toMatchObject(
        refused,
      )
      // Giving herself the role is tried as well as giving it to somebody new, since either way
      // would gain her rights.
      const own = { ...form, id: lena.id, operatorname: 'lena', roleid }
      await expect(call('hostOperators', 'oprsUpdateOperator', own)).rejects.toMatchObject(refused)
    }
    for (const [operatorname, { id }] of [
      ['omar', omar],
      ['founder', founder],
    ] as const) {
      const same = { ...form, id, operatorname, roleid: roleOf(operatorname) }
      // A weaker role would open the account to a new password.
      for (const change of [{ maxreception: 0 }, { roleid: roleOf('tom') }])
        await expect(
          call('hostOperators', 'oprsUpdateOperator', { ...same, ...change }),
        ).rejects.toMatchObject(refused)
      // A new password would let her sign in as that agent, so it is refused like a change of
      // role.
      const reset = call('hostOperators', 'oprsUpdatePwd', { id, newpwd: PASSWORD })
      await expect(reset).rejects.toMatchObject(refused)
      await expect(call('hostOperators', 'oprsDelOperator', { id })).rejects.toMatchObject(refused)
    }
    await call('hostOperators', 'oprsUpdateOperator', { ...form, id: tom.id, roleid: roleOf('tom') })
    await call('hostOperators', 'oprsUpdatePwd', { id: tom.id, newpwd: PASSWORD })
    // Allowed although omar has a right that she lacks: signing somebody out gives her nothing of
    // theirs.
    await call('hostOperators', 'oprsForceLogout', { id: omar.id })
  })
})

it('lets an agent in with a new password alone, also whom wrong ones had locked out', async () => {
  const { desk, founder, lena } = await startOffice()
  // Locks lena's account first. The right password then fails with 1041, which shows that the lock
  // is there to be lifted.
  for (let count = 1; count <= 7; count++) await desk.open('lena', 'wrong').catch(() => undefined)
  await expect(desk.open('lena')).rejects.toMatchObject({ code: 1041 })
  await founder.call('hostOperators', 'oprsUpdatePwd', { id: lena.id, newpwd: PASSWORD })
  expect(lena.last('JSMain.errorConfirm')).toEqual([{ code: 1009 }])
  await expect(lena.call('hostMain', 'getSettings')).rejects.toMatchObject({ code: 1010 })
  await expect(desk.open('lena', PASSWORD)).resolves.toBeDefined()
  // A change of one's own password leaves the window signed in, unlike lena's above.
  await founder.call('hostOperators', 'oprsUpdatePwd', { id: founder.id, newpwd: PASSWORD })
  await expect(founder.call('hostMain', 'getSettings')).resolves.toBeDefined()
})

it('keeps groups with names of their own, at most a hundred, and those that have agents', async () => {
  const { desk, founder, lena, sales, service } = await startOffice()
  const { call } = founder
  await expect(call('hostOperators', 'oprsAddGroup', { name: 'sales' })).rejects.toMatchObject({ code: 1017 })
  // The spaces around the name are dropped before it is stored, as the push shows.
  await call('hostOperators', 'oprsUpdateGroup', { id: String(sales), name: ' shop ' })
  expect(lena.last('JSMain.updateJSConfig')).toEqual([
    {
      GroupList: [
        { id: sales, name: 'shop' },
        { id: service, name: 'service' },
      ],
      FormerGroupList: [],
    },
  ])
  // Agents belong to this group, so it stays. The other has none and moves to the former groups,
  // which keep its name.
  await expect(call('hostOperators', 'oprsDelGroup', { id: sales })).rejects.toMatchObject({ code: 1028 })
  await call('hostOperators', 'oprsDelGroup', { id: service })
  expect(lena.last('JSMain.updateJSConfig')).toEqual([
    { GroupList: [{ id: sales, name: 'shop' }], FormerGroupList: [{ id: service, name: 'service' }] },
  ])
  // Starts at 2 because shop is the first: 99 more make exactly 100, and the next one is refused.
  for (let count = 2; count <= 100; count++)
    await call('hostOperators', 'oprsAddGroup', { name: `g${count}` })
  await expect(call('hostOperators', 'oprsAddGroup', { name: 'more' })).rejects.toMatchObject({ code: 1016 })

  const { store } = desk.office
  const records = store.all(store.query.selectFrom('operation_records').select('actiontype').orderBy('id'))
  // The refused group and the refused deletion came before or between these, yet left no record.
  expect(records.slice(0, 3).map(({ actiontype }) => actiontype)).toEqual([
    operationKind.editGroup,
    operationKind.deleteGroup,
    operationKind.addGroup,
  ])
})
