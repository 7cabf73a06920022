/*
 * Turns stored messages into what a visitor's page draws. A message goes through forVisitor first,
 * then becomes an event, something the visitor said or something the company said; what fits none
 * of these is left out. Text and sender are worked out at the time of showing, so a later edit or
 * a new name of an agent appears in old messages too. Callers use toShown, which also takes care
 * of messages that can't be read.
 */
import { contentType, msgType } from '@/contract/enums'
import type { SentTemplate } from '@/contract/massSends'
import type { Answered, CommonContent, Message } from '@/contract/message'
import { fromCompany, fromVisitor } from '@/contract/messageSides'
import type { ShownAgent, ShownBody, ShownEvent, ShownMessage } from '@/contract/visitorLink'
import { extraOf, forVisitor, isRobots } from '@/cloud/conversations/chat/messages/forVisitor'
import { findMessage } from '@/cloud/conversations/chat/messages/messages'
import type { Office } from '../office'
import { shownRobot } from '@/cloud/robots/aiEmployees/robots'
import { shownStaff } from '@/cloud/platforms/officialStaff'
import { shownByLink } from '@/cloud/platforms/weChatService/links'
import { shownAgent, shownCompany, shownName } from '@/cloud/company/profile/shown'
import { answersInLanguage } from '@/cloud/language/languages/visitorTexts'

type Content = CommonContent & Record<string, unknown>

/**
 * The list of content types turned round, from code to name. Were two names to share a code, the
 * later one would win.
 */
export const formNames = new Map<number, ShownBody['form']>(
  Object.entries(contentType).map(([name, code]) => [code, name as ShownBody['form']]),
)

/**
 * Several types can make one event: a conversation ended by an agent, the system or the visitor
 * reads the same. A type that isn't here goes on to be drawn as a message of one side, or is
 * dropped.
 */
const events = new Map<number, ShownEvent['event']>([
  [msgType.operatoracceptchat, 'joined'],
  [msgType.operatordirectchat, 'joined'],
  [msgType.operatortransferchat, 'transferred'],
  [msgType.operatorclosechat, 'ended'],
  [msgType.systemclosechat, 'ended'],
  [msgType.offlineclosechat, 'ended'],
  [msgType.visitorendchat, 'ended'],
  [msgType.operatorinvitescore, 'inviteScore'],
  [msgType.undomsg, 'recalled'],
  [msgType.formmenuclick, 'chosen'],
])

/** Who is asked for a rating by rule, as after each conversation, isn't called back for it. */
const turnsToVisitor = ({ msgtype }: Message, { sender }: Content) =>
  msgtype === msgType.operatordirectchat || (msgtype === msgType.operatorinvitescore && !!sender)

/** A message as a page in this language draws it for its visitor; nothing for what is meant for agents only, or can't be read. */
export function toShown(office: Office, message: Message, lng: string): ShownMessage | undefined {
  // One message with broken JSON must not take the rest of a history with it, so it is logged by
  // its msgid and left out.
  try {
    return draw(office, message, lng)
  } catch (error) {
    office.log.error(`message ${message.msgid}`, error)
    return undefined
  }
}

