import { createHash, timingSafeEqual } from 'node:crypto'
import type { IncomingHttpHeaders } from 'node:http'
import { z } from 'zod'
import { jsonText } from '@/contract/schemas'
import { languageCode, languageOf } from '@/contract/visitorLanguages'
import type { StoredAccount } from '@/cloud/channels/accounts/accounts'
import { customerOf, customerWrites, said } from '../incoming/pushed'
import type { Office } from '../../office'

const word = z.string().max(20_000).default('')

const update = jsonText(
  z.object({
    message: z.object({
      message_id: z.int(),
      from: z.object({ id: z.int(), first_name: word, last_name: word, language_code: word }),
      chat: z.object({ type: word }),
      text: word,
      caption: word,
      venue: z.object({ title: word, address: word }).optional(),
      location: z.object({ latitude: z.number(), longitude: z.number() }).optional(),
    }),
  }),
)

const hashOf = (text: string) => createHash('sha256').update(text).digest()

/** Telegram comes with the word that the bot's owner gave it: what stands behind the colon of the bot's token. */
export const isSigned = (token: string, headers: IncomingHttpHeaders): boolean =>
  timingSafeEqual(
    hashOf(token.split(':').at(-1) || token),
    hashOf(String(headers['x-telegram-bot-api-secret-token'])),
  )

/** Takes what somebody wrote to a bot. What nobody here has to know of changes nothing. */
export function takePushed(office: Office, account: StoredAccount, body: string): void {
  const { message } = update.safeParse(body).data ?? {}
  // In groups people write to each other.
  if (message?.chat.type !== 'private') return
  const { message_id, from, text, caption, venue, location } = message
  const nickname = `${from.first_name} ${from.last_name}`.trim().slice(0, 50) || undefined
  const language = languageOf(from.language_code)
  // Pictures, sounds and films stay with Telegram.
  const place = location ? `${location.latitude}, ${location.longitude}` : '[…]'
  const content = text || caption || (venue ? `${venue.title}\n${venue.address}` : place)
  office.store.write(() => {
    const visitorid = customerOf(office, account, String(from.id), {
      ...(nickname && { nickname }),
      lng: language ? languageCode(language) : '',
    })
    customerWrites(office, visitorid, said('txt', { content }), `telegram-${message_id}`)
  })
}
