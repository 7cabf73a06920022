/*
 * Follows customer records through the calls that agents make, from the company's own fields to
 * tags, owners and rights. Nearly everything starts from one talk, in which the visitor omar has
 * written and an agent serves him. What one agent saves is then checked in the answers to another
 * and in the news sent to their window. Changes of owner that follow from a deleted agent or a
 * changed role run as jobs, which have to settle before the owner is read.
 */
import { describe, expect, it } from 'vitest'
import { permissionCodes } from '@/contract/permissions'
import { settingRecord, settings, type SettingValue } from '@/contract/settings'
import { SERVICE } from '@/cloud/conversations/chat/acts/by'
import { readSetting, saveSetting } from '@/cloud/ground/settings/records'
import { startDesk, type TestAgent } from '@/cloud/testing/startDesk'
import { addVisitor, openWindows, write } from '@/cloud/testing/visitors'
import { setOwner } from './records'
import { tagVisitor } from './tags'

const whose = { visitorid: 'omar', sessionid: '' }

/**
 * The message from omar gives him an agent, mia in the cases with the usual two. Later checks of
 * the owner count on that.
 */
async function startTalk(rights?: Record<string, { rights: string[] }>) {
  const desk = await startDesk({ agents: rights ?? ['mia', 'lena'] })
  await openWindows(desk)
  addVisitor(desk, 'omar')
  write(desk, 'omar', 'hello')
  return desk
}

/**
 * The group is stored first because the tag refers to it by `pid`.
 */
function addTag({ office: { store } }: Awaited<ReturnType<typeof startTalk>>): number {
  const { query } = store
  const pid = store.run(query.insertInto('customer_tag_groups').values({ name: 'g', seq: 1 })).id
  return store.run(query.insertInto('customer_tags').values({ name: 't', op: '#fff', pid, seq: 1 })).id
}

type Fields = SettingValue<'customerfields'>

const field = (key: string, changes: Partial<Fields[number]> = {}): Fields[number] => ({
  field: key,
  name: key,
  desc: '',
  type: 1,
  display: 1,
  kind: 0,
  seq: 9,
  fdata: '',
  ...changes,
})

/**
 * The setting is saved as a whole, so the preset fields are sent along. A field of the company's
 * own that is left out of a later call is thereby removed.
 */
function setFields(agent: TestAgent, ...own: Fields) {
  const fields = [...settings.customerfields.preset, ...own]
  return agent.call('hostSettings', 'saveSettingWith', settingRecord('customerfields', fields))
}

describe('the company’s own fields', () => {
  it('take what is of their kind', async () => {
    const mia = (await startTalk()).as('mia')
    // One of the choices holds a comma itself, while a field of kind 4 joins its chosen values
    // with commas.
    const fdata = JSON.stringify(['red', 'green', 'red, dark'])
    await setFields(
      mia,
      field('field1', { kind: 1 }),
      field('field2', { kind: 3, fdata }),
      field('field3', { kind: 4, fdata }),
    )
    const save = (key: string, value: string) =>
      mia.call('hostChat', 'saveCustomerInfo', { ...whose, fields: { [key]: value } })
    // In turn: a letter in a field of kind 1, an unknown choice, a list with one unknown choice
    // among known ones, and a field that wasn't set up.
    for (const [key, value] of [
      ['field1', '12a'],
      ['field2', 'blue'],
      ['field3', 'red,blue'],
      ['field4', 'x'],
    ] as const) {
      await expect(save(key, value), key).rejects.toMatchObject({ code: 1017 })
    }
    await save('field1', '12')
    await save('field2', 'green')
    await save('field3', 'red,green')
    // An empty text clears a field with choices, though it is none of them.
    await save('field2', '')
    const stored = await mia.call('hostChat', 'getCRMInfo', 'omar')
    expect(stored).toMatchObject({ field1: '12', field2: '', field3: 'red,green' })

    // Who has a choice that was worded anew keeps it beside others, until somebody takes it from them.
    await setFields(mia, field('field3', { kind: 4, fdata: JSON.stringify(['crimson', 'green']) }))
    // `red` is no longer offered, but it is in the stored `red,green` and may therefore stay next
    // to the new `crimson`.
    await save('field3', 'crimson,green,red')
    await save('field3', 'crimson')
    // The last save left just `crimson`, so `red` would now be added anew, and that is refused.
    await expect(save('field3', 'crimson,red')).rejects.toMatchObject({ code: 1017 })
  })

  it('take their values with them, since the next new one gets their key', async () => {
    const desk = await startTalk()
    const [mia, lena] = [desk.as('mia'), desk.as('lena')]
    await setFields(mia, field('field1'), field('field2'))
    const fields = { field1: 'contract 7', field2: 'oak' }
    await mia.call('hostChat', 'saveCustomerInfo', { ...whose, fields })
    const { store } = desk.office
    const asked = { kind: 0, must: 0, items: [] } as const
    const contract = { ...asked, field: 'field1', name: 'contract' }
    const oak = { ...asked, field: 'field2', name: 'wood' }
    // The leave form asks for both fields, to show that removing one field takes its question away
    // and leaves the other.
    saveSetting(store, 'lmform', { upload: 1, tip: { default: 'Hi' }, fields: [contract, oak] } as never)
    // Leaving out `field1` removes it, together with its stored values and its question in the
    // form.
    await setFields(mia, field('field2'))
    expect(lena.last('JSMain.customersChanged')).toEqual([[]])
    expect(await lena.call('hostChat', 'getCRMInfo', 'omar')).toMatchObject({ field1: '', field2: 'oak' })
    expect(readSetting(store, 'lmform')?.fields).toEqual([oak])
    // `field1` is used again for something else. Without the clearing, omar's birthday would read
    // `contract 7`.
    await setFields(mia, field('field2'), field('field1', { name: 'birthday' }))
    expect(await mia.call('hostChat', 'getCRMInfo', 'omar')).toMatchObject({ field1: '', field2: 'oak' })
    expect(lena.last('JSMain.updateJSConfig')).toMatchObject([
      { CustomerFields: expect.stringContaining('birthday') },
    ])
  })

  it('stand under keys that customers have room for', async () => {
    const mia = (await startTalk()).as('mia')
    // A key beyond those available, the name of a customer field that isn't the company's own, and
    // the same key twice are each refused as a whole.
    for (const own of [[field('field9')], [field('phone')], [field('field1'), field('field1')]])
      await expect(setFields(mia, ...own)).rejects.toMatchObject({ code: 1001 })
  })
})

