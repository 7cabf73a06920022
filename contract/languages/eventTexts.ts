import type { EventContents } from '../message'
import type cn from './main/main_cn.json'

/** What happened in a conversation, in one line. */
export interface EventLine {
  text?: string
  /** A notice of the service, which may be formatted; to be cleaned before it is drawn. */
  markup?: string
  /** Stands out behind the text. */
  marked?: string
  /** A summary, in a box below. */
  summary?: string
}

export type Event = keyof EventContents
export type Reader<E extends Event> = (
  content: EventContents[E],
  extra: { chatendtype?: number },
) => EventLine

type TextOf = (key: keyof typeof cn, ...values: unknown[]) => string

/** The reason with which the service itself blocks whoever writes too much; agents write their own. */
export const OVER_LIMIT = '消息超限'

/** Why somebody is blocked, as a reader of another language takes it. */
export const blockReason = (reason: string, getLngStr: TextOf): string =>
  reason === OVER_LIMIT ? getLngStr('blocked_over_limit') : reason

const reasons = ['string111', 'string127', 'string126'] as const

/**
 * What is told of each event; all others leave no line. Pages and exports read it, each with the texts of its language
 * (`getLngStr` of the main table) and its own answer to who "me" is.
 */
export function eventReaders(
  getLngStr: TextOf,
  isMe: (id: number | '') => boolean,
): { [E in Event]?: Reader<E> } {
  const nameOr = (nickname: string) => nickname || getLngStr('sysname')

  function transferred({
    sender,
    receiver,
    nickname,
    targetname,
    remark,
  }: EventContents['operatortransferchat']) {
    const name = nameOr(nickname)
    if (isMe(sender) && isMe(receiver))
      return remark ? getLngStr('string68', name, remark) : getLngStr('string67', name)
    return remark ? getLngStr('string73', name, targetname, remark) : getLngStr('string70', name, targetname)
  }

  function blocked({ isblack, nickname, reason, unheard }: EventContents['blacklist']) {
    if (unheard) return getLngStr('unheard')
    const name = nameOr(nickname)
    if (!isblack) return getLngStr('string118', name)
    return reason
      ? getLngStr('string119', name, blockReason(reason, getLngStr))
      : getLngStr('string117', name)
  }

  return {
    visitorrequestchat: () => ({ text: getLngStr('string72') }),
    operatordirectchat: ({ nickname }) => ({ text: getLngStr('string108', nickname) }),
    operatoracceptchat: ({ nickname }) => ({ text: getLngStr('string109', nickname) }),
    operatorclosechat: ({ nickname }) => ({ text: getLngStr('string110', nickname) }),
    robottooperator: ({ reason }) => ({ text: getLngStr(reasons[Number(reason)] ?? 'string111') }),
    systemclosechat: (_, { chatendtype }) => ({
      text: getLngStr(Number(chatendtype) === 10 ? 'string112' : 'string113'),
    }),
    visitorendchat: () => ({ text: getLngStr('string114') }),
    systemmsg: ({ content }) => ({ markup: content }),
    operatorinvitescore: ({ sender, nickname }) => ({
      text: getLngStr('string71', sender ? nickname : getLngStr('sysname')),
    }),
    operatortransferchat: (content) => ({ text: transferred(content) }),
    undomsg: ({ sender, nickname }) => ({
      text: isMe(sender) ? getLngStr('string115') : getLngStr('string66', nickname),
    }),
    sessionsummary: ({ nickname, summary }) =>
      summary ? { text: getLngStr('string116', nickname), summary } : {},
    blacklist: (content) => ({ text: blocked(content) }),
    formmenuclick: ({ content }) => ({ text: getLngStr('string122', content) }),
    chatautoback: () => ({ text: getLngStr('string74') }),
    offlineclosechat: ({ nickname }) => ({ text: getLngStr('string135', nickname) }),
    chatexplain: ({ content }) => ({ text: getLngStr('string138', '').trimEnd(), marked: `[${content}]` }),
  }
}
