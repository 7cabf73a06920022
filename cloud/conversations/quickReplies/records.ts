import type { FastReply, FastReplyGroup, FastReplyPage, QuickButton } from '@/contract/quickReplies'
import { ServiceError } from '@/contract/serviceError'
import { mentions } from '@/contract/text/accents'
import { linesOf } from '@/contract/text/markupWords'
import type { Desk, Office } from '../../office'
import { forArranging, inOrder } from '@/cloud/ground/ordering'
import { holds } from '@/cloud/ground/rights'

/** The owner of company replies; agents own theirs under their id. */
export const COMPANY = 0

/** Company replies are for everybody to read, and for some to write; an agent's own are nobody else's. */
export function requireOwner(desk: Desk, ownerid: number): void {
  const may = ownerid === COMPANY ? holds(desk, 'k51') : ownerid === desk.agent.id
  if (!may) throw new ServiceError('authorize_error')
}

/** Pages name an owner, but only in so far as it is the company or not. */
export const ownerOf = ({ agent }: Desk, named: number): number => (named === COMPANY ? COMPANY : agent.id)

type Order = typeof inOrder

/** Groups and replies of the owners, each group's replies in their order. */
function pageOf(office: Office, owners: readonly number[], arrange: { groups: Order; replies: Order }) {
  const { store } = office
  const { query } = store
  const groups = store.all(query.selectFrom('reply_groups').selectAll().where('op', 'in', owners))
  const replies = store.all(query.selectFrom('replies').selectAll().where('ownerid', 'in', owners))
  const byGroup = new Map(groups.map(({ id }) => [id, [] as typeof replies]))
  for (const reply of replies) byGroup.get(reply.groupid)?.push(reply)
  const sorted = owners.flatMap((owner) => arrange.groups(groups.filter(({ op }) => op === owner)))
  const replys = sorted.flatMap(({ id }) => arrange.replies(byGroup.get(id)!))
  return { groups: sorted as FastReplyGroup[], replys: replys as FastReply[] }
}

export const readReplies = (office: Office, ...owners: number[]): FastReplyPage =>
  pageOf(office, owners, { groups: inOrder, replies: inOrder })

/** The same for the page that arranges them. */
export const readToArrange = (office: Office, ...owners: number[]): FastReplyPage =>
  pageOf(office, owners, {
    groups: (rows) => forArranging(office.store, 'reply_groups', rows),
    replies: (rows) => forArranging(office.store, 'replies', rows),
  })

export function findReply(desk: Desk, id: number): FastReply | undefined {
  const { store, agent } = desk
  const rows = store.all(
    store.query
      .selectFrom('replies')
      .selectAll()
      .where('id', '=', id)
      .where('ownerid', 'in', [COMPANY, agent.id]),
  )
  return inOrder(rows)[0] as FastReply | undefined
}

/** What a search looks through: the words that people read, never addresses or markup. */
function wordsOf({ title, contenttype, content }: FastReply): string {
  if (contenttype === 0) return `${title}\n${content}`
  if (contenttype === 1) return `${title}\n${linesOf(content)}`
  const words = ['title', 'description', 'filename', 'name', 'content']
  const record = JSON.parse(content) as Record<string, unknown>
  return [title, ...words.map((name) => record[name] ?? '')].join('\n')
}

/** Those that hold what somebody looks for. */
export function matching(replys: readonly FastReply[], key: string): FastReply[] {
  const wanted = key.trim().toLowerCase()
  return replys.filter((reply) => mentions(wordsOf(reply), wanted))
}

export function readButtons(office: Office): QuickButton[] {
  const { store } = office
  const rows = store.all(store.query.selectFrom('quick_buttons').selectAll())
  return forArranging(store, 'quick_buttons', rows)
}
