import { isWebChannel } from './channelRules'
import { isTimestampInRange } from './rules/dayRange'
import { accessway, visitorStatus } from './enums'
import type { GroupRule, Session, SessionTab } from './session'
import type { Id } from './sharedConfig'

/** Pins don't decide whether a conversation stands in a list, only where. */
export type Listed = Omit<Session, 'istop'>

/** Who looks at the list. */
export interface Viewer {
  id: Id
  groupid: Id
  /** May see conversations of others. */
  seesAll: boolean
}

const same = (a: Id, b: Id) => String(a) === String(b)
const idsOf = (text: string) => text.split(',').filter(Boolean)

/** After an ended conversation only the company has written to a platform's customer, as in a mass send. */
const isReachedOut = ({ accessway: channel, status, vcount, lastmsgtime, chatoperatorids }: Listed) =>
  !isWebChannel(channel) && status === visitorStatus.leave && !vcount && lastmsgtime > 0 && !chatoperatorids

/**
 * Whether an agent may see a conversation at all. What two colleagues write each other is for them alone, and a mass send takes
 * nobody's last customers out of their list.
 */
export const isVisible = (session: Listed, viewer: Viewer): boolean =>
  (viewer.seesAll && session.accessway !== accessway.colleague) ||
  idsOf(session.chatoperatorids).includes(String(viewer.id)) ||
  (isReachedOut(session) && session.lastchatotype === 0 && same(session.lastchatoid, viewer.id))

/** Whether a visible conversation belongs into one of the fixed lists. */
export const fitsTab: Record<Exclude<SessionTab, 'diy'>, (session: Listed, viewer: Viewer) => boolean> = {
  myChat: (session, { id }) =>
    session.status === visitorStatus.chat &&
    session.currentoperatortype === 0 &&
    same(session.currentoperatorid, id),
  colleagueChat: (session, { id }) =>
    session.status === visitorStatus.chat &&
    session.currentoperatortype === 0 &&
    !same(session.currentoperatorid, id),
  aiChat: ({ status, currentoperatortype }) => status === visitorStatus.chat && currentoperatortype === 1,
  wait: ({ status }) => status === visitorStatus.wait,
  myGroup: ({ currentoperatorgid, lastchatgid }, { groupid }) =>
    same(currentoperatorgid, groupid) || same(lastchatgid, groupid),
  allChat: () => true,
}

const anyOf = (own: string, chosen: string) => {
  const wanted = idsOf(chosen)
  return idsOf(own).some((id) => wanted.includes(id))
}

function admits(rule: GroupRule, session: Listed): boolean {
  const { value } = rule
  const include = Number(rule.option ?? 0) === 0
  switch (Number(rule.ruleType)) {
    case 0:
      return anyOf(String(session.accessway), value) === include
    case 1:
      return anyOf(session.tagids, value) === include
    case 2:
      return anyOf(String(session.currentoperatorid), value) === include
    case 3:
      return anyOf(session.stagids, value) === include
    case 4:
      return isTimestampInRange(session.createtime, value)
    default:
      return true
  }
}

/**
 * Whether a conversation stands in a list of the workbench. Page and service both ask here, so that counts and
 * lists agree.
 */
export function fitsList(
  session: Listed,
  viewer: Viewer,
  tab: SessionTab,
  rules: readonly GroupRule[] = [],
): boolean {
  if (!isVisible(session, viewer)) return false
  return tab === 'diy' ? rules.every((rule) => admits(rule, session)) : fitsTab[tab](session, viewer)
}
