import { msgType, visitorStatus } from '@/contract/enums'
import type { Message } from '@/contract/message'
import { usualRules } from '../autoReplies/inForce'
import { isHandedOver } from '../chat/handovers'
import { asSaid, forChannel } from '../chat/forChannel'
import type { LiveSession } from '../chat/liveSessions'
import { addMessage } from '../chat/messages'
import { isExpired } from '../chat/reach'
import type { Office } from '../office'
import { recordAnswers } from '../robotAnalysis/record'
import { checkWords } from '../robotResources/checkWords'
import { robotOf } from '../robots/robots'
import { anyoneOnline } from '../company/staff'
import { known, type Asked } from './known'

/**
 * Who waits for a person while no agent is there still hears from the AI employee who handed them over, as far as that is sure
 * of an answer. It goes out as an automatic reply: they wait on, and what they asked stays open.
 */
export function answerMeanwhile(
  office: Office,
  session: LiveSession,
  { seqid }: Message,
  asked: Asked,
): void {
  const { store } = office
  const { visitorid, status, lastchatoid: robotid, lastchatotype, isblack, lng } = session
  if (status === visitorStatus.chat || lastchatotype !== 1 || isblack || isExpired(office, session)) return
  if (!isHandedOver(office, visitorid) || anyoneOnline(office) || usualRules(office, session).length) return
  const robot = robotOf(office, robotid)
  const { text } = checkWords(store, robotid, asked.text)
  const { sure } = robot && !robot.state && text ? known(store, robotid, { ...asked, text }, lng) : {}
  if (!sure) return
  const answers = forChannel(session.accessway, sure).map((part) =>
    addMessage(office, session, {
      ...asSaid({ ...part, content: { ...part.content, sendertype: 1 } }),
      msgtype: msgType.autoreply,
      nickname: robot!.name,
      sender: robotid,
    }),
  )
  recordAnswers(office, session, { robotid, questionid: seqid, answers })
}
