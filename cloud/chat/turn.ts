import { recordFact } from '../facts'
import type { Office } from '../office'
import type { By } from './acts/by'
import type { LiveSession } from './liveSessions'
import { pushReminder } from './overdue'
import { unansweredIn } from './unanswered'

// Whose turn it is in a conversation. `waitsince`: since when whoever has it owes the visitor a word, anew with each of them; 0
// when the visitor has the next one. `askedsince`: since when the visitor waits in all, whoever has it.

type Turn = Pick<LiveSession, 'waitsince' | 'askedsince'>

/** The visitor has written. */
export const asked = ({ waitsince, askedsince }: Turn, at: number): Turn => ({
  waitsince: waitsince || at,
  askedsince: askedsince || at,
})

/** Somebody else shall go on: the next word is theirs, whatever was said before. */
export function passedOn(office: Office, session: LiveSession, by: By): void {
  // Who has written nothing waits for nobody, unless they have asked for a person.
  if (by.type !== 1 && !session.vcount) return
  const now = office.clock.now().getTime()
  const open = by.type === 1 ? (unansweredIn(office, session.sessionid)[0]?.createtime ?? now) : 0
  office.chat.live.changeSession(session, {
    waitsince: session.waitsince || now,
    askedsince: session.askedsince || open,
  })
}

/** The visitor has an answer: their wait is over, and its length is kept. */
export function answered(office: Office, session: LiveSession, { id, type: agenttype }: By): void {
  const { clock, chat } = office
  const { sessionid, waitsince, askedsince, firstreplytime, waitreply } = session
  if (!waitsince) return
  const now = clock.now().getTime()
  if (askedsince) {
    const isfirst = firstreplytime ? 0 : 1
    recordFact(office, 'response_times', id, { sessionid, agenttype, span: now - waitsince, isfirst })
  }
  chat.live.changeSession(session, {
    ...over,
    firstreplytime: firstreplytime || (askedsince && now),
  })
  if (waitreply) pushReminder(office, session)
}

/** Nobody owes the visitor a word any more. */
export const over = { waitsince: 0, askedsince: 0, waitreply: 0 }
