/*
 * Lets somebody play the owner of a short video account through one address with two methods: GET
 * shows the account as its owner sees it, POST carries out one act on it. Both ask for the key
 * first and then look the account up with `find`. `act` sends each kind of act to the function
 * that does it, and what these refuse with a `ServiceError` reaches the page as a 409.
 */
import type { FastifyInstance } from 'fastify'
import type { z } from 'zod'
import { accessway } from '@/contract/enums'
import { cardReview } from '@/contract/marketing'
import { ServiceError } from '@/contract/serviceError'
import { ownerAct, type OwnerSide } from '@/contract/shortVideoPlatform'
import { accountState, isShortVideo } from '@/contract/shortVideos'
import { accountOf, changeAccount, type StoredAccount } from '@/cloud/channels/accounts/accounts'
import { messageCards, reviewMessageCard } from '../marketing/messageCards'
import { deletePlatformCard, platformCards, writePlatformCard } from '../marketing/platformCards'
import type { Office } from '../../office'
import { noteSent } from '@/cloud/ground/files/unsentFiles'
import { withKey } from './playKey'
import { countLeads } from '@/cloud/channels/platformStandIn/shortVideos'

/** Anybody who opens the page can write them. */
const MOST_CARDS = 300

type Account = Pick<StoredAccount, 'kind' | 'appid' | 'state'>

/**
 * Only Douyin has cards that wait for a review; for other kinds the list is empty, and message
 * cards are not even looked up.
 */
const sideOf = ({ store }: Office, { kind, appid, state }: Account): OwnerSide => ({
  isWithdrawn: state === accountState.expired,
  leads: countLeads(store, kind, appid),
  cards: platformCards(store, kind, appid),
  waiting:
    kind === accessway.douyin
      ? messageCards(store, appid).filter(({ status }) => status === cardReview.pending)
      : [],
})

/** Pictures lie here: addresses that strangers give would tell them who looks at their cards. */
function write(
  office: Office,
  { kind, appid }: Pick<Account, 'kind' | 'appid'>,
  { card, picture }: Extract<z.output<typeof ownerAct>, { name: 'write' }>,
): void {
  const isHere = office.files.path(picture) !== undefined
  const url = isHere ? `${office.address}files/${picture}` : ''
  if (isHere) noteSent(office, picture)
  // The pictures are set after the given fields are spread, so an address sent in `cover`, `image`
  // or `header_image` is always replaced. A name that is not stored here leaves the card without a
  // picture.
  writePlatformCard(office, kind, appid, {
    ...card,
    fields: { ...card.fields, cover: url, image: url, header_image: '' },
  })
}

function act(office: Office, { kind, appid }: Account, given: z.output<typeof ownerAct>): void {
  const { store } = office
  switch (given.name) {
    case 'withdraw':
      return changeAccount(office, kind, appid, { state: accountState.expired })
    case 'write':
      // Counted per account before writing: with 299 cards one more fits, with 300 the act is
      // refused.
      if (platformCards(store, kind, appid).length >= MOST_CARDS) throw new ServiceError('limit_error')
      return write(office, { kind, appid }, given)
    case 'delete':
      return deletePlatformCard(store, kind, appid, given.card_id)
    case 'review':
      return reviewMessageCard(office, appid, given.card_id, given.reason)
  }
}

/** The doors of the page on which somebody plays the owner of an account of Douyin, Kuaishou or Xiaohongshu. */
export function ownerRoutes(http: FastifyInstance, office: Office): void {
  type Owned = { Params: { kind: string; appid: string } }
  const path = '/platforms/owners/:kind/:appid'
  // The path gives the kind as text. An account of a kind other than short video counts as not
  // found, even if it is bound, so these doors do not open it.
  const find = ({ kind, appid }: Owned['Params']) =>
    isShortVideo(Number(kind)) ? accountOf(office.store, Number(kind), appid) : undefined

  http.get<Owned>(path, withKey(office), async ({ params }, reply) => {
    const account = find(params)
    return account ? sideOf(office, account) : reply.code(404).send()
  })
  http.post<Owned>(path, withKey(office), async ({ params, body }, reply) => {
    const account = find(params)
    const { data } = ownerAct.safeParse(body)
    // A missing account goes first: it gives 404 whatever the body holds, and 400 is left for an
    // act that cannot be read on an account that exists.
    if (!account || !data) return reply.code(account ? 400 : 404).send()
    try {
      act(office, account, data)
      return reply.code(204).send()
    } catch (error) {
      // Only refusals that the program makes on purpose become a 409; other errors go on to
      // Fastify.
      if (!(error instanceof ServiceError)) throw error
      return reply.code(409).send()
    }
  })
}
