import { msgType, visitorStatus } from '@/contract/enums'
import type { Message } from '@/contract/message'
import { usualRules } from '@/cloud/platforms/autoReplies/inForce'
import { isHandedOver } from '@/cloud/conversations/chat/routing/handovers'
import { asSaid, forChannel } from '@/cloud/conversations/chat/messages/forChannel'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import { addMessage } from '@/cloud/conversations/chat/messages/messages'
import { isExpired } from '@/cloud/conversations/chat/messages/reach'
import type { Office } from '../../../office'
import { recordAnswers } from '../../analysis/record'
import { checkWords } from '@/cloud/conversations/sensitiveWords/forRobots'
import { robotOf } from '../../aiEmployees/robots'
import { anyoneOnline } from '@/cloud/company/agents/status'
import { known, type Asked } from '../lookup/known'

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
