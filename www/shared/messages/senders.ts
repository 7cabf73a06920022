import { msgType } from '@/contract/enums'
import type { Message } from '@/contract/message'
import { Main_MultiLang } from '@/www/i18n/main'
import { getOperatorProfile, getRobotProfile, isGroupChat } from '@/www/shared/config/lookups'
import { avatarImage, ownPicture } from '@/www/shared/config/avatarImage'
import { getVisitorAvatar, getVisitorTitle, type VisitorRecord } from '../presentation'
import { readMessage } from './readMessage'

export interface Sender {
  name: string
  avatar: string
}

const ROBOT = 1

/** Who stands on the left: the visitor, the member of a group who wrote, or the other colleague. */
export function leftSender(session: VisitorRecord, message: Message): Sender {
  const name = getVisitorTitle(session)
  if (!isGroupChat(session)) return { name, avatar: ownPicture(getVisitorAvatar(session)) }
  const member = readMessage(message).content
  return { name: member.nickname || name, avatar: member.avatar || avatarImage('unknown') }
}

function profileOf(
  { msgtype, sender, nickname }: Message,
  content: ReturnType<typeof readMessage>['content'],
) {
  const { nickname: name, avatar = '', sendertype } = content
  switch (msgtype) {
    case msgType.autoreply:
      if (!nickname || sendertype === undefined) return undefined
      return Number(sendertype) === ROBOT ? getRobotProfile(sender) : getOperatorProfile(sender)
    case msgType.operatormsg:
      return !sender && name ? { name, avatar } : getOperatorProfile(sender)
    case msgType.robotmsg:
      return getRobotProfile(sender)
    default:
      return undefined
  }
}

/** Who stands on the right: an agent, a robot, or the system. */
export function rightSender(message: Message): Sender {
  const { name, avatar } = profileOf(message, readMessage(message).content) ?? {
    name: Main_MultiLang.getLngStr('sysname'),
    avatar: avatarImage('system'),
  }
  return { name, avatar: ownPicture(avatar) }
}
