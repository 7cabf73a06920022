import { expect, it } from 'vitest'
import { accessway, contentType, msgType } from '@/contract/enums'
import { whatsAppProvider } from '@/contract/whatsApp'
import type { TemplateComponent } from '@/contract/whatsAppTemplates'
import { changeAccount } from '@/cloud/channels/accounts/accounts'
import { playKey } from '../playPage/playKey'
import { setNumberHealth, submitTemplate } from '@/cloud/channels/platformStandIn/whatsApp'
import { Store } from '@/cloud/ground/store/store'
import { listen, TestPage, written } from '@/cloud/testing/openChat'
import { startDesk } from '@/cloud/testing/startDesk'
import { whatsAppMigrations } from './schema'
import { templateReviewed } from './templates'

const platform = whatsAppProvider.chatApp
/**
 * The appid comes out as "+12025550147", while the tests look for it as "12025550147", the form in
 * which it is kept.
 */
const number = {
  spaceid: 'cams-1',
  appid: '+1 2025550147'.replace(' ', ''),
  accesskeyid: 'key-id-1',
  accesskeysecret: 'secret-of-the-company',
  platform,
} as const

/**
 * The number is bound through the call itself, so the tests begin with what a real binding leaves
 * behind.
 */
async function openDesk() {
  const desk = await startDesk()
  const mia = desk.as('mia')
  await mia.call('hostWhatsApp', 'post auth', number)
  return { ...desk, mia, store: desk.office.store }
}

it('binds a number and its channel once, and tells its state but never its secrets', async () => {
  const { mia, store, office } = await openDesk()
  const accounts = (name = '') =>
    mia.call('hostWhatsApp', 'post getaccounts', { platform, page: 1, size: 20, name })
  // Each case clashes in one way: the first is the same number with another channel, the second
  // another number on the channel "cams-1".
  for (const other of [{ spaceid: 'cams-2' }, { appid: '442079460000' }]) {
    await expect(mia.call('hostWhatsApp', 'post auth', { ...number, ...other })).rejects.toThrow(
      'app_is_exist',
    )
  }

  // The state changes at the provider alone. The list still says AVAILABLE, as it shows what was
  // kept at binding, until getaccounthealth asks again.
  setNumberHealth(store, '12025550147', { state: 'LIMITED', errmsg: 'too many complaints' })
  // Either part finds the number: "5550" lies in the middle of its digits, and "+1202" is sought
  // as "1202".
  for (const part of ['5550', '+1202'])
    expect((await accounts(part)).list).toMatchObject([{ appid: '12025550147', state: 'AVAILABLE' }])
  // This name is given after binding, so finding it again at the end shows that it outlives the
  // removal; a name made anew would be "WhatsApp 0147".
  const named = { appname: 'Oak & Linen' }
  changeAccount(office, accessway.whatsapp, '12025550147', named)
  await mia.call('hostWhatsApp', 'post getaccounthealth', { appid: '12025550147' })
  const { list, count } = await accounts()
  expect([count, list[0]]).toMatchObject([1, { state: 'LIMITED', errmsg: 'too many complaints' }])
  expect(JSON.stringify(list)).not.toMatch(/key-id|secret-of/)

  await mia.call('hostWhatsApp', 'post remove', { appid: '12025550147' })
  expect((await accounts()).count).toBe(0)
  await mia.call('hostWhatsApp', 'post auth', number)
  expect((await accounts()).list).toMatchObject([named])
})

it('lets whoever has a phone number write to the number they choose, from any browser', async () => {
  const desk = await openDesk()
  const { mia } = desk
  // The second number needs a channel of its own, or binding it would fail with app_is_exist.
  await mia.call('hostWhatsApp', 'post auth', { ...number, spaceid: 'cams-2', appid: '442079460000' })
  await mia.call('hostMain', 'ready', {})
  const port = await listen(desk)
  // Each call opens a new page with the same phone, so whatever a later page shows was found by
  // the phone and not kept in a browser.
  const play = async (appid: string) => {
    const page = await TestPage.open(port)
    const phone = '+447700900123'
    page.send({
      kind: 'play',
      key: playKey(desk.office),
      lng: 'en',
      channel: accessway.whatsapp,
      nickname: 'Omar',
      appid,
      phone,
    })
    return { page, ...(await page.next('welcome')) }
  }
  const { page } = await play('442079460000')
  page.send(written('hello'))
  await page.next('message')
  const [session] = desk.office.chat.live.all()
  // The customer is known by the digits, without the "+" that was typed.
  expect(session).toMatchObject({ appid: '442079460000', openid: '447700900123' })
  await mia.call('hostChat', 'sendMsg', {
    visitorid: session!.visitorid,
    clientmsgid: 'a-text',
    msgid: 'a-text',
    msgtype: msgType.operatormsg,
    contenttype: contentType.txt,
    content: '{"content":"hi"}',
    createtime: 0,
  })
  // A second page with the same phone and number gets the company's reply, while the other number
  // of the company shows an empty conversation.
  const elsewhere = await play('442079460000')
  expect(elsewhere.messages.map(({ side }) => side)).toContain('company')
  expect((await play('12025550147')).messages).toEqual([])
})

