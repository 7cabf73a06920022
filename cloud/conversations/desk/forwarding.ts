import { channelCan, channelTakes } from '@/contract/channelRules'
import { mayReply, serves } from '@/contract/conversationRights'
import { accessway, contentType } from '@/contract/enums'
import { plainAsMarkup } from '@/contract/plainAsMarkup'
import { ServiceError } from '@/contract/serviceError'
import type { ForwardTarget } from '@/contract/session'
import { mentions } from '@/contract/text/accents'
import type { Desk } from '../../office'
import { forEach } from './access'
import { areBothThere, colleaguesCalled, openColleagueChat, pairOf } from './colleagues'
import { inOrderForAll } from './inOrder'
import { visibleSessions } from './lists'
import { extraOf, withExtra } from '../chat/messages/forVisitor'
import { contentText } from '../chat/messages/messages'
import { namesOf } from '../chat/visitors/names'
import { sendMessage, type Outgoing } from './sending'
import { translatedContent } from './translating'
import { isExpired, isGone, isInReach } from '../chat/messages/reach'
import { newId } from '../chat/visitors/visits'

const MOST = 100

/** What can be said of a message before it is sent; `formatted` ones need a channel that shows links and pictures. */
interface Forwarded {
  contenttype: number
  formatted?: boolean
}

/** Whom the agent can forward such a message to, the latest conversations first; colleagues are found by their name. */
export function forwardTargets(
  desk: Desk,
  word: string,
  { contenttype: form, formatted }: Forwarded,
): ForwardTarget[] {
  const wanted = word.trim().toLowerCase()
  const takes = (channel: number) =>
    channelTakes(channel, form) && (!formatted || channelCan(channel, 'richText'))
  const talking = visibleSessions(
    desk,
    (session) =>
      !session.isblack &&
      mayReply(session, desk.agent) &&
      takes(session.accessway) &&
      isInReach(desk, session) &&
      !isExpired(desk, session) &&
      !isGone(desk, session) &&
      (session.accessway !== accessway.colleague || areBothThere(desk, session)) &&
      namesOf(desk, session).some((name) => mentions(name, wanted)),
  )
    .reverse()
    .slice(0, MOST)
  if (!wanted || !takes(accessway.colleague)) return talking
  const listed = new Set(talking.map(({ visitorid }) => visitorid))
  const others = colleaguesCalled(desk, wanted).map((id) => pairOf(desk.agent.id, id))
  return [...talking, ...others.filter(({ visitorid }) => !listed.has(visitorid))]
}

/** Which keys of a message's content its copy keeps. */
const copied: Partial<Record<number, string[]>> = {
  [contentType.txt]: ['content'],
  [contentType.img]: ['url', 'thumburl'],
  [contentType.file]: ['url', 'name', 'length'],
  [contentType.video]: ['url', 'thumburl', 'length'],
}

/**
 * Sends a copy as a new message of its own to each visitor, followed by the words, and both in the language that is named for
 * them. A note stays one, and so do they.
 */
export function forwardMessage(
  desk: Desk,
  text: string,
  visitorids: readonly string[],
  words: string,
  languages: Readonly<Record<string, string>> = {},
): void | Promise<void> {
  const given = JSON.parse(text) as Record<string, unknown> & { contenttype: number }
  const keys = copied[given.contenttype]
  if (!keys) throw new ServiceError('format_error')
  const note = Number(extraOf(text).replytype) === 1 && { extra: JSON.stringify({ replytype: 1 }) }
  const copy = { ...Object.fromEntries(keys.map((key) => [key, given[key]])), ...note }
  const parts: Part[] = [{ contenttype: given.contenttype, content: JSON.stringify(copy) }]
  if (words.trim())
    parts.push({
      contenttype: contentType.txt,
      content: contentText('txt', { content: plainAsMarkup(words), ...note }),
    })
  const spoken = [...new Set(visitorids.flatMap((id) => languages[id] ?? []))]
  const send = (partsFor: PartsFor) =>
    inOrderForAll(desk, visitorids, () => sendParts(desk, visitorids, partsFor))
  if (!spoken.length) return send(() => parts)
  return Promise.all(spoken.map((language) => partsIn(desk, parts, language))).then((all) =>
    send((id) => all[spoken.indexOf(languages[id] ?? '')] ?? parts),
  )
}

type Part = Pick<Outgoing, 'contenttype' | 'content'>
type PartsFor = (visitorid: string) => readonly Part[]

const partsIn = (desk: Desk, parts: readonly Part[], to_lang: string): Promise<Part[]> =>
  Promise.all(
    parts.map(async (part) => {
      const asked = withExtra(part.content, { ...extraOf(part.content), to_lang })
      return {
        ...part,
        content: (await translatedContent(desk, { ...part, content: asked })) ?? part.content,
      }
    }),
  )

function sendParts(desk: Desk, visitorids: readonly string[], partsFor: PartsFor): void {
  const colleagues = new Map(
    colleaguesCalled(desk, '').map((id) => [pairOf(desk.agent.id, id).visitorid, id]),
  )
  forEach(visitorids, (visitorid) => {
    const colleague = colleagues.get(visitorid)
    if (colleague) openColleagueChat(desk, colleague)
    // What colleagues pass on answers nothing that waits for whoever has the conversation.
    const session = desk.chat.live.get(visitorid)
    const about = session && serves(session, desk.agent) ? undefined : 0
    for (const part of partsFor(visitorid))
      sendMessage(desk, { ...part, visitorid, about, clientmsgid: newId() })
  })
}
