import { accessway, msgType } from '@/contract/enums'
import type { Message } from '@/contract/message'
import { fromVisitor } from '@/contract/messageSides'
import type { Session } from '@/contract/session'
import { sameId } from '@/www/common/ids'
import { getCurrentOperatorId } from '@/www/shared/config/lookups'

export type Side = 'left' | 'right' | 'centre'

/** Whether a visitor wrote it: such a text is drawn as typed, those of the company may hold markup. */
export const isVisitors = ({ msgtype }: Message): boolean => fromVisitor.includes(msgtype)

/** On which side a message stands, events in the centre. Pages that the visitor opened are no part of the stream. */
export function sideOf(
  { accessway: channel }: Pick<Session, 'accessway'>,
  message: Message,
): Side | undefined {
  switch (message.msgtype) {
    case msgType.visitormsg:
    case msgType.collectmsg:
      return 'left'
    case msgType.operatormsg:
      return channel === accessway.colleague && !sameId(message.sender, getCurrentOperatorId())
        ? 'left'
        : 'right'
    case msgType.autoreply:
    case msgType.robotmsg:
    case msgType.robottransfermsg:
    case msgType.keywordmsg:
      return 'right'
    case msgType.trackmsg:
    case msgType.mpapptrack:
      return undefined
    default:
      return 'centre'
  }
}
