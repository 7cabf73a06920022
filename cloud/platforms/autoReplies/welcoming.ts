import { accessway } from '@/contract/enums'
import { replyKind } from '@/contract/autoReplies'
import { isShortVideo } from '@/contract/shortVideos'
import { beginWithoutVisit } from '@/cloud/conversations/chat/visitors/visits'
import type { Office } from '../../office'
import { readSetting } from '@/cloud/ground/settings/records'
import { rulesFor } from './inForce'
import { answer, answerLater } from './replying'

const TWO_DAYS = 48 * 3_600_000

interface Entering {
  visitorid: string
  accessway: number
  appid: string
  /** Of their last conversation: 0 while it goes on, nothing where there was none. */
  endtime: number | null
  /** When they were welcomed last. */
  time: number | null
}

const ENTERING = `
  SELECT v.visitorid, v.accessway, v.appid, s.endtime, w.time FROM visitors v
  LEFT JOIN sessions s ON s.sessionid = v.sessionid
  LEFT JOIN auto_welcomes w ON w.visitorid = v.visitorid
  WHERE v.visitorid = ?`

/** Who enters the chat of WeChat's customer service or of a short-video account is welcomed. */
export function welcomeCustomer(office: Office, visitorid: string): void {
  const { store, chat, clock } = office
  const visitor = store.statement(ENTERING).get(visitorid) as Entering
  if (visitor.accessway !== accessway.wxkefu && !isShortVideo(visitor.accessway)) return
  const rules = rulesFor(office, visitor, replyKind.followed)
  if (!rules.length || wasWelcomed(office, visitor)) return
  store.write(() => {
    const known = chat.live.get(visitorid)
    if (known?.isblack) return
    store
      .statement(
        `INSERT INTO auto_welcomes (visitorid, time) VALUES (?, ?)
         ON CONFLICT (visitorid) DO UPDATE SET time = excluded.time`,
      )
      .run(visitorid, clock.now().getTime())
    if (isShortVideo(visitor.accessway)) for (const rule of rules) answerLater(office, visitor, rule)
    else answer(office, known && !known.endtime ? known : beginWithoutVisit(office, visitorid), rules)
  })
}

/** WeChat welcomes once in two days, the others before each conversation or only the first. */
function wasWelcomed({ store, clock }: Office, { accessway: channel, appid, endtime, time }: Entering) {
  if (channel === accessway.wxkefu) return time !== null && clock.now().getTime() - time < TWO_DAYS
  if (endtime === null) return Boolean(time)
  const isForNew = channel !== accessway.douyin && readSetting(store, 'videowelcomenew', appid) === 1
  return isForNew || !endtime || (time ?? 0) > endtime
}
