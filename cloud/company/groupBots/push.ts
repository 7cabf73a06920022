/*
 * Sends a text into a group chat through the webhook of a stored robot. `pushToGroup` opens the
 * robot's secrets, lets the form for its kind build and sign the message, and posts it to the
 * provider's configured address.
 */
import { createHmac } from 'node:crypto'
import { webhookStart, type BotKind } from '@/contract/groupBot'
import { ServiceError } from '@/contract/serviceError'
import type { Office } from '../../office'
import { postJson } from '@/cloud/ground/postJson'
import { readSetting } from '@/cloud/ground/settings/records'

interface Push {
  token: string
  secret: string
  text: string
  /** Milliseconds. */
  now: number
}

const sign = (key: string, text: string) => createHmac('sha256', key).update(text).digest('base64')

/** What each provider wants: more in the address, and the message. */
const forms: Record<BotKind, (push: Push) => { query?: string; body: object }> = {
  // The signature covers the same milliseconds that the address carries. Base64 may contain +, /
  // and =, so it is encoded for the query, which starts with & because the token is already a
  // parameter.
  1: ({ secret, text, now }) => ({
    query: `&timestamp=${now}&sign=${encodeURIComponent(sign(secret, `${now}\n${secret}`))}`,
    body: { msgtype: 'text', text: { content: text } },
  }),
  // This kind is not signed; the token alone identifies the robot.
  2: ({ text }) => ({ body: { msgtype: 'text', text: { content: text } } }),
  // Here time and signature travel in the body, in whole seconds: 1500 ms becomes '1'. Timestamp
  // and secret form the key, and the signed text is empty.
  3({ secret, text, now }) {
    const timestamp = String(Math.floor(now / 1000))
    const signed = { timestamp, sign: sign(`${timestamp}\n${secret}`, '') }
    return { body: { ...signed, msg_type: 'text', content: { text } } }
  },
}

export const hasBot = ({ store }: Office, id: number): boolean =>
  !!store.statement('SELECT 1 FROM group_bots WHERE id = ?').get(id)

/** Writes into the group chat of a robot; fails unless the provider has taken it. */
export async function pushToGroup(office: Office, id: number, text: string): Promise<void> {
  const { store, secrets, clock } = office
  const bot = store.first(store.query.selectFrom('group_bots').selectAll().where('id', '=', id))
  if (!bot) throw new ServiceError('data_error')
  const { token = '', secret = '' } = secrets.open(bot.secrets)
  const { query = '', body } = forms[bot.channeltype]({ token, secret, text, now: clock.now().getTime() })
  const start = webhookStart(bot.channeltype, readSetting(store, 'webhookaddresses'))
  const answer = await postJson(start + token + query, JSON.stringify(body))
  // Refusals come with a good status too.
  const { errcode, code } = JSON.parse(answer) as { errcode?: number; code?: number }
  // Providers name their result `errcode` or `code`, and 0 means taken. An answer with neither
  // counts as a refusal.
  if ((errcode ?? code) !== 0) throw new Error(`The robot's provider refused: ${errcode ?? code}`)
}
