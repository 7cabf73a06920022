/*
 * Carries out what a customer does on a platform besides writing, once it is clear that their
 * channel offers it. Events such as following or a menu click go through `note` into the
 * conversation, which is begun if there is none. Comments and answered cards count as written
 * messages and go through `visitorWrites`, while the other acts change customer records, menus or
 * the times of the session, or are handed to the code for pressing and subscribing. The visitor
 * must be stored beforehand, because the channel is read from their record.
 */
import { accessway, contentType, msgType } from '@/contract/enums'
import { replyHours } from '@/contract/channelRules'
import { platformActs } from '@/contract/platforms'
import type { Message, MsgType } from '@/contract/message'
import type { Fan } from '@/contract/officialMenus'
import { ServiceError } from '@/contract/serviceError'
import type { PlatformAct } from '@/contract/visitorRequests'
import { SERVICE } from '@/cloud/conversations/chat/acts/by'
import { addMessage } from '@/cloud/conversations/chat/messages/messages'
import { visitorWrites } from '@/cloud/conversations/chat/visitorActions'
import { beginWithoutVisit } from '@/cloud/conversations/chat/visitors/visits'
import { learnOfCustomer } from '@/cloud/crm/customers/learning'
import { keepAsCustomer } from '@/cloud/crm/customers/records'
import { pressButton } from '../massSends/pressing'
import { pressChoice } from '../messenger/pressing'
import { subscribe } from '../messenger/subscribing'
import type { Office } from '../../office'
import { changeFan, followedAccount } from '@/cloud/channels/platformStandIn/wechatMenus'

const HOUR = 3_600_000

/** What the customer does on the platform beside writing. */
export function actAsCustomer(
  office: Office,
  visitorid: string,
  act: PlatformAct,
  clientmsgid: string,
): Message | undefined {
  const channel = channelOf(office, visitorid)
  // Silence is no act of the platform, so it depends on whether the channel limits the hours for
  // replies. That check is also what lets the `silence` case below rely on `replyHours` giving a
  // number.
  const isOffered =
    act.name === 'silence' ? replyHours(channel) : platformActs.get(channel)?.includes(act.name)
  if (!isOffered) throw new ServiceError('accessway_error')
  switch (act.name) {
    case 'follow':
      return note(office, visitorid, act.on ? msgType.mpsubscribe : msgType.mpunsubscribe, {}, clientmsgid)
    case 'menu':
      return note(office, visitorid, msgType.menuclick, { content: act.entry }, clientmsgid)
    case 'locate':
      return note(office, visitorid, msgType.wechatLocation, { content: act.place }, clientmsgid)
    case 'introduce':
      return introduce(office, visitorid)
    case 'become':
      return become(office, visitorid, act)
    case 'comment':
      return write(contentType.xhscommentmsg, { content: act.text })
    case 'card':
      // The answers are JSON text inside `content`, and `write` turns the whole into JSON once
      // more, so a reader has to parse twice.
      return write(contentType.dymsgcard, { content: JSON.stringify({ ctype: 0, clist: act.answers }) })
    case 'press':
      return channel === accessway.messenger
        ? pressChoice(office, visitorid, act, clientmsgid)
        : pressButton(office, visitorid, act.message, act.button)
    case 'subscribe':
      return subscribe(office, visitorid, act.notification)
    case 'silence':
      return beSilent(office, visitorid, replyHours(channel)!)
  }

  // Being a function declaration, it is hoisted and can be used by the cases above.
  function write(contenttype: number, content: { content: string }): Message {
    return visitorWrites(office, visitorid, { contenttype, content: JSON.stringify(content), clientmsgid })
  }
}

/** Who agrees to be known is a customer from then on. */
function introduce(office: Office, visitorid: string): undefined {
  const { store } = office
  // One write for both steps, so nobody is kept as a customer without the name they agreed to
  // give.
  store.write(() => {
    keepAsCustomer(office, visitorid, SERVICE)
    const { nickname } = store
      .statement('SELECT nickname FROM visitors WHERE visitorid = ?')
      .get(visitorid) as { nickname: string }
    learnOfCustomer(office, visitorid, { name: nickname })
  })
}

/**
 * Throws for an unknown visitor, since there is no row to read from.
 */
const channelOf = ({ store }: Office, visitorid: string): number =>
  store.first(store.query.selectFrom('visitors').select('accessway').where('visitorid', '=', visitorid))!
    .accessway

/** Keeps an event of the platform with the conversation. It asks nobody for an answer. */
export function note(
  office: Office,
  visitorid: string,
  msgtype: MsgType,
  content: object,
  clientmsgid?: string,
): undefined {
  const { store, chat } = office
  store.write(() => {
    // A session that is live takes the event; only where none is held does a conversation begin,
    // without a visit to a page.
    const session = chat.live.get(visitorid) ?? beginWithoutVisit(office, visitorid)
    addMessage(office, session, { msgtype, content: JSON.stringify(content), clientmsgid })
  })
}

/**
 * The event is told after the change and names the account that the visitor follows, so listeners
 * can find the new menu; the appid is empty where they follow none.
 */
function become({ store, events }: Office, visitorid: string, fan: Fan): undefined {
  store.write(() => {
    changeFan(store, visitorid, fan)
    events.tell('followerMenuChanged', { appid: followedAccount(store, visitorid) ?? '' })
  })
}

/**
 * Lets the hours for replies run out without touching the clock, by moving the times of the
 * session back. With 48 hours, a customer heard a minute ago counts as heard 48 hours and one
 * minute ago. Without a live session, or where the customer was never heard, nothing happens.
 */
function beSilent({ chat }: Office, visitorid: string, hours: number): undefined {
  const session = chat.live.get(visitorid)
  if (!session?.heardtime) return
  const { lastmsgtime, heardtime, saidtime } = session
  const span = hours * HOUR
  // All three times move by the same span, which keeps their order and distances. Those that are
  // not set stay so, instead of turning into a negative time.
  chat.live.changeSession(session, {
    lastmsgtime: lastmsgtime && lastmsgtime - span,
    heardtime: heardtime - span,
    saidtime: saidtime && saidtime - span,
  })
  chat.sync.sessionChanged(session)
}
