/*
 * Greets whoever comes in through WeChat's customer service with the account's own rules, in a
 * conversation that is begun where none is open. All checks that need only reading come before the
 * write, so visitors of other channels, accounts without rules and those welcomed lately change
 * nothing.
 */
import { accessway } from '@/contract/enums'
import { replyKind } from '@/contract/autoReplies'
import { beginWithoutVisit } from '../chat/visits'
import type { Office } from '../office'
import { answer, rulesFor } from './replying'

const TWO_DAYS = 48 * 3_600_000

/** Who enters the chat of WeChat's customer service is welcomed, once in two days. */
export function welcomeCustomer(office: Office, visitorid: string): void {
  const { store, chat, clock } = office
  const visitor = store
    .statement('SELECT accessway, appid FROM visitors WHERE visitorid = ?')
    .get(visitorid) as { accessway: number; appid: string }
  if (visitor.accessway !== accessway.wxkefu) return
  const rules = rulesFor(office, visitor, replyKind.followed)
  const last = store.statement('SELECT time FROM auto_welcomes WHERE visitorid = ?').get(visitorid) as
    { time: number } | undefined
  const now = clock.now().getTime()
  if (!rules.length || (last && now - last.time < TWO_DAYS)) return
  store.write(() => {
    const known = chat.live.get(visitorid)
    // A conversation that is over can still be in `live`; its `endtime` tells, and then a new one
    // is begun.
    const session = known && !known.endtime ? known : beginWithoutVisit(office, visitorid)
    if (session.isblack) return
    store.statement('INSERT OR REPLACE INTO auto_welcomes VALUES (?, ?)').run(visitorid, now)
    answer(office, session, rules)
  })
}
