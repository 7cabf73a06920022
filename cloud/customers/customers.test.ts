/*
 * Tests customer records through the calls that agents' windows make, against a desk started for
 * each case. Every case begins with the same visitor writing a first message, then saves fields or
 * sets tags and looks at the replies, at what other windows were told, or at the stored rows.
 */
import { describe, expect, it } from 'vitest'
import { startDesk } from '../testing/startDesk'
import { addVisitor, openWindows, write } from '../testing/visitors'

const whose = { visitorid: 'omar', sessionid: '' }

/**
 * Without rights given, two agents are started by name alone; a case about access passes its own
 * agents and their rights. The windows are opened before the visitor writes.
 */
async function startTalk(rights?: Record<string, { rights: string[] }>) {
  const desk = await startDesk({ agents: rights ?? ['mia', 'lena'] })
  await openWindows(desk)
  addVisitor(desk, 'omar')
  write(desk, 'omar', 'hello')
  return desk
}

describe('a customer record', () => {
  it('is made with the first saved field and shown in every window at once', async () => {
    const desk = await startTalk()
    const [mia, lena] = [desk.as('mia'), desk.as('lena')]
    expect(await mia.call('hostChat', 'getCRMInfo', 'omar')).toMatchObject({ name: 'omar', tagids: '' })
    await mia.call('hostChat', 'saveCustomerInfo', { ...whose, fields: { phone: '13800138000' } })
    await mia.call('hostChat', 'saveCustomerInfo', { ...whose, fields: { email: 'omar@example.com' } })
    await mia.call('hostChat', 'saveCustomerInfo', { ...whose, fields: { name: 'Omar K.' } })
    const data = { name: 'Omar K.', phone: '13800138000', email: 'omar@example.com', owneroid: mia.id }
    // Lena saved nothing herself, so what her window holds was pushed to it. The data has the
    // fields of all three saves, which shows that a later save leaves earlier fields in place.
    expect(lena.last('JSChat.updateCRMInfo')).toMatchObject([{ visitorid: 'omar', code: 0, data }])
    expect(lena.last('JSChat.updateVisitorInfo')).toMatchObject([{ visitorid: 'omar', remark: 'Omar K.' }])
    const { store } = desk.office
    for (const table of ['new_customers', 'new_leads'] as const) {
      // Three saves leave one row in each table: becoming a customer and becoming a lead are each
      // recorded once, for the agent who caused it.
      expect(store.all(store.query.selectFrom(table).selectAll())).toMatchObject([{ agentid: mia.id }])
    }
  })

  // One bad field in each case. `owneroid` is a real column but not among the customer fields, so
  // nobody can take over a customer by saving it as one.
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

  it('takes known tags only, and counts each use', async () => {
    const desk = await startTalk()
    const { store } = desk.office
    const { query } = store
    const pid = store.run(query.insertInto('customer_tag_groups').values({ name: 'g', seq: 1 })).id
    const tagid = store.run(
      query.insertInto('customer_tags').values({ name: 't', op: '#fff', pid, seq: 1 }),
    ).id
    const mia = desk.as('mia')
    // The first call sets the tag, the second finds it set and changes nothing, the third removes
    // it and the fourth sets it again. That makes two recorded uses, and the tag stands at the
    // end.
    for (const operation of ['tagCustomer', 'tagCustomer', 'unTagcustomer', 'tagCustomer'] as const) {
      await mia.call('hostChat', operation, { ...whose, tagid })
    }
    expect(desk.office.chat.live.get('omar')?.tagids).toBe(String(tagid))
    expect(store.all(query.selectFrom('customer_tag_uses').selectAll())).toHaveLength(2)
    // The only tag inserted is the one above, so 99 names none and is refused.
    const unknown = mia.call('hostChat', 'batchTagCustomer', { tagid: 99, visitors: [{ visitorid: 'omar' }] })
    await expect(unknown).rejects.toMatchObject({ code: 1001 })
  })

  it('stays closed to agents who have nothing to do with the visitor', async () => {
    // Mia has no rights and still gets the record, so something other than a right lets her in.
    // Lena's `k8` isn't enough to save.
    const desk = await startTalk({ mia: { rights: [] }, lena: { rights: ['k8'] } })
    await expect(desk.as('mia').call('hostChat', 'getCRMInfo', 'omar')).resolves.toBeDefined()
    const saved = desk.as('lena').call('hostChat', 'saveCustomerInfo', { ...whose, fields: { qq: '12345' } })
    await expect(saved).rejects.toMatchObject({ code: 1013 })
  })
})
