import { createHash } from 'node:crypto'
import type { IncomingHttpHeaders } from 'node:http'
import type { FastifyInstance } from 'fastify'
import { contentType } from '@/contract/enums'
import type { MessageContents } from '@/contract/message'
import { ServiceError } from '@/contract/serviceError'
import { visitorWrites } from '@/cloud/conversations/chat/visitorActions'
import { changeVisitor } from '@/cloud/conversations/chat/visitors/visitors'
import type { Clock } from '@/cloud/ground/clock'
import { Share } from '@/cloud/ground/gate/allowance'
import type { Office } from '../../office'
import { actAsCustomer } from './acts'
import { addVisitor } from '@/cloud/conversations/chat/visitors/identity'
import { accountOf, type StoredAccount } from '@/cloud/channels/accounts/accounts'

// What the doors have in common to which platforms bring what customers write.

/** Bodies come as text there: signatures cover every byte of them. */
export function pushRoutes(http: FastifyInstance, add: (scope: FastifyInstance) => void): void {
  void http.register(async (scope) => {
    scope.removeAllContentTypeParsers()
    scope.addContentTypeParser('*', { parseAs: 'string' }, (_request, body, done) => done(null, body))
    add(scope)
  })
}

interface Door {
  kind: number
  /** Under which name the account keeps what it shares with the platform. */
  secret: string
  isSigned(secret: string, headers: IncomingHttpHeaders, body: string): boolean
  take(office: Office, account: StoredAccount, body: string): void
}

/** The `routes` of a channel: each account has an address of its own, behind which only the platform is heard. */
export const pushDoor =
  (path: string, { kind, secret, isSigned, take }: Door) =>
  (http: FastifyInstance, office: Office): void =>
    pushRoutes(http, (scope) => {
      type Push = { Params: { appid: string }; Body?: string }
      scope.post<Push>(`${path}/:appid`, async ({ params: { appid }, headers, body = '' }, reply) => {
        const account = accountOf(office.store, kind, appid)
        const shared = account && office.secrets.open(account.secrets)[secret]
        if (!shared || !isSigned(shared, headers, body)) return reply.code(403).send()
        take(office, account, body)
        return {}
      })
    })

/**
 * A person has another id for each account, so nothing else tells them apart; the company's own pages know them by it too.
 * The name is that of their first visit.
 */
export function customerOf(
  office: Office,
  { kind, appid, appname }: Pick<StoredAccount, 'kind' | 'appid' | 'appname'>,
  openid: string,
  known: { nickname?: string; lng?: string } = {},
): string {
  const visitorid = createHash('sha256').update(`${kind} ${appid} ${openid}`).digest('hex').slice(0, 32)
  const kept = office.store
    .statement('SELECT openid FROM visitors WHERE visitorid = ?')
    .pluck()
    .get(visitorid)
  if (kept === undefined) addVisitor(office, { visitorid, accessway: kind, appid, appname, openid, ...known })
  // Older records lack the id.
  else if (kept === '') changeVisitor(office, visitorid, { openid })
  return visitorid
}

type Said = Pick<Parameters<typeof visitorWrites>[2], 'contenttype' | 'content'>

export const said = <Form extends keyof MessageContents>(
  form: Form,
  content: MessageContents[Form],
): Said => ({
  contenttype: contentType[form],
  content: JSON.stringify(content),
})

const shares = new WeakMap<Clock, Share>()

/** Platforms bring all that their customers write. One who sends far more than a person can is heard up to here. */
function isWithinShare({ clock }: Office, visitorid: string): boolean {
  const share = shares.get(clock) ?? new Share(clock, [[100, 2]])
  shares.set(clock, share)
  return share.take([visitorid])
}

/** Platforms send again until they have an answer; `clientmsgid` tells a copy. */
const taking =
  <Given>(take: (office: Office, visitorid: string, given: Given, clientmsgid: string) => unknown) =>
  (office: Office, visitorid: string, given: Given, clientmsgid: string): void => {
    if (!isWithinShare(office, visitorid)) return
    try {
      take(office, visitorid, given, clientmsgid.slice(0, 64))
    } catch (error) {
      if (!(error instanceof ServiceError)) throw error
      // Somebody who is blocked is told nothing, and the platform not to try again.
    }
  }

export const customerWrites = taking((office, visitorid, message: Said, clientmsgid) =>
  visitorWrites(office, visitorid, { ...message, clientmsgid }),
)

/** What a customer does on the platform beside writing. */
export const customerActs = taking(actAsCustomer)