describe('a customer record', () => {
  it('is made with the first saved field and shown in every window at once', async () => {
    const desk = await startTalk()
    const [mia, lena] = [desk.as('mia'), desk.as('lena')]
    // No record exists yet: the answer takes the name from the visitor and has no tags.
    expect(await mia.call('hostChat', 'getCRMInfo', 'omar')).toMatchObject({ name: 'omar', tagids: '' })
    // Each of the three saves names one field. The record must hold all three in the end, so a
    // save may not empty what it doesn't name.
    await mia.call('hostChat', 'saveCustomerInfo', { ...whose, fields: { phone: '13800138000' } })
    await mia.call('hostChat', 'saveCustomerInfo', { ...whose, fields: { email: 'omar@example.com' } })
    await mia.call('hostChat', 'saveCustomerInfo', { ...whose, fields: { name: 'Omar K.' } })
    const data = { name: 'Omar K.', phone: '13800138000', email: 'omar@example.com', owneroid: mia.id }
    // Lena saved nothing, yet her window gets the record with the fields of all three saves.
    expect(lena.last('JSChat.updateCRMInfo')).toMatchObject([{ visitorid: 'omar', code: 0, data }])
    // The customer's name also becomes the remark by which the visitor is shown in the
    // conversations.
    expect(lena.last('JSChat.updateVisitorInfo')).toMatchObject([{ visitorid: 'omar', remark: 'Omar K.' }])
    const { store } = desk.office
    // Three saves, with a phone and an email among them, still count as one new customer and one
    // new lead.
    for (const table of ['new_customers', 'new_leads'] as const) {
      expect(store.all(store.query.selectFrom(table).selectAll())).toMatchObject([{ agentid: mia.id }])
    }
  })

  it('keeps what a colleague has written since somebody began to type', async () => {
    const desk = await startTalk()
    // `before` is the text that the agent saw when they began to type. It is compared with the
    // stored one.
    const save = (name: string, before: string, remark: string) =>
      desk.as(name).call('hostChat', 'saveCustomerInfo', { ...whose, before, fields: { remark } })
    await save('mia', '', 'red')
    // Lena started from an empty remark, but `red` is stored by now. She is refused and given the
    // present text, from which her next save succeeds.
    await expect(save('lena', '', 'Wednesday')).rejects.toMatchObject({ code: 1051, details: { now: 'red' } })
    await save('lena', 'red', 'red, Wednesday')
    expect(await desk.as('mia').call('hostChat', 'getCRMInfo', 'omar')).toMatchObject({
      remark: 'red, Wednesday',
    })
  })

  // In turn: a phone number that is too short, a blank name, a field that wasn't set up, an owner,
  // who can't be changed this way, and a remark of 501 characters.
  it.each<Record<string, string>>([
    { phone: '12345' },
    { name: ' ' },
    { field3: 'x' },
    { owneroid: '1' },
    { remark: 'x'.repeat(501) },
  ])('refuses %o', async (fields) => {
    const mia = (await startTalk()).as('mia')
    const saved = mia.call('hostChat', 'saveCustomerInfo', { ...whose, fields })
    await expect(saved).rejects.toMatchObject({ code: 1017 })
  })

  it('belongs to whoever serves the visitor, and goes into the public pool when they leave the company', async () => {
    const desk = await startTalk()
    const [mia, lena] = [desk.as('mia'), desk.as('lena')]
    expect(desk.office.chat.live.get('omar')?.currentoperatorid).toBe(mia.id)
    // Lena saves the field, but the owner is mia, since she serves the visitor.
    await lena.call('hostChat', 'saveCustomerInfo', { ...whose, fields: { name: 'Omar' } })
    expect(await lena.call('hostChat', 'getCRMInfo', 'omar')).toMatchObject({ owneroid: mia.id })
    // The end of the talk doesn't change the owner. It is the deletion of mia that frees the
    // customer.
    await mia.call('hostChat', 'closeChat', 'omar')
    await lena.call('hostOperators', 'oprsDelOperator', { id: mia.id })
    // The customers of a deleted agent are released by a job. Read before it has run, the owner
    // could still be mia.
    await desk.office.jobs.settle()
    expect(await lena.call('hostChat', 'getCRMInfo', 'omar')).toMatchObject({ owneroid: 0 })
  })

  it('goes into the public pool where its agent can’t open customers, or no longer', async () => {
    const everything = [...permissionCodes]
    // Mia may serve visitors but lacks `k13`, without which an agent can't own customers.
    const desk = await startTalk({
      mia: { rights: ['k5'] },
      lena: { rights: everything },
      boss: { rights: everything },
    })
    const [lena, boss] = [desk.as('lena'), desk.as('boss')]
    // Settles the jobs before each look, as a changed role moves customers to the pool in the
    // background.
    const owner = async () => {
      await desk.office.jobs.settle()
      return (await boss.call('hostChat', 'getCRMInfo', 'omar')).owneroid
    }
    expect(desk.office.chat.live.get('omar')?.currentoperatorid).toBe(desk.as('mia').id)
    await boss.call('hostChat', 'saveCustomerInfo', { ...whose, fields: { name: 'Omar' } })
    expect(await owner()).toBe(0)
    // Gives the customer to lena directly, so that the following changes to her role have
    // something to take away.
    setOwner(desk.office, 'omar', SERVICE, lena.id)
    const role = desk.office.store.statement('SELECT roleid FROM agents WHERE id = ?').pluck().get(lena.id)
    // Without `k14` she no longer sees everybody's customers, but she still has `k13` and so keeps
    // her own.
    const permission = permissionCodes.filter((code) => code !== 'k14').join()
    await boss.call('hostRoles', 'roleUpdateRole', { id: role as number, permission })
    expect(await owner()).toBe(lena.id)
    // Now `k13` is gone too, and the customer goes into the pool.
    await boss.call('hostRoles', 'roleUpdateRole', { id: role as number, permission: 'k1,k5' })
    expect(await owner()).toBe(0)
  })

  it('stays with whoever serves where it’s made by a tag of an automation, and is anybody’s to claim after the talk', async () => {
    const desk = await startTalk()
    const tagid = addTag(desk)
    const mia = desk.as('mia')
    addVisitor(desk, 'anna')
    write(desk, 'anna', 'hello')
    // The talk with anna is over before she is tagged, while the one with omar goes on. This is
    // the one difference between the two.
    await mia.call('hostChat', 'closeChat', 'anna')
    // The tag is given in the name of the service, so there is no acting agent who could become
    // the owner.
    for (const visitorid of ['omar', 'anna']) tagVisitor(desk.office, visitorid, SERVICE, tagid)
    expect(await mia.call('hostChat', 'getCRMInfo', 'omar')).toMatchObject({ owneroid: mia.id })
    expect(await mia.call('hostChat', 'getCRMInfo', 'anna')).toMatchObject({ owneroid: 0 })
  })

  it('takes known tags only, and counts each use', async () => {
    const desk = await startTalk()
    const { store } = desk.office
    const { query } = store
    const tagid = addTag(desk)
    const mia = desk.as('mia')
    // The second call finds the tag already there and changes nothing. After the removal, the last
    // one is a new use.
    for (const operation of ['tagCustomer', 'tagCustomer', 'unTagcustomer', 'tagCustomer'] as const) {
      await mia.call('hostChat', operation, { ...whose, tagid })
    }
    expect(desk.office.chat.live.get('omar')?.tagids).toBe(String(tagid))
    // Four calls give two uses: the first tagging and the one after the removal.
    expect(store.all(query.selectFrom('customer_tag_uses').selectAll())).toHaveLength(2)
    // No tag has the id 99, so the whole batch is refused, although omar himself is known.
    const unknown = mia.call('hostChat', 'batchTagCustomer', { tagid: 99, visitors: [{ visitorid: 'omar' }] })
    await expect(unknown).rejects.toMatchObject({ code: 1001 })
  })

  it('stays closed to agents who have nothing to do with the visitor', async () => {
    // Mia has no rights at all but serves omar. Lena has some, but neither `k13` nor this
    // conversation.
    const desk = await startTalk({ mia: { rights: [] }, lena: { rights: ['k8', 'k21', 'k23'] } })
    // Serving the visitor is enough to read their record.
    await expect(desk.as('mia').call('hostChat', 'getCRMInfo', 'omar')).resolves.toBeDefined()
    const saved = desk.as('lena').call('hostChat', 'saveCustomerInfo', { ...whose, fields: { qq: '12345' } })
    await expect(saved).rejects.toMatchObject({ code: 1013 })
  })
})
