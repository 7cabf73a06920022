/*
 * Applies what arrives about conversations to the list, to the open conversation and to the batch
 * selection. Full records go through `refreshSession`, which may also move a conversation into or
 * out of the active list; states and single fields are merged into the session an item already
 * has. Sessions are never changed in place: each change assigns a new object to the item or to
 * `openChat.current`. `navBar.type` decides which conversations fit and whether pins order them.
 */
import type { Message } from '@/contract/message'
import type { Session, SessionState } from '@/contract/session'
import { drawNow } from '@/www/common/calmRef'
import { batchSelect } from '../dialogs/batchSelect'
import { inputSection } from '../input/inputSection'
import { navBar } from '../navigation/navBar'
import { isOpen, openChat, replaceCurrent } from '../openChat'
import { isWatched } from '../stream/reading'
import { visitorTraffic } from '../visitorTraffic'
import { refreshSessionAndUnreadCount } from './counts'
import { dropItem, findItem, newItem, placeItem, sameReceiver, type ListItem } from './items'
import { belowPinned, pinnedPlace, unpinnedPlace } from './placement'
import { countsForAgent, fitsActiveList } from './viewer'

/** Pins count in the agent's own list only. */
const placeFor = (session: Session) => (items: readonly ListItem[]) =>
  navBar.type === 'myChat' && session.istop ? pinnedPlace(items, session.istop) : unpinnedPlace(items)

/**
 * An item that is listed and still fits keeps its place; only a new one is placed.
 */
function joinOrLeave(session: Session): void {
  if (!fitsActiveList(session)) dropItem(session.visitorid)
  else if (!findItem(session.visitorid)) placeItem(newItem(session), placeFor(session))
}

/**
 * Takes a newer record. Only another state or receiver moves a conversation into or out of a fixed list; the rules of the agent's
 * own groups ask for tags, too.
 */
export function refreshSession(session: Session): void {
  batchSelect.follow(session)
  const item = findItem(session.visitorid)
  // Must be read before the item takes the new record, or the comparison below would set the
  // record against itself and nothing would ever leave a fixed list.
  const before = item?.session
  if (item) item.session = session
  // A conversation that isn't listed has no earlier record, so it goes on and may join.
  if (before && sameReceiver(before, session) && navBar.type !== 'diy') return
  joinOrLeave(session)
}

export function updateSession(session: Session): void {
  refreshSession(session)
  if (!isOpen(session.visitorid)) return
  replaceCurrent(session)
  inputSection.reset()
}

/**
 * The counts are asked for once after the whole batch, even when it is empty or null.
 */
export function updateSessions(sessions: readonly Session[] | null | undefined): void {
  for (const session of sessions ?? []) updateSession(session)
  refreshSessionAndUnreadCount()
}

type LastMessage = Pick<SessionState, 'visitorid' | 'lastmsg' | 'lastmsgtime'>

/**
 * Changes the text and time alone; the item keeps its place and its unread count.
 */
export function setLastMsg({ visitorid, lastmsg, lastmsgtime }: LastMessage): void {
  const item = findItem(visitorid)
  if (item) item.session = { ...item.session, lastmsg, lastmsgtime }
}

function setState(state: SessionState): void {
  const { visitorid, heardtime } = state
  const { current } = openChat
  // The open conversation is updated even when it isn't in the active list, and left untouched
  // when the time is the same.
  if (current?.visitorid === visitorid && current.heardtime !== heardtime)
    openChat.current = { ...current, heardtime }
  const item = findItem(visitorid)
  if (!item) return
  const { session } = item
  const own = countsForAgent(session)
  // For a conversation that isn't the agent's, or that is being watched, the unread count stays as
  // it was instead of taking the one sent.
  const isRead = !own || isWatched(visitorid)
  item.session = {
    ...session,
    lastmsg: state.lastmsg,
    lastmsgtime: state.lastmsgtime,
    heardtime,
    vcount: state.vcount || session.vcount,
    ocount: state.ocount || session.ocount,
    unread: isRead ? session.unread : state.unread,
  }
  batchSelect.follow(item.session)
  // Conversations of others go to index 0, even above pinned ones; the agent's own go below the
  // last pin, and own pinned ones don't move. From p b a c, a state for a gives p a b c, and one
  // for c then gives c p a b.
  if (!own) placeItem(item, () => 0)
  else if (!session.istop) placeItem(item, belowPinned)
}

export function setStates(states: SessionState[]): void {
  for (const state of states) setState(state)
  refreshSessionAndUnreadCount()
}

/** After an answer the conversation moves up, in the agent's own list. */
export function moveToTop(visitorid: string): void {
  const item = findItem(visitorid)
  if (item && navBar.type === 'myChat' && !item.session.istop) placeItem(item, belowPinned)
}

/** Takes what is known of the visitor, and leaves the state of the conversation. */
export function updateVisitorInfo(visitor: Session): void {
  visitorTraffic()?.syncSession([visitor])
  const { nickname, remark, avatar, appname, iplocation, lng, tagids, stagids, isblack } = visitor
  // Only these fields are taken over, so status, agent, pin and unread count survive a visitor
  // record that differs in them.
  const changes = { nickname, remark, avatar, appname, iplocation, lng, tagids, stagids, isblack }
  const item = findItem(visitor.visitorid)
  if (item) item.session = { ...item.session, ...changes }
  // Tags can decide whether a conversation fits a group. The item already has its new tags here;
  // without an item the visitor record serves as the session to add.
  if (navBar.type === 'diy') joinOrLeave(item?.session ?? visitor)
  const { current } = openChat
  if (current?.visitorid === visitor.visitorid) openChat.current = { ...current, ...changes }
}

export function onTimeOutRemind({ content }: Pick<Message, 'content'>): void {
  const { visitorid, waitreply } = JSON.parse(content) as { visitorid: string; waitreply: number }
  const item = findItem(visitorid)
  // Any value but 1 clears the mark.
  if (item) item.session = { ...item.session, waitreply: waitreply === 1 ? 1 : 0 }
}

/** The host's answer to a pin; 0 unpins. */
export function setChatTopSuccess({ visitorid, istop }: Pick<Session, 'visitorid' | 'istop'>): void {
  const { current } = openChat
  if (current?.visitorid === visitorid) openChat.current = { ...current, istop }
  const item = findItem(visitorid)
  if (!item) return
  item.session = { ...item.session, istop }
  // With pins 10, 7 and 5 in the list, a new pin of 9 lands at index 1, and an unpinned item at
  // index 3.
  placeItem(item, istop ? (items) => pinnedPlace(items, istop) : unpinnedPlace)
  drawNow()
}
