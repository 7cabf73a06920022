/*
 * Runs leads and customer tags through a whole desk with agents, settings and visitors, and checks
 * who ends up owning a customer. A lead starts with a contact found in a visitor's message or
 * form, is written to the customer's record and is then given to an agent, or waits for the one
 * who gets the conversation. Settings are saved before the visitor writes, because the lead is
 * handed out by what holds at that moment. Agents are named by their place in the desk's list: mia
 * is 0, lena 1 and dan 2.
 */
import { describe, expect, it } from 'vitest'
import type { CustomerTagSet } from '@/contract/customerTags'
import { contentType, operatorStatus } from '@/contract/enums'
import { askForPerson } from '@/cloud/robots/answering/live/person'
import { setStatus } from '@/cloud/company/agents/status'
import { visitorWrites } from '@/cloud/conversations/chat/visitorActions'
import { beginVisit } from '@/cloud/conversations/chat/visitors/visits'
import { settings } from '@/contract/settings'
import { saveSetting } from '@/cloud/ground/settings/records'
import { startDesk } from '@/cloud/testing/startDesk'
import { addVisitor, openWindows, write } from '@/cloud/testing/visitors'
import { contactsTold } from './contacts'
import { learnOfCustomer } from './learning'
import { deleteCustomer, keepAsCustomer } from './records'
import { agent } from '@/cloud/conversations/chat/acts/by'