function draw(office: Office, given: Message, lng: string): ShownMessage | undefined {
  // Everything below works on what forVisitor gives back, not on the stored message, so that notes
  // among agents end here.
  const message = forVisitor(given)
  if (!message) return undefined
  const content = JSON.parse(message.content) as Content
  const head = { id: message.seqid, clientmsgid: message.clientmsgid, time: message.createtime }
  const event = events.get(message.msgtype)
  if (event) {
    // The end of a conversation marked as unserved is kept from the visitor.
    if (event === 'ended' && extraOf(message.content).unserved) return undefined
    // Here the content is the text of what was chosen, not the name of a person.
    if (event === 'chosen') return { ...head, side: 'event', event, name: content.content as string }
    // A transfer names the agent it leads to, the other events the one who acted. This stored name
    // is the last resort, for events without a receiver.
    const name = event === 'transferred' ? content.targetname : content.nickname
    // A known agent is looked up by number and so appears under the present name, even after being
    // renamed.
    const known =
      // Who came by a link knows the agents as the one to whom it leads.
      (event === 'joined' ? shownByLink(office, message.visitorid) : undefined) ??
      (content.receiver ? shownAgent(office, Number(content.receiver)) : undefined)
    return {
      ...head,
      side: 'event',
      event,
      name: known?.name ?? (name ? shownName(office, String(name)) : ''),
      ...(turnsToVisitor(message, content) && { invites: true }),
    }
  }
  const body = toBody(message, content)
  if (fromVisitor.includes(message.msgtype))
    return { ...head, side: 'visitor', name: '', avatar: '', ...asAsked(body, lng) }
  // Neither side wrote it and it is no event, so there is nothing to draw.
  if (!fromCompany.includes(message.msgtype)) return undefined

  // What the page may have is picked by name; of the remaining marks only the two about AI are
  // looked at.
  const { buttons, fbbuttons, template, reply_msgid, edited_content, ...marks } = extraOf(message.content)
  // The quoted message goes through forVisitor as well. A reply to a note or a held message
  // therefore arrives without its quote, instead of giving it away.
  const answered = reply_msgid ? findMessage(office, message.visitorid, reply_msgid) : undefined
  const quoted = answered && forVisitor(answered)
  const { visitorid, sender } = message
  // Only an operator's message has an agent's number as its sender; 0 skips the search for staff.
  const agentid = message.msgtype === msgType.operatormsg ? Number(sender) : 0
  const staff =
    shownByLink(office, visitorid) ?? (agentid ? shownStaff(office, visitorid, agentid) : undefined)
  // Optional parts are added only when there is something in them, so a page can go by whether the
  // key is there.
  return {
    ...head,
    side: 'company',
    ...senderOf(office, message),
    ...body,
    ...(marks.aigenerated && marks.showailabel && { byAI: true }),
    ...(buttons?.length && { buttons }),
    ...(fbbuttons && { choices: fbbuttons.flatMap(({ button }) => button ?? []) }),
    ...(template && { template: templateFor(template) }),
    ...(quoted && {
      quote: {
        id: quoted.seqid,
        side: fromVisitor.includes(quoted.msgtype) ? 'visitor' : 'company',
        ...toBody(quoted, JSON.parse(quoted.content) as Content),
      },
    }),
    ...(edited_content && { edited: true }),
    ...(staff && { staff }),
  }
}

/** What was filled in, with the names of the fields that the visitor has read. */
function asAsked(body: ShownBody, lng: string): ShownBody {
  // The answers are JSON text inside the content, so they are parsed, put into the language and
  // made text again. Other forms pass through untouched.
  if (body.form !== 'form' && body.form !== 'leaveform') return body
  const rows = answersInLanguage(JSON.parse(body.content.content) as Answered[], lng)
  return { ...body, content: { ...body.content, content: JSON.stringify(rows) } } as ShownBody
}

/** What a button brings is told to whoever presses it. */
const templateFor = ({ components, values, filename }: SentTemplate): SentTemplate => ({
  components,
  values,
  filename,
})

/**
 * Also used for quotes, which thus show the edited text too. The extra is taken out whole, as it
 * holds marks for agents; draw adds back what visitors may see.
 */
function toBody({ contenttype, content }: Message, parsed: Content): ShownBody {
  const { extra: _, nickname: __, avatar: ___, sendertype: ____, ...shown } = parsed
  const edited = extraOf(content).edited_content
  if (edited) shown.content = edited
  return { form: formNames.get(contenttype), content: shown } as unknown as ShownBody
}

/**
 * Robots and agents are looked up in different places by the same field. Without a sender, or with
 * one who isn't found, the company itself speaks.
 */
function senderOf(office: Office, message: Message): ShownAgent {
  const { sender } = message
  const known = sender ? (isRobots(message) ? shownRobot : shownAgent)(office, sender) : undefined
  return known ?? shownCompany(office)
}