it('knows a contact by the digits of the number, and finds it by day, country, name and number', async () => {
  const { mia, clock } = await openDesk()
  const call = mia.call
  // Three entries make two contacts, since the first two are one number in different spellings.
  await call('hostWhatsApp', 'post batchaddfans', {
    tels: ['+447700900001', '00447700900001', '447700900002'],
  })
  // A day passes, so that the import falls on the second day. There 861380000 is new, while
  // 447700900001 is known and keeps its first day.
  clock.pass(24 * 60)
  // The spaces and the "+" must not make a new contact, and "%_" in a nickname shows that a search
  // takes these characters literally.
  const contacts = [
    { phone: ' +447700900001 ', nickname: 'Lena', country: '英国' },
    { phone: '861380000', nickname: '100%_Li', country: '中国' },
  ]
  await call('hostWhatsApp', 'post batchimportfans', { contacts })
  const none = { create_start: '', create_end: '', country: '', name: '' } as const
  // Gives the count of all that is found, then the last digit of each number on the page in order:
  // "012" is 861380000, then the two that end in 1 and 2.
  const find = async (filter: object) => {
    const query = { ...none, page: 1, size: 20, ...filter }
    const { count, list } = await call('hostWhatsApp', 'post getfans', query as never)
    return [count, list.map(({ openid }) => openid.slice(-1)).join('')]
  }
  // Months count from 0, so this is 3 March 2026, the day of the import.
  const today = Date.UTC(2026, 2, 3)
  for (const [filter, found] of [
    [{}, [3, '012']],
    [{ size: 2, page: 2 }, [3, '2']],
    [{ page: 9 }, [3, '']],
    [{ country: '英国' }, [1, '1']],
    [{ name: '%_' }, [1, '0']],
    [{ name: ' +4477 ' }, [2, '12']],
    [{ name: '00447700900002' }, [1, '2']],
    [{ create_start: today, create_end: today }, [1, '0']],
  ] as const) {
    expect(await find(filter), JSON.stringify(filter)).toEqual(found)
  }

  // The first in the list is the newest contact, 861380000, whose nickname was "100%_Li".
  const { list } = await call('hostWhatsApp', 'post getfans', { ...none, page: 1, size: 20 } as never)
  // Adding the bare number again must not wipe the nickname "Lena".
  await call('hostWhatsApp', 'post batchaddfans', { tels: ['447700900001'] })
  await call('hostWhatsApp', 'post updatefansinfo', { id: list[0]!.id, nickname: ' Li ', country: '' })
  expect(await find({ name: 'Lena' })).toEqual([1, '1'])
  expect(await find({ name: '100%' })).toEqual([0, ''])
  // The new nickname replaces the old one, while the empty country leaves the stored one as it
  // was.
  await call('hostWhatsApp', 'post batchimportfans', {
    contacts: [{ phone: '447700900001', nickname: 'Lena K.', country: '' }],
  })
  expect(await find({ name: 'Lena K.', country: '英国' })).toEqual([1, '1'])
})

it('makes one contact of those that earlier versions kept twice', () => {
  const store = new Store(':memory:')
  // Only the first migration runs here, so that the rows can be added in the form they had before
  // the second one.
  store.migrate(whatsAppMigrations.slice(0, 1))
  const add = store.statement(
    `INSERT INTO whatsapp_contacts (openid, nickname, country, createtime) VALUES (?, ?, '', 0)`,
  )
  // The first two rows are one number: the bare one has no name and takes "Lena" before its twin
  // is deleted. The third has no twin and merely loses its "00".
  for (const [phone, name] of [
    ['00447700900001', 'Lena'],
    ['447700900001', ''],
    ['00447700900002', 'Omar'],
  ])
    add.run(phone, name)
  store.migrate(whatsAppMigrations)
  const contacts = store
    .statement('SELECT openid, nickname FROM whatsapp_contacts ORDER BY openid')
    .raw()
    .all()
  expect(contacts).toEqual([
    ['447700900001', 'Lena'],
    ['447700900002', 'Omar'],
  ])
  store.close()
})

const body = (Text: string): TemplateComponent => ({ Type: 'BODY', Text })
/**
 * The name and channel are deliberately wrong: the stored template must have "cams-1", taken from
 * the bound account.
 */