describe('leads', () => {
  // The words around a number decide as much as its digits: 07700 900123 counts after "My number
  // is" but not after "My order number is". Full-width digits come out as plain ones, and +86 is
  // dropped from a mobile number while other country codes stay. A number with a digit too few or
  // too many gives nothing, as in +86 138 1234 567, which has ten digits after the code instead of
  // eleven.
  it.each([
    ['我的电话是138 0013 8000，谢谢', { phone: '13800138000' }],
    ['+86-13800138000 or omar@example.com', { phone: '13800138000', email: 'omar@example.com' }],
    ['加微信 oak_table8，QQ：12345678', { weixin: 'oak_table8', qq: '12345678' }],
    ['（+86）１３８－００１３－８０００', { phone: '13800138000' }],
    [
      'call +44 (0)7700 900123 or omar+sofa@example.com',
      { phone: '+447700900123', email: 'omar+sofa@example.com' },
    ],
    ['Call me at (503) 555-0199.', { phone: '+15035550199' }],
    ['1-503-555-0199, not 503.555.01999', { phone: '+15035550199' }],
    ['+1 503 555 0199 2 sofas', { phone: '+15035550199' }],
    ['+86 138 1234 567, +1 503 555 01', {}],
    ['订单 2138001380001 什么时候到', {}],
    ['I called 400-820-8820 about order 12-503-555-0199', {}],
    ['Great, please call me on 07700 900123', { phone: '07700900123' }],
    ['Where are my boots? My number is 07700 900123, call me tomorrow', { phone: '07700900123' }],
    ['什么时候发货？我的电话是010-65529988', { phone: '01065529988' }],
    ['My order number is 07700 900123', {}],
    ['订单 010 65529988 到哪了', {}],
    ['1234 5678 9012', {}],
    ['do you have wechat please?', {}],
  ])('are caught from "%s"', (text, contacts) => {
    expect(contactsTold(text)).toEqual(contacts)
  })

  // The given settings are spread last, so a test can turn customerccenable off again by passing
  // 0.
  async function startLeads(settings: object) {
    const desk = await startDesk({ agents: ['mia', 'lena', 'dan'] })
    await openWindows(desk)
    const { store } = desk.office
    for (const [name, value] of Object.entries({ customerccenable: 1, ...settings }))
      saveSetting(store, name as 'customerccenable', value as 1)
    // Gives the owner's place in the list of agents, not their id. The result is -1 both when
    // there is no customer and when no agent has the owner's id, as with an owneroid of 0.
    const ownerOf = (visitorid: string) => {
      const row = store.statement('SELECT owneroid FROM customers WHERE visitorid = ?').get(visitorid)
      const { owneroid } = (row ?? {}) as { owneroid?: number }
      return desk.agents.findIndex(({ id }) => id === owneroid)
    }
    const lead = (visitorid: string) => {
      addVisitor(desk, visitorid)
      write(desk, visitorid, '13800138000')
      return ownerOf(visitorid)
    }
    const status = (place: number, code: number) => setStatus(desk.office, desk.agents[place]!.id, code, 0)
    return { desk, lead, ownerOf, status, ids: desk.agents.map(({ id }) => ({ oid: id })) }
  }

  it('go to the agents of the list in turn, first of all to whoever serves the visitor', async () => {
    const { desk, lead, ownerOf, ids } = await startLeads({})
    // No list of agents has been saved yet, so the lead finds no owner.
    expect(lead('nobody')).toBe(-1)
    const { store } = desk.office
    // The id 99 belongs to none of the three agents and must not use up a turn: three leads go to
    // dan, mia and dan again, not to dan, mia and nobody.
    saveSetting(store, 'customerallotops', [ids[2]!, ids[0]!, { oid: 99 }])
    expect(['a', 'b', 'c'].map(lead)).toEqual([2, 0, 2])
    saveSetting(store, 'customerallotprotect', 1)
    // Who serves the visitor is read from the live conversation, so the check holds whichever
    // agent was given it.
    const served = lead('d')
    expect(desk.agents[served]!.id).toBe(desk.office.chat.live.get('d')!.currentoperatorid)
    // Protection has to be off again here, or the serving agent would come before lena, who is now
    // the whole list.
    saveSetting(store, 'customerallotprotect', 0)
    saveSetting(store, 'customerallottype', 1)
    saveSetting(store, 'customerallotops', [ids[1]!])
    expect(lead('e')).toBe(1)
    // Told in a form before the conversation, or in a message left behind.
    addVisitor(desk, 'f')
    // Nothing is written in a conversation here: the email alone makes the lead, so nobody is
    // serving and the list decides.
    learnOfCustomer(desk.office, 'f', { email: 'finn@example.com' })
    expect(ownerOf('f')).toBe(1)
  })

  type Leads = Awaited<ReturnType<typeof startLeads>>
  const { online, busy, offline } = operatorStatus

  /** An AI employee who takes everybody. */
  function employ({ desk }: Leads) {
    const { store } = desk.office
    const id = store.run(store.query.insertInto('robots').values({ name: 'Sunny' })).id
    const reception = { ...settings.reception_basic.preset, reception: { mode: 1, sub: 0 } } as const
    // The last argument saves the setting for this one employee instead of for the company.
    saveSetting(store, 'reception_basic', reception, id)
  }

  // With mia and dan offline, lena is the one agent who can get the conversation, while the list
  // names just dan. An owner of 1 therefore shows that the lead waited for the conversation, and 2
  // that it fell back to the list.
  it.each<[when: string, (leads: Leads) => Promise<unknown> | void, owner: number]>([
    [
      'in the queue',
      ({ lead, status }) => {
        // While lena is busy nobody can take the conversation, so the lead must stay without an
        // owner until she is back online.
        status(1, busy)
        expect(lead('omar')).toBe(-1)
        status(1, online)
      },
      1,
    ],
    [
      'in a queue to which nobody comes',
      async ({ desk, lead, status }) => {
        status(1, busy)
        expect(lead('omar')).toBe(-1)
        // Lena stays busy for this whole time, so the lead stops waiting and goes to dan by the
        // list, although he is offline.
        await desk.pass(60)
      },
      2,
    ],
    [
      'in a form before the conversation',
      ({ desk, ownerOf }) => {
        addVisitor(desk, 'omar')
        // The visit begins before the phone is learned, so there is a conversation still to come
        // for which the lead can wait. The greeting written afterwards brings it to lena.
        beginVisit(desk.office, 'omar')
        learnOfCustomer(desk.office, 'omar', { phone: '13800138000' })
        expect(ownerOf('omar')).toBe(-1)
        write(desk, 'omar', 'Hello')
      },
      1,
    ],
    [
      'to an AI employee, who hands over',
      (leads) => {
        employ(leads)
        // Being served by an AI employee gives the lead no owner; it goes on waiting until a
        // person takes over.
        expect(leads.lead('omar')).toBe(-1)
        askForPerson(leads.desk.office, 'omar')
      },
      1,
    ],
  ])(
    'wait for the agent who gets the conversation, where they are protected: %s',
    async (_when, come, owner) => {
      const leads = await startLeads({ customerallotprotect: 1 })
      saveSetting(leads.desk.office.store, 'customerallotops', [leads.ids[2]!])
      for (const absent of [0, 2]) leads.status(absent, offline)
      await come(leads)
      await leads.desk.pass(0)
      expect(leads.ownerOf('omar')).toBe(owner)
    },
  )

  // The lead's list names dan and the allotment of left messages names lena, so the two would part
  // if each followed its own setting. Both must end with dan, also when the message was left
  // before the number came.
  it.each([
    ['in it', ['13800138000']],
    ['after it', ['The leg is broken', '13800138000']],
  ])(
    'get one agent together with the message that they leave: their number comes %s',
    async (_when, words) => {
      const { desk, ownerOf, status, ids } = await startLeads({ customerallotprotect: 1 })
      const { store } = desk.office
      saveSetting(store, 'customerallotops', [ids[2]!])
      saveSetting(store, 'lmallot', [{ gid: 1, oid: ids[1]!.oid }])
      for (const place of [0, 1, 2]) status(place, offline)
      addVisitor(desk, 'omar')
      for (const text of words) write(desk, 'omar', text)
      expect(ownerOf('omar')).toBe(2)
      // The list has exactly one entry, so two texts written in a row must also make one left
      // message and not two.
      expect(store.statement('SELECT operatorid FROM leave_messages').pluck().all()).toEqual([ids[2]!.oid])
    },
  )

  it('go to the one agent for whom the visitor came, with the message that they leave', async () => {
    const { desk, ownerOf, status, ids } = await startLeads({ allotselchat: 1 })
    const { store, chat } = desk.office
    saveSetting(store, 'customerallotops', [ids[2]!])
    status(1, offline)
    addVisitor(desk, 'omar')
    // The wanted agent has to be set on the visit before the visitor writes, as the message is
    // what hands out the lead. Lena is offline and absent from the list, and still gets both the
    // lead and the message.
    chat.live.changeSession(beginVisit(desk.office, 'omar'), { wantedoid: ids[1]!.oid })
    write(desk, 'omar', '13800138000')
    expect(ownerOf('omar')).toBe(1)
    expect(store.statement('SELECT operatorid FROM leave_messages').pluck().all()).toEqual([ids[1]!.oid])
  })

  // The steps build on each other, as a correction counts for the number told last. After the
  // number of the visitor's wife, "the number was wrong" may mean hers, so 13900139000 stays;
  // "mine was wrong" is clear and brings 13200132000.
  it('correct what they told themselves, and nothing that an agent has entered', async () => {
    const { desk } = await startLeads({})
    const mia = desk.as('mia')
    addVisitor(desk, 'omar')
    const phoneAfter = async (text: string) => {
      write(desk, 'omar', text)
      return (await mia.call('hostChat', 'getCRMInfo', 'omar')).phone
    }
    expect(await phoneAfter('13800138000')).toBe('13800138000')
    expect(await phoneAfter('打错了，是 13900139000')).toBe('13900139000')
    expect(await phoneAfter('我老婆的号码是13600136000')).toBe('13900139000')
    expect(await phoneAfter('号码打错了，是13700137000')).toBe('13900139000')
    expect(await phoneAfter('我的打错了，是13200132000')).toBe('13200132000')
    const fields = { phone: '13500135000' }
    await mia.call('hostChat', 'saveCustomerInfo', { visitorid: 'omar', sessionid: '', fields })
    // The visitor never told 13500135000, so it matches nothing that they said before, and
    // learnOfCustomer leaves it alone even though this message reads like a correction.
    expect(await phoneAfter('Sorry, 13400134000')).toBe('13500135000')
  })

  it('fill in what was unknown of the customer, and leave an owner theirs', async () => {
    const { desk, ownerOf, ids } = await startLeads({})
    saveSetting(desk.office.store, 'customerallotops', [ids[2]!])
    addVisitor(desk, 'omar')
    keepAsCustomer(desk.office, 'omar', agent(ids[1]!.oid))
    write(desk, 'omar', '13800138000')
    // The phone is known and the text corrects nothing, so 13800138000 stays, while the email
    // fills an empty field.
    write(desk, 'omar', '13900139000, omar@example.com')
    const rows = [
      { title: '姓名', value: 'Omar K.' },
      { title: '地址', value: 'Oak Lane 1' },
    ]
    // The rows are JSON text inside JSON text, so they are turned into a string twice. Their
    // titles, the Chinese words for name and address, are what leads to the fields.
    const content = JSON.stringify({ content: JSON.stringify(rows) })
    visitorWrites(desk.office, 'omar', { contenttype: contentType.form, content, clientmsgid: 'form0001' })
    const known = { name: 'Omar K.', phone: '13800138000', email: 'omar@example.com', address: 'Oak Lane 1' }
    expect(await desk.as('mia').call('hostChat', 'getCRMInfo', 'omar')).toMatchObject(known)
    expect(ownerOf('omar')).toBe(1)
  })

  it('go to nobody who may not open customers, nor by what an agent types', async () => {
    const { desk, lead, ownerOf, ids } = await startLeads({})
    const { store } = desk.office
    const [, lena, dan] = desk.agents.map(({ id }) => id) as [number, number, number]
    saveSetting(store, 'customerallotops', [ids[1]!, ids[2]!])
    const { lastInsertRowid } = store
      .statement(`INSERT INTO roles (rolename, isadmin, permissions) VALUES ('Chat', 0, 'k1,k5')`)
      .run()
    // Lena stays in the list but gets a role that may not open customers, so her turns pass to dan
    // and he gets two leads in a row.
    store.statement('UPDATE agents SET roleid = ? WHERE id = ?').run(lastInsertRowid, lena)
    expect([lead('a'), lead('b')]).toEqual([2, 2])

    addVisitor(desk, 'pool')
    keepAsCustomer(desk.office, 'pool', agent(dan))
    // Keeping the customer gave them an owner, which is taken away by hand: the phone typed next
    // then meets a customer whom a lead could still be given to.
    store.statement(`UPDATE customers SET owneroid = 0 WHERE visitorid = 'pool'`).run()
    const typed = { visitorid: 'pool', sessionid: '', fields: { phone: '13800138000' } }
    await desk.as('mia').call('hostChat', 'saveCustomerInfo', typed)
    expect(ownerOf('pool')).toBe(-1)
    // What an agent types is still recorded as a lead; it just isn't handed to anybody.
    expect(store.statement(`SELECT 1 FROM new_leads WHERE visitorid = 'pool'`).get()).toBeDefined()
  })

  it('are handed out anew when a deleted customer comes back', async () => {
    const { desk, lead, ownerOf, ids } = await startLeads({ customerallotops: [] })
    lead('omar')
    saveSetting(desk.office.store, 'customerallotops', [ids[2]!])
    // The list names dan by now, but recordLead finds the lead of the first message, so it tells
    // of no new one and the customer stays without an owner.
    write(desk, 'omar', '13900139000')
    expect(ownerOf('omar')).toBe(-1)
    deleteCustomer(desk.office, 'omar', agent(ids[0]!.oid))
    // The clock must move on, since recordLead takes a lead as known when its time is not before
    // the customer's createtime. With a lead at 100 and a new customer at 101 the old lead no
    // longer counts; at 100 it still would, and dan would get nothing.
    desk.clock.pass(1)
    write(desk, 'omar', '13900139000')
    expect(ownerOf('omar')).toBe(2)
  })

  // A phone number in a message must not even create a customer while customerccenable is 0.
  it('are left alone in messages as long as the company doesn’t want them', async () => {
    const { desk, lead } = await startLeads({ customerccenable: 0 })
    lead('omar')
    expect(desk.office.store.statement('SELECT 1 FROM customers').get()).toBeUndefined()
  })
})

