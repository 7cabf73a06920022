/*
 * Decides how each entry of a left message is drawn: a change of status as a line in the centre,
 * the visitor's words on the left, replies and notes on the right. lookOf makes the choice from
 * the kind of the entry and gives nothing for kinds it doesn't know or contents without a body.
 * Bodies come from the readers that chat messages use, so both look alike.
 */
import { contentType } from '@/contract/enums'
import type { LeaveMessageEntry, LeaveSession } from '@/contract/leaveMessages'
import type { Message, MessageExtra, ReplyType } from '@/contract/message'
import { Main_MultiLang } from '@/www/i18n/main'
import { Leavemessage_MultiLang } from '@/www/i18n/main/leavemessage'
import { getOperatorAvatar, getOperatorName } from '@/www/shared/config/lookups'
import { getVisitorAvatar } from '@/www/shared/presentation'
import { avatarImage, ownPicture } from '@/www/shared/config/avatarImage'
import { bodyOf, type Body } from '@/www/shared/messages/body'
import type { Sender } from '@/www/shared/messages/senders'
import { orNothing, readMessage, replyTypeOf, type Readable } from '@/www/shared/messages/readMessage'
import { nameOrUnknown, usualPicture } from './visitor'

const VISITORS = 1
const REPLY = 2
/**
 * Compared with the state of an entry, not with its kind, where 3 is one of the status lines
 * below.
 */
const FAILED = 3

/** Changes of the status, by the kind of their line. */
const lines: Partial<Record<number, 'centermsg_1' | 'centermsg_2' | 'centermsg_3'>> = {
  3: 'centermsg_1',
  4: 'centermsg_2',
  5: 'centermsg_3',
}

interface Bubble {
  side: 'left' | 'right'
  sender: Sender
  body: Body
  replytype: ReplyType
  extra: MessageExtra
  failed: boolean
}

type Look = Bubble | { side: 'centre'; text: string }

/** The kinds of entries are their own, their contents those of messages. */
const asMessage = (entry: LeaveMessageEntry) => entry as unknown as Readable & Pick<Message, 'content'>

export const isByVisitor = ({ msgtype }: LeaveMessageEntry): boolean => msgtype === VISITORS

export const entryBody = (entry: LeaveMessageEntry): Body | undefined =>
  bodyOf(asMessage(entry), isByVisitor(entry))

/**
 * An agent's id comes first, with name and picture from the configuration. Without one the entry's
 * own nickname and avatar count, and an entry with neither, such as operatorid 0 and an empty
 * nickname, is shown as the system's.
 */
function senderOf({ operatorid, nickname, avatar }: LeaveMessageEntry): Sender {
  if (operatorid > 0)
    return { name: getOperatorName(operatorid), avatar: ownPicture(getOperatorAvatar(operatorid)) }
  if (nickname) return { name: nickname, avatar }
  return { name: Main_MultiLang.getLngStr('sysname'), avatar: avatarImage('system') }
}

/** How an entry looks; nothing for what can't be read. */
export function lookOf(item: LeaveSession, entry: LeaveMessageEntry): Look | undefined {
  // Looked up before the body is read, because such a line is made from its kind and the agent's
  // name alone.
  const line = lines[entry.msgtype]
  if (line)
    return { side: 'centre', text: Leavemessage_MultiLang.getLngStr(line, getOperatorName(entry.operatorid)) }
  const body = entryBody(entry)
  if (!body || (entry.msgtype !== REPLY && !isByVisitor(entry))) return undefined
  if (isByVisitor(entry)) {
    const name = nameOrUnknown(item.nickname)
    // An empty avatar counts as none, hence the || here. The visitor's general avatar is the last
    // resort, when there is no usual picture either.
    const avatar = item.avatar || (usualPicture(item) ?? getVisitorAvatar(item))
    return {
      side: 'left',
      sender: { name, avatar },
      body: named(entry, body),
      replytype: 0,
      extra: {},
      failed: false,
    }
  }
  return orNothing('buildRightMessage', () => {
    // The type of the reply is derived from the same extra that the bubble carries, so the two
    // can't disagree.
    const { extra } = readMessage(entry)
    const failed = entry.state === FAILED
    return { side: 'right', sender: senderOf(entry), body, replytype: replyTypeOf(extra), extra, failed }
  })
}

/** Here the form that visitors fill in has the name of the screen. */
function named({ contenttype }: LeaveMessageEntry, body: Body): Body {
  if (contenttype !== contentType.leaveform || body.form !== 'rows') return body
  // A copy with another title; the body passed in stays as it was. entryBody doesn't come through
  // here, so its callers get the form under its usual title.
  return { ...body, title: Leavemessage_MultiLang.getLngStr('left_menu_1') }
}
