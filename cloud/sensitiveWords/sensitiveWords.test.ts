/*
 * Tries the rules from the agent's request down to the text that comes out. The first test adds
 * rules as a page would, then lets visitors and an agent write, with the settings off and on. The
 * second adds a phone rule and calls maskWords directly on single texts.
 */
import { expect, it } from 'vitest'
import { accessway, msgType } from '@/contract/enums'
import { saveSetting } from '../settings/records'
import { startDesk } from '../testing/startDesk'
import { addVisitor, openWindows, outgoing, write } from '../testing/visitors'
import { maskWords } from './filter'

/**
 * Has the form that a page sends, with word and accessway as JSON text. The schema of add drops
 * the id, as zod's objects leave out keys they don't name.
 */
const rule = (kind: '0' | '1', words: string[], ruletype = 0, channel = accessway.web) => ({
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
  // The dot fails ownWord, so the request ends before anything is stored.
  await expect(post('add', rule('0', ['a.b']))).rejects.toMatchObject({ code: 1001 })

  addVisitor(desk, 'omar')
  addVisitor(desk, 'line', { accessway: accessway.line })
  const text = 'damn 笨蛋! call 13800138000'
  const said = (visitorid: string) =>
    (JSON.parse(write(desk, visitorid, text).content) as { content: string }).content
  // The rules exist by now, but without the setting maskWords returns the text as it came.
  expect(said('omar')).toBe(text)
  saveSetting(desk.office.store, 'sensvenable', 1)
  saveSetting(desk.office.store, 'sensoenable', 1)
  // "Damn" finds "damn" since case is folded. Each sign gets its own star: 4 and 2 for the words,
  // 11 for the number.
  expect(said('omar')).toBe('**** **! call ***********')
  // The rules name the web channel only, so they don't hold for a visitor from another one.
  expect(said('line')).toBe(text)
  // Only kind 0 is listed and deleted; the rule for "refund" has kind 1 and must stay for the
  // agent's message below.
  const { sensitives } = await mia.call('hostChat', 'post_withauth Sensitive:getlist', { kind: 0 } as never)
  await post(
    'delete',
    sensitives.map(({ id }) => id),
  )
  expect(said('omar')).toBe(text)

  // Listening has to begin before the agent writes, or an empty list would prove nothing.
  const reached: string[] = []
  desk.office.events.on('message', ({ message }) => {
    if (message.msgtype === msgType.operatormsg) reached.push(message.content)
  })
  await mia.call('hostChat', 'sendText', outgoing('omar', 'No REFUND'))
  expect(reached).toEqual([])
  const { Messages } = await mia.call('hostChat', 'loadConversation', 'omar')
  // The agent still finds an entry in the conversation, though no message event came and ocount
  // stays 0.
  expect(Messages.at(-1)?.content).toContain('entsenshit')
  expect(desk.office.chat.live.get('omar')).toMatchObject({ ocount: 0 })
})

it('masks mobile numbers however they are written, and leaves others', async () => {
  const desk = await startDesk()
  const add = { api: 'add', data: rule('0', ['phone'], 1), route: 'Sensitive' }
  await desk.as('mia').call('hostChat', 'post_withauth', add)
  const { store } = desk.office
  saveSetting(store, 'sensvenable', 1)
  const read = (text: string) => maskWords(store, 'visitor', accessway.web, text)
  for (const number of ['138 0013 8000', '+86-138-0013-8000', '１３８００１３８０００', '+852 9123 4567'])
    expect(read(`打 ${number}，谢谢`)).toBe(`打 ${'*'.repeat(number.length)}，谢谢`)
  // The last text holds 13800138000 between two more digits, and the phone pattern allows no digit
  // on either side.
  for (const text of ['+86 10 6234 5678', '400-820-8820', 'QQ 12345678', '订单 2138001380001'])
    expect(read(text)).toBe(text)
})
