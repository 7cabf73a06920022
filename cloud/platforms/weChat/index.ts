import type { FastifyInstance } from 'fastify'
import { z } from 'zod'
import { accessway } from '@/contract/enums'
import type { Area } from '../../area'
import { accountOf, pendingAccountOf } from '@/cloud/channels/accounts/accounts'
import { pushRoutes } from '../incoming/pushed'
import { accountNumber } from '@/cloud/company/profile/accountNumber'
import type { Office } from '../../office'
import { isSigned, unseal } from '../weChatAccounts/envelope'
import { readFields } from './fields'
import { takePushed } from './pushed'

const { mp, wxopen, wxkefu, wxshop } = accessway
const LARGEST = 64 * 1024

/** The addresses that owners enter on the platform, with the channels whose accounts push there. */
const doors: Record<string, readonly number[]> = {
  '/api/WeiXin/index': [mp, wxopen],
  '/api/WxKeFu/wxkf': [wxkefu],
  '/api/WxShop/wxshop': [wxshop],
}

const word = z.string().max(10_000).default('')
const asked = z.object({
  accountid: word,
  appid: word,
  /** What enterprises have in place of an appid. */
  corpid: word,
  signature: word,
  msg_signature: word,
  timestamp: word,
  nonce: word,
  echostr: word,
})
type Asked = z.infer<typeof asked>

/** The account to which the platform speaks, with the keys that its owner entered there. */
function accountFor(
  { store, secrets }: Office,
  kinds: readonly number[],
  query: Asked,
  find: typeof pendingAccountOf = accountOf,
) {
  if (query.accountid !== String(accountNumber(store))) return undefined
  const appid = query.appid || query.corpid
  const account = kinds.map((kind) => find(store, kind, appid)).find((found) => found)
  const { token, aeskey = '' } = account ? secrets.open(account.secrets) : {}
  return account && token ? { ...account, token, aeskey } : undefined
}

type Account = NonNullable<ReturnType<typeof accountFor>>

/** What the platform says to an account, as long as it was the platform. */
function open({ token, aeskey, appid }: Account, query: Asked, { plain = '', sealed = '' }) {
  const { signature, msg_signature, timestamp, nonce } = query
  if (sealed)
    return isSigned(msg_signature, token, timestamp, nonce, sealed)
      ? unseal(aeskey, appid, sealed)
      : undefined
  return isSigned(signature, token, timestamp, nonce) ? plain : undefined
}

function routes(http: FastifyInstance, office: Office): void {
  pushRoutes(http, (scope) => {
    for (const [door, kinds] of Object.entries(doors)) {
      const options = { bodyLimit: LARGEST }
      // Before it pushes anything, the platform asks whether the address is the owner's, be it while that binds the account.
      scope.get(door, options, async ({ query }, reply) => {
        const given = asked.safeParse(query).data
        const account =
          given && (accountFor(office, kinds, given) ?? accountFor(office, kinds, given, pendingAccountOf))
        const { echostr = '' } = given ?? {}
        const answer =
          account && open(account, given, given.msg_signature ? { sealed: echostr } : { plain: echostr })
        return answer === undefined ? reply.code(403).send() : reply.type('text/plain').send(answer)
      })
      scope.post<{ Body?: string }>(door, options, async ({ query, body = '' }, reply) => {
        const given = asked.safeParse(query).data
        const account = given && accountFor(office, kinds, given)
        const said = account && open(account, given, { plain: body, sealed: readFields(body).encrypt })
        if (said === undefined) return reply.code(403).send()
        takePushed(office, account!, readFields(said))
        return reply.type('text/plain').send('success')
      })
    }
  })
}

/** Where WeChat brings what customers say to official accounts, mini programs, customer service and shops. */
export const weChat: Area = { routes }
