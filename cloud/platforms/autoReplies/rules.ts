/*
 * Stores and looks up the automatic replies of accounts, for all channels and kinds. Whoever calls
 * names the channel; a rule is then found by its id, or by account and kind. Adding, changing and
 * removing check account and rule first, write to the table and then tell the desk that the list
 * has changed, all within one write. Content is kept with marks and goes out to pages with
 * captions, so it is converted on both ways.
 */
import type { Insertable, Selectable, Updateable } from 'kysely'
import {
  MOST_FOLLOWED,
  MOST_RECEIVED,
  MOST_VIDEO_REPLIES,
  replyKind,
  type ReplyKind,
} from '@/contract/autoReplies'
import { accessway } from '@/contract/enums'
import { ServiceError } from '@/contract/serviceError'
import { isShortVideo } from '@/contract/shortVideos'
import { accountOf } from '@/cloud/channels/accounts/accounts'
import type { Desk } from '../../office'
import { tellChanged } from '@/cloud/ground/settings/changedLists'
import type { Store } from '@/cloud/ground/store/store'
import { isReadable } from './contents'
import { withCaptions, withMarks } from './introduction'
import type { AutoReplyTable } from './schema'

export type StoredRule = Selectable<AutoReplyTable>
type NewRule = Omit<Insertable<AutoReplyTable>, 'id' | 'channel'>
/**
 * Account and kind are left out because a rule keeps both for as long as it exists.
 */
type Changes = Omit<Updateable<AutoReplyTable>, 'id' | 'channel' | 'appid' | 'kind'>

const { followed, received, location } = replyKind
const { mp, wxkefu, xiaohongshu } = accessway

/** Of these an account has one: whoever adds another puts it in the place of the first. */
const isSingle = (channel: number, kind: ReplyKind) =>
  (channel === mp && kind === location) ||
  ((channel === wxkefu || channel === xiaohongshu) && kind === followed)

/**
 * How many rules of a kind an account may have. Infinity means no limit, as no count ever reaches
 * it.
 */
function mostOf(channel: number, kind: ReplyKind): number {
  if (isShortVideo(channel)) return kind === followed || kind === received ? MOST_VIDEO_REPLIES : Infinity
  if (channel === mp && kind === followed) return MOST_FOLLOWED
  return channel === wxkefu && kind === received ? MOST_RECEIVED : Infinity
}

/** As pages read it. */
const shown = <Rule extends Pick<StoredRule, 'content'>>(rule: Rule): Rule => ({
  ...rule,
  content: withCaptions(rule.content),
})

/** The rules of one kind, the oldest first: this is the order in which they answer. */
export const rulesOf = (store: Store, channel: number, appid: string, kind: ReplyKind): StoredRule[] =>
  store
    .statement('SELECT * FROM auto_replies WHERE channel = ? AND appid = ? AND kind = ? ORDER BY id')
    .all(channel, appid, kind) as StoredRule[]

/** A page of them as lists show them, the newest first; those that all go out stand in their order. */
export function findRules(
  { store }: Desk,
  channel: number,
  { appid, kind, page, size }: { appid: string; kind: ReplyKind; page: number; size: number },
): { list: StoredRule[]; count: number } {
  // An unknown account is an error here, not an empty list.
  demandAccount(store, channel, appid)
  // The count and the page share this condition, so both bind channel, account and kind in the
  // same order.
  const found = 'FROM auto_replies WHERE channel = ? AND appid = ? AND kind = ?'
  const { count } = store.statement(`SELECT count(*) AS count ${found}`).get(channel, appid, kind) as {
    count: number
  }
  // Pages count from 1: page 3 with a size of 20 skips 40 rows.
  const list = store
    .statement(`SELECT * ${found} ORDER BY id ${kind === followed ? 'ASC' : 'DESC'} LIMIT ? OFFSET ?`)
    .all(channel, appid, kind, size, (page - 1) * size) as StoredRule[]
  return { list: list.map(shown), count }
}

/**
 * Finds a rule by id on one channel, so the id of another channel's rule gives data_error. The
 * content comes back with captions, not as stored; changeRule and removeRule therefore take just
 * the account and kind from it.
 */
export function ruleOf({ store }: Desk, channel: number, id: number): StoredRule {
  const rule = store.statement('SELECT * FROM auto_replies WHERE channel = ? AND id = ?').get(channel, id) as
    StoredRule | undefined
  if (!rule) throw new ServiceError('data_error')
  demandAccount(store, channel, rule.appid)
  return shown(rule)
}

export function addRule(desk: Desk, channel: number, rule: NewRule): void {
  const { store } = desk
  // The kind is split off because changeRule can't change it. The account stays in the fields,
  // where changeRule compares it with that of the rule it finds.
  const { kind, ...fields } = rule
  const { appid } = rule
  store.write(() => {
    demandAccount(store, channel, appid)
    demandReadable(channel, kind, rule.content)
    const others = rulesOf(store, channel, appid, kind)
    // The content goes along as it came, since changeRule puts in the marks itself. Columns that
    // aren't given keep the values of the first rule. This opens a write within a write, which the
    // store has to allow.
    if (isSingle(channel, kind) && others[0]) return changeRule(desk, channel, others[0].id, fields)
    if (others.length >= mostOf(channel, kind)) throw new ServiceError('limit_error')
    store.run(
      store.query.insertInto('auto_replies').values({ ...rule, content: withMarks(rule.content), channel }),
    )
    tellChanged(desk, 'autoReplies')
  })
}

/** Changes only what is given; with an account the rule must be one of its own. */
export function changeRule(
  desk: Desk,
  channel: number,
  id: number,
  { appid, ...changes }: Changes & { appid?: string },
): void {
  const { store } = desk
  store.write(() => {
    const rule = ruleOf(desk, channel, id)
    // The account serves as a check alone: it was taken out of the changes above and is never
    // written.
    if (appid !== undefined && rule.appid !== appid) throw new ServiceError('data_error')
    if (changes.content !== undefined) {
      demandReadable(channel, rule.kind, changes.content)
      changes.content = withMarks(changes.content)
    }
    // Values count here, not keys: a caller such as the keyword rules passes each column,
    // undefined where nothing was given. Kysely leaves undefined out of an update, so without this
    // line an update with nothing to set would be built.
    if (!Object.values(changes).some((value) => value !== undefined)) return
    // The id is enough here, as ruleOf has just found it on this channel.
    store.run(store.query.updateTable('auto_replies').set(changes).where('id', '=', id))
    tellChanged(desk, 'autoReplies')
  })
}

export function removeRule(desk: Desk, channel: number, id: number, appid?: string): void {
  const { store } = desk
  store.write(() => {
    const rule = ruleOf(desk, channel, id)
    if (appid !== undefined && rule.appid !== appid) throw new ServiceError('data_error')
    store.statement('DELETE FROM auto_replies WHERE id = ?').run(id)
    tellChanged(desk, 'autoReplies')
  })
}

function demandAccount(store: Store, channel: number, appid: string): void {
  if (!accountOf(store, channel, appid)) throw new ServiceError('appid_error')
}

/** A reply that nobody can read would never be sent. */
function demandReadable(channel: number, kind: ReplyKind, content: string): void {
  if (!isReadable(channel, kind, content)) throw new ServiceError('format_error')
}
