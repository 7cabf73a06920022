/*
 * Checks the signature of what LINE pushes and turns its events into what customers write or do.
 * `isSigned` comes first and gets the body as the text that arrived; only then does `takePushed`
 * parse it. Each event from a single person is tied to a visitor, who is created if need be, and
 * passed on to `customerWrites` or `customerActs`.
 */
import { createHmac, timingSafeEqual } from 'node:crypto'
import type { IncomingHttpHeaders } from 'node:http'
import { z } from 'zod'
import { jsonText } from '@/contract/schemas'
import type { StoredAccount } from '@/cloud/channels/accounts/accounts'
import { customerActs, customerOf, customerWrites, said } from '../incoming/pushed'
import type { Office } from '../../office'

/**
 * A missing word reads as empty, so the code below can test for truth alone.
 */
const word = z.string().max(20_000).default('')

const message = z.object({
  type: word,
  text: word,
  title: word,
  address: word,
  latitude: z.number().optional(),
  longitude: z.number().optional(),
})
const event = z.object({
  type: word,
  webhookEventId: word,
  source: z.object({ type: word, userId: word }).optional(),
  message: message.optional(),
  postback: z.object({ data: word }).optional(),
})
const pushed = jsonText(z.object({ events: z.array(event).max(1_000).default([]) }))

/** LINE signs the whole body with the account's secret. */
export function isSigned(appsecret: string, headers: IncomingHttpHeaders, body: string): boolean {
  // Computed over the text as received. JSON that was parsed and written again could differ in a
  // blank and no longer match.
  const expected = createHmac('sha256', appsecret).update(body).digest()
  const given = Buffer.from(String(headers['x-line-signature']), 'base64')
  // `timingSafeEqual` throws on different lengths, so they are compared first. A missing header
  // becomes the text 'undefined', which decodes to far fewer than the 32 bytes of a SHA-256 digest
  // and is refused here.
  return given.length === expected.length && timingSafeEqual(given, expected)
}

/** Takes what customers said or did. What nobody here has to know of changes nothing. */
export function takePushed(office: Office, account: StoredAccount, body: string): void {
  // A body that doesn't fit the schema counts as one without events, so the push is still answered
  // as taken.
  for (const one of pushed.safeParse(body).data?.events ?? []) take(office, account, one)
}

function take(office: Office, account: StoredAccount, pushedEvent: z.output<typeof event>): void {
  const { type, webhookEventId, source, postback } = pushedEvent
  // In groups people write to each other.
  if (source?.type !== 'user' || !source.userId) return
  // Stays the same when LINE sends an event again, which is how a copy is told: 'e1' always gives
  // 'line-e1'.
  const clientmsgid = `line-${webhookEventId}`
  office.store.write(() => {
    // Comes before the acts, which read the channel from the visitor's record.
    const visitorid = customerOf(office, account, source.userId)
    if (type === 'follow' || type === 'unfollow')
      customerActs(office, visitorid, { name: 'follow', on: type === 'follow' }, clientmsgid)
    else if (type === 'postback' && postback)
      customerActs(office, visitorid, { name: 'menu', entry: postback.data.slice(0, 200) }, clientmsgid)
    else if (type === 'message' && pushedEvent.message)
      customerWrites(office, visitorid, written(pushedEvent.message), clientmsgid)
  })
}

/** Pictures, sounds and films stay with LINE. */
function written({ type, text, title, address, latitude, longitude }: z.output<typeof message>) {
  const place = latitude === undefined ? '' : `${latitude}, ${longitude}`
  // The first that isn't empty wins: the text, then title and address on lines of their own, then
  // the coordinates, such as '35.65, 139.7'. Anything else is shown by its type, so a sticker
  // becomes '[sticker]'.
  return said('txt', { content: text || [title, address].filter(Boolean).join('\n') || place || `[${type}]` })
}
