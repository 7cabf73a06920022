/*
 * Lets the owner of a platform account hand it to the company by means of a one-time code. A new
 * code goes out in a page link while the table keeps only its hash, and both consent routes find
 * the row by hashing the code they are given. The GET route describes what can be agreed to and
 * leaves the code usable; the POST route binds or renews the account and then deletes the code. An
 * unknown, a used and an expired code look the same to both.
 */
import { createHash, randomBytes } from 'node:crypto'
import type { FastifyInstance } from 'fastify'
import { agreedAccount, type AgreedAccount, type PlatformConsent } from '@/contract/platforms'
import { ServiceError } from '@/contract/serviceError'
import { accountState, isShortVideo } from '@/contract/shortVideos'
import { accountOf, bindAccount } from '../accounts/accounts'
import type { Office } from '../../office'
import { companyName } from '@/cloud/company/profile/shown'
import { ownedAccounts } from './accounts'
import { letServe } from './shortVideos'

/**
 * In milliseconds, as `getTime()` counts: 30 * 60,000 = 1,800,000.
 */
const VALID = 30 * 60_000

/**
 * Storing and looking up must hash alike, or no code would be found again. The table can't give a
 * code back.
 */
const hashOf = (code: string) => createHash('sha256').update(code).digest('hex')

/** A code with which the owner of an account can let the company serve it, once and for a short time. */
export function newConsent({ store, clock }: Office, agentid: number, kind: number): string {
  const code = randomBytes(24).toString('base64url')
  const now = clock.now().getTime()
  store.write(() => {
    // Codes that nobody used are cleared whenever a new one is made. Nothing depends on this being
    // prompt, since the lookup compares `endtime` itself.
    store.statement('DELETE FROM platform_consents WHERE endtime < ?').run(now)
    store.run(
      store.query
        .insertInto('platform_consents')
        .values({ hash: hashOf(code), kind, agentid, endtime: now + VALID }),
    )
  })
  // The code exists in the clear only here, so a caller that drops it has to make a new one.
  return code
}

/** The page on which the owner agrees. */
export const consentPage = ({ address }: Office, code: string): string =>
  `${address}platforms?consent=${encodeURIComponent(code)}`

const consentOf = ({ store, clock }: Office, code: string) =>
  store.first(
    store.query
      .selectFrom('platform_consents')
      .selectAll()
      .where('hash', '=', hashOf(code))
      .where('endtime', '>', clock.now().getTime()),
  )

function describe(office: Office, kind: number): PlatformConsent {
  const { store } = office
  const takesNames = isShortVideo(kind)
  return {
    channel: kind,
    company: companyName(office),
    accounts: ownedAccounts(store, kind).map(({ appid, appname, appsecret }) => {
      const known = accountOf(store, kind, appid)
      // Whose authorisation has expired can agree once more.
      const isBound = known !== undefined && !(takesNames && known.state === accountState.expired)
      // Those of short videos are never bound by hand.
      return { appid, appname, appsecret: takesNames ? undefined : appsecret, isBound }
    }),
    takesNames,
  }
}

/** The owner agrees: the account is the company's from now on, and the code is used up. */
function agree(office: Office, code: string, agreed: AgreedAccount): void {
  const { store } = office
  store.write(() => {
    const consent = consentOf(office, code)
    if (!consent) throw new ServiceError('param_error')
    const { kind, agentid } = consent
    // Accounts of short videos may be new to the platform or have their authorisation renewed;
    // others must already be among the owned ones.
    if (isShortVideo(kind)) letServe(office, agentid, kind, agreed)
    else bindChosen(office, agentid, kind, agreed)
    // Comes last: when the binding throws, this line isn't reached and the owner can try again
    // with the same code until it expires.
    store.statement('DELETE FROM platform_consents WHERE hash = ?').run(consent.hash)
  })
}

function bindChosen(office: Office, agentid: number, kind: number, { appid }: AgreedAccount): void {
  // Only the appid is taken from the request. Name, type and verification come from the store, and
  // an appid that is absent or belongs to another kind ends in `param_error`.
  const account = ownedAccounts(office.store, kind).find((one) => one.appid === appid)
  if (!account) throw new ServiceError('param_error')
  const { appname, apptype, verified } = account
  bindAccount(office, agentid, {
    kind,
    appid: account.appid,
    appname,
    apptype,
    openappid: account.appid,
    details: { verify_type_info: verified },
  })
}

export function consentRoutes(http: FastifyInstance, office: Office): void {
  type Code = { Params: { code: string } }
  // Enterprises come by the address of their own channel.
  http.get<{ Querystring: { code?: string } }>('/api/WxKeFu/oauth', async ({ query: { code } }, reply) =>
    reply.redirect(consentPage(office, String(code))),
  )
  http.get<Code>('/platforms/consents/:code', async ({ params: { code } }, reply) => {
    const consent = consentOf(office, code)
    // The answer can hold an appsecret, hence `no-store`. Without a consent, `consent && ...`
    // sends no body with the 404.
    return reply
      .header('Cache-Control', 'no-store')
      .code(consent ? 200 : 404)
      .send(consent && describe(office, consent.kind))
  })
  http.post<Code>('/platforms/consents/:code', async ({ params: { code }, body }, reply) => {
    try {
      // A body that doesn't fit the schema becomes `{}`, which names no account, so it ends in
      // `param_error` and a 409 like a wrong choice.
      agree(office, code, agreedAccount.safeParse(body).data ?? {})
      return reply.code(204).send()
    } catch (error) {
      if (!(error instanceof ServiceError)) throw error
      return reply.code(409).send()
    }
  })
}
