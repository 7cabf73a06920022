/*
 * Runs a desk with agents and visitors and checks which words, numbers and addresses are starred,
 * held back or left alone. Rules go in through the same requests that agents use, so that kept
 * filters are dropped on the way. Some tests then ask maskWords directly, while others follow a
 * text through messages, forms, ratings, the AI employee or the list of customers to see that the
 * masking is applied there.
 */
import { expect, it } from 'vitest'
import { accessway, contentType, msgType } from '@/contract/enums'
import { findMessage } from '../chat/messages/messages'
import { visitorRates, visitorWrites } from '../chat/visitorActions'
import { customerRecord } from '@/cloud/crm/customers/records'
import { saveSetting } from '@/cloud/ground/settings/records'
import { listen, openChat } from '@/cloud/testing/openChat'
import { startDesk } from '@/cloud/testing/startDesk'
import { startShop } from '@/cloud/testing/startShop'
import { addVisitor, openWindows, outgoing, write } from '@/cloud/testing/visitors'
import { maskWords } from './filter'

/**
 * Both lists are JSON text here, as the request takes them. Without further arguments it is a rule
 * of own words for the web channel.
 */
const rule = (kind: '0' | '1', words: string[], ruletype = 0, channel: number = accessway.web) => ({
  id: '',
  kind,
  ruletype,
  word: JSON.stringify(words),
  accessway: JSON.stringify([String(channel)]),
})

it('masks what visitors write and holds back what agents write, on the channels of the rule', async () => {
  const desk = await startDesk()
  await openWindows(desk)
  const mia = desk.as('mia')
  const post = (api: string, data: unknown) =>
    mia.call('hostChat', 'post_withauth', { api, data, route: 'Sensitive' })
  for (const added of [rule('0', ['Damn', '笨蛋']), rule('0', ['phone'], 1), rule('1', ['refund'])]) {
    await post('add', added)
  }
  // A word with a dot in it is refused when the rule is added.
  await expect(post('add', rule('0', ['a.b']))).rejects.toMatchObject({ code: 1001 })

  addVisitor(desk, 'omar')
  addVisitor(desk, 'line', { accessway: accessway.line })
  const text = 'damn 笨蛋! call 13800138000'
  const said = (visitorid: string) =>
    (JSON.parse(write(desk, visitorid, text).content) as { content: string }).content
  // The rules are there already, but they do nothing until the setting of their side is on.
  expect(said('omar')).toBe(text)
  saveSetting(desk.office.store, 'sensvenable', 1)
  saveSetting(desk.office.store, 'sensoenable', 1)
  // As many stars as signs: four for "damn", though the rule says "Damn", two for the Chinese word
  // and eleven for the number. The exclamation mark stays.
  expect(said('omar')).toBe('**** **! call ***********')
  // The rules name the web channel alone, so the same text passes on this one.
  expect(said('line')).toBe(text)
  const { sensitives } = await mia.call('hostChat', 'post_withauth Sensitive:getlist', { kind: 0 } as never)
  await post(
    'delete',
    sensitives.map(({ id }) => id),
  )
  // The setting is still on, so the text passes only if deleting has dropped the kept filter as
  // well.
  expect(said('omar')).toBe(text)

  const reached: string[] = []
  desk.office.events.on('message', ({ message }) => {
    if (message.msgtype === msgType.operatormsg) reached.push(message.content)
  })
  // Each of these reads "refund" once markup, unseen signs and hidden words are gone. In the last
  // one "uf" is drawn from right to left, which gives "re", "fu", "nd".
  const cut = [
    're<b>fund</b>',
    're<!-- > -->fund',
    're<b title=">">fund</b>',
    'ref&shy;und',
    'ref\u200bund',
    'ref&#173;und',
    'ref<span style="font-size:0">a<i>b</i>c</span>und',
    'ref<span style="color: transparent">x</span>und',
    'ｒｅｆｕｎｄ',
    're\u202euf\u202cnd',
  ]
  for (const text of ['No REFUND', ...cut]) await mia.call('hostChat', 'sendText', outgoing('omar', text))
  const send = (form: 'file' | 'txtlist', content: object) =>
    mia.call('hostChat', 'sendMsg', {
      ...outgoing('omar', ''),
      contenttype: contentType[form],
      content: JSON.stringify(content),
    })
  // The name of a file is read as well. This request still succeeds, while the list of texts after
  // it is refused with an error.
  await send('file', { url: 'u', name: 'refund.pdf', length: 1 })
  await expect(send('txtlist', { list: [{ text: 'refund' }] })).rejects.toMatchObject({ code: 1018 })
  expect(reached).toEqual([])
  const { Messages } = await mia.call('hostChat', 'loadConversation', 'omar')
  // What was held back stays in the conversation with a mark, but doesn't count among the agent's
  // messages.
  expect(Messages.at(-1)?.content).toContain('entsenshit')
  expect(desk.office.chat.live.get('omar')).toMatchObject({ ocount: 0 })

  // The inner size of 14px makes the words visible again inside an element of size 0. A reader
  // sees "refer to fund", so the text must go out; dropping all that the outer element holds would
  // leave "refund".
  const seen = 'ref<span style="font-size:0"><b style="font-size:14px">er to f</b></span>und'
  await mia.call('hostChat', 'sendText', outgoing('omar', seen))
  expect(reached).toHaveLength(1)
})