describe('customer tags', () => {
  it('change in every window at once, and leave their customers when they are deleted', async () => {
    const desk = await startDesk({ agents: ['mia', 'lena'] })
    const [mia, lena] = [desk.as('mia'), desk.as('lena')]
    const call = (name: string, request: object) =>
      mia.call('hostSettingCustomer', name as 'crmAddTag', request as never) as Promise<unknown>
    const added = (name: string, request: object) => call(name, request) as Promise<{ id: number }>
    // The spaces around the name are there to be cut off: the windows are told "Value" below.
    const group = await added('crmAddTagGroup', { name: ' Value ' })
    // The group's id is sent once as text and once as a number, and both must be taken. The calls
    // run one after the other, so VIP is the older tag and comes first until the sorting below.
    const [vip, loyal] = [
      await added('crmAddTag', { name: 'VIP', pid: String(group.id), color: '#F9C64F' }),
      await added('crmAddTag', { name: 'Loyal', pid: group.id, color: '#63CE7D' }),
    ]
    // Mia makes the changes and lena's window is looked at, which shows that they reach other
    // agents too.
    expect(lena.last('JSMain.updateJSConfig')).toMatchObject([
      { CustomerTagGroupList: [{ name: 'Value' }], CustomerTagList: [{ name: 'VIP' }, { name: 'Loyal' }] },
    ])
    // VIP is left out of the list, and Loyal must still move ahead of it. Ids and places come as
    // text or as numbers here.
    const list = JSON.stringify([
      { id: String(loyal.id), seq: '50000' },
      { id: group.id, seq: 2 },
    ])
    const sorted = (await call('crmBatchUpdateSort', { list })) as CustomerTagSet
    expect(sorted.tags.map(({ id }) => id)).toEqual([loyal.id, vip.id])

    addVisitor(desk, 'omar')
    for (const tagid of [vip.id, loyal.id])
      await mia.call('hostCustormer', 'tagCustomer', { visitorid: 'omar', tagid })
    // A group that still has tags can't be deleted and is refused with code 1017.
    await expect(call('crmDelTagGroup', { id: group.id })).rejects.toMatchObject({ code: 1017 })
    await call('crmDelTag', { id: vip.id })
    // Customers lose a deleted tag through a job and not within the call, so time has to pass
    // before the record is read.
    await desk.pass(1)
    const { tagids } = await mia.call('hostChat', 'getCRMInfo', 'omar')
    expect(tagids).toBe(String(loyal.id))
    // Changing a deleted tag must fail and not bring it back.
    await expect(call('crmUpdateTag', { id: vip.id, name: 'x', color: '#000000' })).rejects.toThrow()
  })
})
