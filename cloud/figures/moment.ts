import { accessway, operatorStatus, visitorStatus } from '@/contract/enums'
import type { Office } from '../office'

/** What goes on just now. With a `reader`, the conversations of that agent alone; who waits waits for everybody. */
export function momentOf({ store, chat }: Pick<Office, 'store' | 'chat'>, reader?: number) {
  const sessions = chat.live.all().filter((session) => session.accessway !== accessway.colleague)
  const served = sessions.filter(({ status }) => status === visitorStatus.chat)
  const isOwn = (session: (typeof served)[number]) =>
    session.currentoperatortype === 0 && session.currentoperatorid === reader
  return {
    signedIn: store
      .statement(`SELECT count(*) FROM agents WHERE status <> ${operatorStatus.offline} AND deleted = 0`)
      .pluck()
      .get() as number,
    talking: (reader === undefined ? served : served.filter(isOwn)).length,
    waiting: sessions.filter(({ status }) => status === visitorStatus.wait).length,
  }
}
