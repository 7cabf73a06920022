import { accessway, operatorStatus, visitorStatus } from '@/contract/enums'
import type { Office } from '../../office'

const sessionsOf = ({ chat }: Pick<Office, 'chat'>) =>
  chat.live.all().filter((session) => session.accessway !== accessway.colleague)

/** How many conversations each agent has just now. */
export function talksByAgent(office: Pick<Office, 'chat'>): Map<number, number> {
  const counts = new Map<number, number>()
  for (const { status, currentoperatortype, currentoperatorid } of sessionsOf(office))
    if (status === visitorStatus.chat && currentoperatortype === 0)
      counts.set(currentoperatorid, (counts.get(currentoperatorid) ?? 0) + 1)
  return counts
}

/** What goes on just now. With a `reader`, the conversations of that agent alone; who waits waits for everybody. */
export function momentOf(office: Pick<Office, 'store' | 'chat'>, reader?: number) {
  const sessions = sessionsOf(office)
  const inStatus = (wanted: number) => sessions.filter(({ status }) => status === wanted).length
  return {
    signedIn: office.store
      .statement(`SELECT count(*) FROM agents WHERE status <> ${operatorStatus.offline} AND deleted = 0`)
      .pluck()
      .get() as number,
    talking: reader === undefined ? inStatus(visitorStatus.chat) : (talksByAgent(office).get(reader) ?? 0),
    waiting: inStatus(visitorStatus.wait),
  }
}
