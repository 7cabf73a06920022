import { accessway, contentType, msgType, visitorStatus } from '@/contract/enums'
import type { Message } from '@/contract/message'
import type { Session } from '@/contract/session'
import type { OperatorInfo } from '@/contract/sharedConfig'
import { Main_MultiLang } from '@/www/i18n/main'
import { Chat_MultiLang } from '@/www/i18n/main/chat'
import { useTransport } from '@/www/common/requests/api'
import { mergeConfig } from '@/www/shared/config/config'

export const ME = 1
const COLLEAGUE = 2

const texts = (fields: readonly string[]) => Object.fromEntries(fields.map((field) => [field, '']))

/** A conversation of a web visitor that the agent serves. */
export const session = (visitorid: string, changes: Partial<Session> = {}): Session =>
  ({
    ...texts([
      'lastsid',
      'appname',
      'tagids',
      'stagids',
      'lastmsg',
      'nickname',
      'remark',
      'avatar',
      'iplocation',
    ]),
    visitorid,
    sessionid: `${visitorid}-1`,
    accessway: accessway.web,
    status: visitorStatus.chat,
    currentoperatorid: ME,
    currentoperatortype: 0,
    currentoperatorgid: 1,
    lastchatoid: ME,
    lastchatgid: 1,
    chatoperatorids: String(ME),
    istop: 0,
    unread: 0,
    vcount: 1,
    ocount: 1,
    waitreply: 0,
    isblack: false,
    maxseqid: 0,
    createtime: 1,
    lastmsgtime: 1,
    ...changes,
  }) as Session

export const ofColleague = (visitorid: string, changes: Partial<Session> = {}): Session =>
  session(visitorid, { currentoperatorid: COLLEAGUE, chatoperatorids: String(COLLEAGUE), ...changes })

/** A visitor's stored text. */
export const message = (visitorid: string, seqid: number, changes: Partial<Message> = {}): Message => ({
  msgid: String(seqid),
  clientmsgid: '',
  seqid,
  msgtype: msgType.visitormsg,
  contenttype: contentType.txt,
  content: JSON.stringify({ content: `text ${seqid}` }),
  createtime: seqid,
  visitorid,
  sender: '',
  receiver: '',
  state: 1,
  ...changes,
})

/**
 * Agent 1 without a host. `sent` holds what it was told or asked; calls are answered from `answers`, by the operation's
 * name.
 */
export async function signIn(rights = 'k1,k5,k6,k11') {
  const sent: [operation: string, ...args: unknown[]][] = []
  const answers: Record<string, (...args: never[]) => unknown> = { statisticUnreadData: () => [] }
  useTransport({
    send: (_object, operation, ...args) => void sent.push([operation, ...args]),
    invoke: async (_object, operation, ...args) => {
      sent.push([operation, ...args])
      return answers[operation]?.(...(args as never[]))
    },
  })
  await Promise.all([Main_MultiLang.load('cn'), Chat_MultiLang.load('cn')])
  const agent = (id: number, operatorname: string) => ({ id, operatorname, avatar: '', groupid: 1 })
  mergeConfig({
    OperatorInfo: agent(ME, 'mia') as OperatorInfo,
    OperatorList: [agent(ME, 'mia'), agent(COLLEAGUE, 'omar')],
    RolePermissions: rights,
    UserSetting: undefined,
  })
  return { sent, answers, told: (operation: string) => sent.filter(([name]) => name === operation) }
}