/**
 * Adds the rules by request, then switches on the visitors' side, not the agents'. What it returns
 * masks a text as a visitor on the web channel would have it masked.
 */
async function forbid(desk: Awaited<ReturnType<typeof startDesk>>, ...rules: ReturnType<typeof rule>[]) {
  for (const data of rules)
    await desk.as('mia').call('hostChat', 'post_withauth', { api: 'add', data, route: 'Sensitive' })
  const { store } = desk.office
  saveSetting(store, 'sensvenable', 1)
  return (text: string) => maskWords(store, 'visitor', accessway.web, text)
}

it('masks mobile numbers however they are written, and leaves others', async () => {
  const read = await forbid(await startDesk(), rule('0', ['phone'], 1))
  // The stars cover blanks, hyphens, brackets and the plus sign too, so their number is the length
  // of the whole number as written.
  for (const number of [
    '138 0013 8000',
    '+86-138-0013-8000',
    '１３８００１３８０００',
    '+852 9123 4567',
    '+254 712 123456',
    // The library takes it for a pager.
    '+44 7640 123456',
    '+1 (0) 503 555 019 9',
  ])
    expect(read(`打 ${number}，谢谢`)).toBe(`打 ${'*'.repeat(number.length)}，谢谢`)
  // A fixed line, a service number, a number too short for a mobile, and thirteen digits that
  // merely contain eleven fitting ones.
  for (const text of ['+86 10 6234 5678', '400-820-8820', 'QQ 12345678', '订单 2138001380001'])
    expect(read(text)).toBe(text)
})

it('masks mobile numbers as people write them at home, while they are typed too, and leaves fixed lines', async () => {
  const desk = await startDesk()
  await forbid(desk, rule('0', ['phone'], 1))
  const { store } = desk.office
  const read = (text: string, isTyping = false) => maskWords(store, 'visitor', accessway.web, text, isTyping)
  // Without a country code the number means nothing until the company's country says where home
  // is. The kept filter holds only words and kinds, so changing the country needs no new rule.
  expect(read('0912 345 678')).toBe('0912 345 678')
  store.run(store.query.updateTable('company').set({ country: '越南' }))
  expect(read('Gọi 0912 345 678 nhé')).toBe(`Gọi ${'*'.repeat(12)} nhé`)
  // "0912 345" takes eight stars before its last digits are there. The blank behind it stays.
  expect(read('Gọi 0912 345 ', true)).toBe(`Gọi ${'*'.repeat(8)} `)
  // A Vietnamese fixed line, a date before a count, and a price.
  for (const text of ['024 3825 7863', '05.08.2027 10 hộp', '912.345.678 đ']) expect(read(text)).toBe(text)
})

it('shows nobody a number or an address while it is typed, sign by sign', async () => {
  const desk = await startDesk()
  await forbid(desk, rule('0', ['phone', 'email'], 1))
  const typed = (text: string) => maskWords(desk.office.store, 'visitor', accessway.web, text, true)
  for (const begun of [
    '1391234',
    '139 1234 567',
    '503-555-0',
    '１３９１２３４５',
    'li.wei@',
    'li.wei@example',
  ])
    expect(typed(`找我 ${begun}`)).toBe(`找我 ${'*'.repeat(begun.length)}`)
  // Fourteen signs from the plus to the last digit: the country code is starred along with the
  // number that is begun.
  expect(typed('打 +86 139-1234-5')).toBe(`打 ${'*'.repeat(14)}`)
  // An amount, twelve digits, a number with text behind it, which is no longer being typed, and a
  // name without an "@".
  for (const text of ['预算 15000', '订单 139123456789', '1391234 是订单号', 'li.wei'])
    expect(typed(text)).toBe(text)
})

it('finds words across blanks, but none that is made of parts of others', async () => {
  const read = await forbid(await startDesk(), rule('0', ['creditcard', 'shit', '笨蛋']))
  // "Credit  card" with two blanks is twelve signs, and the blanks are starred with the letters.
  expect(read('my Credit  card, shit')).toBe(`my ${'*'.repeat(12)}, ****`)
  // The change from Chinese signs to letters counts as the edge of a word, so no blank is needed
  // around "credit card".
  expect(read('用credit card付款，笨蛋')).toBe(`用${'*'.repeat(11)}付款，**`)
  // With a blank inside, a find must begin and end at the edge of a word. "s hit" begins within
  // "this", "credit card" ends before an "s", and the Chinese word is cut out of two longer runs.
  for (const text of ['did this hit you?', 'credit cards', '真笨 蛋糕']) expect(read(text)).toBe(text)
})

