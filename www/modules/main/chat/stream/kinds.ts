/*
 * Sorts messages by `msgtype`: where one stands in the stream, and whether it offers actions. Both
 * answers depend on the message type alone, except for agents' messages, where the channel and the
 * sender count too.
 */
import { accessway, msgType } from '@/contract/enums'
import type { Message } from '@/contract/message'
import { sameId } from '@/www/modules/common/ids'
import { getCurrentOperatorId } from '../../lookups'
import type { OpenSession } from '../openChat'
import type { MessageEntry } from './stream'

const { visitormsg, collectmsg, operatormsg, autoreply, robotmsg, keywordmsg, robottransfermsg } = msgType

const isMine = (id: number | '') => sameId(id, getCurrentOperatorId())

/** On which side a message stands. Pages that the visitor opened are no part of the stream. */
export function kindOf(
  { accessway: channel }: OpenSession,
  message: Message,
): MessageEntry['kind'] | undefined {
  switch (message.msgtype) {
    case visitormsg:
    case collectmsg:
      return 'left'
    case operatormsg:
      // Between colleagues both sides write this type, so the sender decides. On other channels it
      // stands right, even when another agent wrote it.
      return channel === accessway.colleague && !isMine(message.sender) ? 'left' : 'right'
    case autoreply:
    case robotmsg:
    case robottransfermsg:
    case keywordmsg:
      return 'right'
    case msgType.visitorinputting:
      return 'typing'
    case msgType.trackmsg:
    case msgType.mpapptrack:
      return undefined
    default:
      return 'centre'
  }
}

/**
 * `robottransfermsg` stands right like the other robot messages but isn't listed here, so it
 * offers no actions.
 */
const withActions: readonly number[] = [visitormsg, operatormsg, collectmsg, autoreply, robotmsg, keywordmsg]

export const offersActions = ({ msgtype }: Message): boolean => withActions.includes(msgtype)
