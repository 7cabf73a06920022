/*
 * Follows a bot from its binding to a chat with somebody who writes to it. Mia binds and renews it
 * through the host, then messages are pushed over HTTP with different secrets and kinds of chat.
 */
import { expect, it } from 'vitest'
import { accessway } from '@/contract/enums'
import { listen } from '@/cloud/testing/openChat'
import { startDesk } from '@/cloud/testing/startDesk'

const token = '110201543:AAHdqTcvCH1vGWJxfSeofSAs0K5PALDsaw'

it('binds a bot by its token once, and hears from Telegram alone what people write to it', async () => {
  const desk = await startDesk()
  const mia = desk.as('mia')
  // The blanks around the token do not count: the bare token is refused next as already bound.
  await mia.call('hostTelegram', 'post auth', { token: ` ${token} ` })
  await expect(mia.call('hostTelegram', 'post auth', { token })).rejects.toMatchObject({ code: 1029 })
  const find = () => mia.call('hostTelegram', 'post page', { content: '', page: 1, size: 10 })
  const { list } = await find()
  // The list must not give away the secret part of the token.
  expect(JSON.stringify(list)).not.toContain('AAHdq')
  // The renewed token of a bot that is bound; the old one opens nothing any more.
  const renewed = `${token}-2`
  await mia.call('hostTelegram', 'post auth', { token: renewed })
  expect((await find()).list).toEqual(list)
  await mia.call('hostTelegram', 'post auth', { token: 'another' })
  expect((await find()).count).toBe(2)

  const [bot] = list as [(typeof list)[0]]
  const base = await listen(desk)
  const push = async (chat: string, secret: string) => {
    const from = { id: 7, is_bot: false, first_name: 'Omar', language_code: 'de' }
    const location = { latitude: 52.5, longitude: 13.4 }
    const message = { message_id: 1, from, chat: { id: 7, type: chat }, date: 1, location }
    const headers = { 'content-type': 'application/json', 'x-telegram-bot-api-secret-token': secret }
    const body = JSON.stringify({ update_id: 1, message })
    return (await fetch(`${base}api/telegram/${bot.appid}`, { method: 'POST', headers, body })).status
  }
  // The part behind the colon is what Telegram sends along. The old one gets 403; a group message
  // with the new one gets 200 but starts no chat.
  const word = renewed.split(':')[1]!
  expect([await push('private', token.split(':')[1]!), await push('group', word)]).toEqual([403, 200])
  expect(desk.office.chat.live.all()).toEqual([])
  // The same message comes twice, yet one chat stands. Having no text, it shows its location as
  // "52.5, 13.4".
  expect([await push('private', word), await push('private', word)]).toEqual([200, 200])
  expect(desk.office.chat.live.all()).toMatchObject([
    { accessway: accessway.telegram, appid: bot.appid, nickname: 'Omar', lastmsg: '52.5, 13.4' },
  ])
})