const auth = { appid: '12025550147', appname: 'x', openappid: 'made up' }
/**
 * Components, example and other are JSON texts, as a page sends them.
 */
const template = (name: string, components: object[] = [body('Hello')]) =>
  ({
    platform,
    other: JSON.stringify({ auth }),
    name,
    category: 'MARKETING',
    language: 'en',
    components: JSON.stringify(components),
    example: '{}',
  }) as never

it('takes a template by the rules of the provider and changes it only outside of a review', async () => {
  const { mia, office } = await openDesk()
  const add = (...given: Parameters<typeof template>) =>
    mia.call('hostWhatsApp', 'post addtemp', template(...given))
  const list = async (status = '') => {
    const query = { platform, page: 1, size: 10, status } as never
    return (await mia.call('hostWhatsApp', 'post gettemps', query)).list
  }
  await add('sale')
  const header = { Type: 'HEADER', Format: 'TEXT' }
  // Each case names the rule it breaks: a capital in the name, a name in use, a header of 61
  // letters, and a line made of nothing but variables. Where the components are undefined, the
  // default body is used.
  for (const [name, components, description] of [
    ['Sale', undefined, 'name'],
    ['sale', undefined, 'nameTaken'],
    ['long', [{ ...header, Text: 'x'.repeat(61) }, body('Hi')], 'header'],
    ['bare', [body('Hello<br>$(name1) $(name2)')], 'bareLine'],
  ] as const) {
    await expect(add(name, components as never), description).rejects.toMatchObject({
      details: { description },
    })
  }

  const [stored] = await list('auditing')
  expect(stored).toMatchObject({ openappid: 'cams-1', name: 'sale' })
  const { id, code } = stored!
  // The empty "other" also checks that a change gets by without an auth, since the stored one is
  // kept.
  const change = { id, components: JSON.stringify([body('Bye')]), example: '{}', other: '{}' } as never
  await expect(mia.call('hostWhatsApp', 'post edittemp', change)).rejects.toMatchObject({
    details: { description: 'inReview' },
  })
  // The provider's word "APPROVED" is found under the review state "pass".
  templateReviewed(office, { code, status: 'APPROVED', reason: '' })
  expect(await list('pass')).toHaveLength(1)
  await mia.call('hostWhatsApp', 'post edittemp', change)
  // The change has sent the template back to review, so it no longer counts as passed.
  expect(await list('pass')).toEqual([])

  await mia.call('hostWhatsApp', 'post deltemp', { id })
  expect(await list()).toEqual([])
  // No list shows the deleted template any more, yet its id still gives the changed text.
  expect((await mia.call('hostWhatsApp', 'post gettemp', { id })).model.components).toContain('Bye')
  // The name is free again after the deletion; a refusal would reject here and fail the test.
  await add('sale')
})

it('brings templates from the provider once, and only those of bound channels', async () => {
  const { mia, office } = await openDesk()
  // The provider holds a template for each of two channels, but only "cams-1" is bound.
  for (const openappid of ['cams-1', 'of-others']) {
    const texts = { components: '[]', example: '{}' }
    submitTemplate(
      office,
      { openappid, name: 'sent', category: 'UTILITY', language: 'en', ...texts },
      'APPROVED',
    )
  }
  await mia.call('hostWhatsApp', 'post synctemps', { platform })
  // The first synchronisation is still open, so a second one for the same provider is refused.
  // Once the jobs have settled it is accepted, and it must not bring the template in twice.
  await expect(mia.call('hostWhatsApp', 'post synctemps', { platform })).rejects.toThrow('limit_error')
  await office.jobs.settle()
  await mia.call('hostWhatsApp', 'post synctemps', { platform })
  await office.jobs.settle()
  const query = { platform, page: 1, size: 10, init: 1, name: 'sen' } as never
  // The components "[" are not valid JSON. The search by name has to pass over this row instead of
  // failing on it.
  office.store
    .statement(
      `INSERT INTO whatsapp_templates (openappid, name, category, language, components, example, code, status,
      reason, other, createtime) VALUES ('cams-1', 'broken', 'UTILITY', 'en', '[', '{', 'b', 'APPROVED', '', '{}', 0)`,
    )
    .run()
  const { list, wabas } = await mia.call('hostWhatsApp', 'post gettemps', query)
  expect(list).toMatchObject([{ name: 'sent', openappid: 'cams-1', status: 'APPROVED' }])
  // ChatApp numbers are named after their last four digits, here 0147.
  expect(wabas).toEqual([{ openappid: 'cams-1', appname: 'WhatsApp 0147' }])
})
