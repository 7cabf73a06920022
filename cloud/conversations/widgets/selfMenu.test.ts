/*
 * Tests the menu of a widget from saving to pressing, with an agent's desk and a visitor's chat
 * connected to it. startMenu builds both and hands out helpers. The tests save a menu, wait for
 * the look that reaches the visitor, and then press buttons or compare what is shown.
 */
import { expect, it } from 'vitest'
import { visitorStatus } from '@/contract/enums'
import type { LiveSession } from '../chat/liveSessions'
import { listen, openChat, written } from '@/cloud/testing/openChat'
import { startDesk } from '@/cloud/testing/startDesk'

const item = (name: string, kind: number, data: object) => ({ kind, icon: 'truck', name, data, style: 0 })
const link = {
  title: 'New',
  imgurl: 'https://a.test/1.png',
  linkurl: 'https://a.test',
  description: 'All new',
}

/** A visitor who reads English, and a widget whose menu is saved with `save`. */
async function startMenu() {
  const desk = await startDesk()
  const { call } = desk.as('mia')
  const { appid } = (await call('hostWebApp', 'post list', { apptype: 0 })).list[0]!
  // The menu is JSON within JSON: smitems is a text of its own inside the settings text.
  const save = (menus: object, smvisible = 1) =>
    call('hostWebApp', 'post savesettings', {
      appid,
      apptype: 0,
      settings: JSON.stringify({ smvisible, smitems: JSON.stringify(menus) }),
    })
  const address = await listen(desk)
  const { chat, welcome } = await openChat(address, undefined, appid)
  const press = (place: number, name: string) => chat.send({ kind: 'press', appid, place, name })
  // Skips the visitor's own messages, which arrive on the same connection.
  const answer = async () => (await chat.next('message', ({ message }) => message.side === 'company')).message
  return { desk, save, chat, welcome, press, answer }
}

it('answers the buttons of a menu, and begins no conversation by it', async () => {
  const { desk, save, chat, press, answer } = await startMenu()
  await save({
    default: [
      item('Price', 1, { type: 1, content: 'See <b>our</b> list' }),
      item('New', 1, { type: 4, content: JSON.stringify(link) }),
      item('Broken', 1, { type: 2, content: '{' }),
    ],
  })
  // Pressing before the new look has arrived could meet the old menu.
  await chat.next('look', ({ look }) => look.menu.length === 3)
  // Neither a wrong name nor a place beyond the menu may be answered. No wait is needed to prove
  // it: an answer to either would arrive ahead of the one expected for Price.
  press(0, 'Former name')
  press(7, 'Price')
  press(0, 'Price')
  expect(await answer()).toMatchObject({ form: 'txt', content: { content: 'See &lt;b>our&lt;/b> list' } })
  press(1, 'New')
  expect(await answer()).toMatchObject({ form: 'imgtxtlink', content: link })
  // Still merely visiting, with no request time, after two answers.
  expect(desk.office.chat.live.all()).toMatchObject([{ status: visitorStatus.visit, requesttime: 0 }])

  // After a conversation the answer stands below it, and the visitor can still rate.
  chat.send(written('hello'))
  await chat.next('state', ({ state }) => state.status === visitorStatus.chat)
  chat.send({ kind: 'end' })
  await chat.next('state', ({ state }) => state.status === visitorStatus.visit)
  // Kept for the end, where the same sessionid shows that neither the press nor the rating opened
  // another session.
  const [{ sessionid }] = desk.office.chat.live.all() as [LiveSession]
  press(0, 'Price')
  await answer()
  chat.send({ kind: 'rate', clientmsgid: 'rating01', rating: { score: 1, tags: [], remark: '' } })
  await chat.next('message', ({ message }) => message.side === 'visitor' && message.form === 'score')
  expect(desk.office.chat.live.all()).toMatchObject([{ sessionid }])
})

it('shows visitors the menu of their language, else the default one, and only where it leads somewhere safe', async () => {
  const { save, chat, welcome } = await startMenu()
  expect(welcome.look?.menu).toEqual([])
  const menus = {
    default: [
      item('新品', 2, { content: 'https://a.test/new' }),
      item('Odd', 2, { content: 'javascript:alert(1)' }),
      item('Call', 3, { content: '+86 571 1234' }),
      item('Of another time', 9, {}),
      null,
    ],
  }
  // The trim removes the space left behind a name that has no target.
  const shown = async () =>
    (await chat.next('look')).look.menu.map(({ name, target }) => `${name} ${target}`.trim())
  await save(menus)
  // Five items become three: kind 9 and null are dropped, while Odd keeps its name but loses its
  // target, as a javascript address is no web address.
  expect(await shown()).toEqual(['新品 https://a.test/new', 'Odd', 'Call +86 571 1234'])
  await save({ ...menus, en: [item('Latest', 2, { content: 'http://a.test' })] })
  // The English menu replaces the default one as a whole; the two aren't merged.
  expect(await shown()).toEqual(['Latest http://a.test'])
  // An empty list is still a menu of that language, so the default doesn't step in.
  await save({ ...menus, en: [] })
  expect(await shown()).toEqual([])
  // With smvisible 0 the stored items stay, but visitors get none.
  await save(menus, 0)
  expect(await shown()).toEqual([])
})