it('hides from agents what a visitor wrote, not from the AI employee who asked for it', async () => {
  const { desk, store, robotid, said } = await startShop()
  await forbid(desk, rule('0', ['phone', 'email'], 1))
  const cluepush = { enabled: 1, fields: [{ name: 'phone', label: 'Phone' }] } as const
  saveSetting(
    store,
    'skills_config',
    { transfer: {}, cluepush: { ...cluepush, fields: [...cluepush.fields] }, autoask: {} },
    robotid,
  )
  addVisitor(desk, 'ann')
  write(desk, 'ann', 'How do I return an item? I am on 138 0013 8000 or ann@example.com')
  // The AI employee answers in its own time, so the test waits for the answer before it looks at
  // what was noted.
  await expect.poll(() => said('ann')).toHaveLength(1)
  const customer = await desk.as('mia').call('hostChat', 'getCRMInfo', 'ann')
  // The skill asks for the phone alone: the number arrives whole and without blanks, while the
  // address isn't noted.
  expect(customer).toMatchObject({ phone: '13800138000', email: '' })
  expect(JSON.stringify(await desk.as('mia').call('hostChat', 'loadConversation', 'ann'))).not.toMatch(
    /0013|ann@example/,
  )
})

it('masks the names of files and what a link says, whose addresses stay', async () => {
  const desk = await startDesk()
  await openWindows(desk)
  await forbid(desk, rule('0', ['damn']))
  addVisitor(desk, 'omar')
  const read = (form: 'file' | 'imgtxtlink', content: object) => {
    const sent = { contenttype: contentType[form], content: JSON.stringify(content), clientmsgid: form }
    return JSON.parse(visitorWrites(desk.office, 'omar', sent).content) as object
  }
  // Both addresses contain the forbidden word. Stars in them would break the file and the link.
  const [url, linkurl] = ['https://files.test/damn.pdf', 'https://shop.test/damn']
  expect(read('file', { url, name: 'Damn.pdf', length: 1 })).toMatchObject({ url, name: '****.pdf' })
  const link = { title: 'Damn', description: 'a damn sofa', imgurl: '', linkurl }
  expect(read('imgtxtlink', link)).toMatchObject({ title: '****', description: 'a **** sofa', linkurl })
})

it('masks remarks and free texts of forms, and leaves fields whole that ask for a number', async () => {
  const desk = await startDesk()
  const { office } = desk
  await openWindows(desk)
  await forbid(desk, rule('0', ['phone'], 1))
  const usual = { kind: 0 as const, must: 0 as const, items: [] }
  const field = (name: string, title: string) => ({ ...usual, name, title })
  // The first field is left whole for its key, the second for its title, which holds a word for
  // telephone. The third asks for something else, so a number in it is masked.
  const fields = [field('phone', '联系方式'), field('field1', '备用电话'), field('address', '需求')]
  saveSetting(office.store, 'ccollectform', { onlynew: 0, tip: { default: '留下信息' }, fields, enable: 1 })
  const { chat } = await openChat(await listen(desk))
  const told = { phone: '13800138000', field1: '13900139000', address: '打13800138000' }
  chat.send({ kind: 'send', clientmsgid: 'vform10000', body: { form: 'form', told } })
  await chat.next('state')
  const { visitorid } = office.chat.live.all()[0]!
  const form = findMessage(office, visitorid, 'vform10000')!
  const rows = JSON.parse((JSON.parse(form.content) as { content: string }).content) as { value: string }[]
  expect(rows.map(({ value }) => value)).toEqual(['13800138000', '13900139000', `打${'*'.repeat(11)}`])
  // The customer's record gets the masked text too, not just the message.
  expect(customerRecord(office, visitorid)).toMatchObject({ address: `打${'*'.repeat(11)}` })

  write(desk, visitorid, 'hello')
  const rating = { score: 0 as const, tags: [], remark: 'call 13800138000' }
  expect(visitorRates(office, visitorid, rating, 'rating-1').content).toContain('call ***********')
})

it('hides the number from which somebody writes on WhatsApp, where numbers are hidden', async () => {
  const desk = await startDesk()
  addVisitor(desk, 'omar', { accessway: accessway.whatsapp, openid: '447700900123' })
  write(desk, 'omar', 'Hi')
  // The conversation as an agent gets to see it.
  const { live, sync } = desk.office.chat
  const shown = () => sync.forAgent(live.get('omar')!, 1).ownnumber
  const mia = desk.as('mia')
  await mia.call('hostChat', 'saveCustomerInfo', {
    visitorid: 'omar',
    sessionid: '',
    fields: { remark: 'x' },
  })
  const listed = async (search: object[]) => {
    const query = { page: 1, size: 20, scope: '', search }
    const { customers } = await mia.call('hostCustormer', 'crmGetCustomers', query as never)
    return customers.map(({ ownnumber }) => ownnumber)
  }
  const byNumber = [{ name: 'phone', type: 3, value: '900123' }]
  expect([shown(), await listed([]), await listed(byNumber)]).toEqual([
    '+447700900123',
    ['+447700900123'],
    ['+447700900123'],
  ])
  await forbid(desk, rule('0', ['phone'], 1, accessway.whatsapp))
  // The customer is still listed, but without the number. A search by its digits must find nobody,
  // or a hit would give the number away.
  expect([shown(), await listed([]), await listed(byNumber)]).toEqual([undefined, [undefined], []])
})
