import { msgType } from '@/contract/enums'
import { inviteScore } from '../chat/conversation'
import type { LiveSession } from '../chat/liveSessions'
import type { VisitorDoor } from './door'
import { isSwitchedOn } from './features'

const { operatorclosechat, systemclosechat, offlineclosechat, visitorendchat, operatorinvitescore } = msgType
const endings: readonly number[] = [operatorclosechat, systemclosechat, offlineclosechat, visitorendchat]

const INVITED = `SELECT 1 FROM messages WHERE sessionid = ? AND msgtype = ${operatorinvitescore}`

/** Asks visitors for a rating when their conversation has ended, unless an agent did so before. */
export function inviteAfterEnding({ office, lines }: VisitorDoor): void {
  const { store, chat } = office
  const isWanted = ({ visitorid, accepttime, sessionid }: LiveSession) =>
    accepttime > 0 && lines.has(visitorid) && !store.statement(INVITED).get(sessionid)

  chat.messageListeners.push((session, { msgtype }) => {
    if (endings.includes(msgtype) && isSwitchedOn(office, 'evatauto') && isWanted(session)) {
      inviteScore(office, session, 0, '')
    }
  })
}
