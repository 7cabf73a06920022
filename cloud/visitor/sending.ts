/*
 * Carries out what a visitor's page asks for beyond reading: messages, forms, menu buttons,
 * ratings, the call for a person. Every exported function but rate passes through admit first,
 * which throws before anything is stored. The storing itself is left to functions of other
 * folders; the message they give back goes to acknowledge, which sends it to the visitor's open
 * pages. Where an act can change what the page offers next, tellState follows, after the message.
 */
import type { Message } from '@/contract/message'
import { missingInRating } from '@/contract/ratingRules'
import { ServiceError } from '@/contract/serviceError'
import type { FromVisitorPage } from '@/contract/visitorRequests'
import { askForPerson } from '@/cloud/robots/answering/live/person'
import { tellUnheard } from '@/cloud/conversations/blacklist/blocking'
import { visitorRates, visitorWrites } from '@/cloud/conversations/chat/visitorActions'
import { leaveForm } from '@/cloud/crm/leaveMessages/leaving'
import { actAsCustomer } from '@/cloud/platforms/incoming/acts'
import { chooseAnswer, fillIn } from '@/cloud/crm/visitorForms/answering'
import { answerButton } from '@/cloud/conversations/widgets/pressing'
import { requestUnasked } from './arrival'
import type { Caller } from './door'
import { visitorFeatures } from './features'
import { mayWrite } from './mayWrite'
import { sentContent } from './sentContent'
import { toShown } from './shown'
import { tellState } from './state'
import { noteSent } from '@/cloud/ground/files/unsentFiles'

/**
 * Picks the one kind of frame out of the union, so that each function takes just the fields which
 * that kind has.
 */
type Frame<Kind extends FromVisitorPage['kind']> = Extract<FromVisitorPage, { kind: Kind }>

/** Takes a message, unless there are too many. */
export function send(caller: Caller, visitorid: string, { clientmsgid, body }: Frame<'send'>): void {
  const { office } = caller
  admit(caller, visitorid)
  // Filled-in forms are stored by functions of their own and change the state of the chat, so the
  // page is told both the message and the new state. Whatever gets past this branch is a plain
  // body, the only kind that sentContent takes.
  if (body.form === 'leaveform' || body.form === 'form') {
    const stored =
      body.form === 'form'
        ? fillIn(office, visitorid, body, clientmsgid)
        : leaveForm(office, visitorid, body, clientmsgid)
    acknowledge(caller, visitorid, stored)
    requestUnasked(office, visitorid)
    return tellState(caller, visitorid)
  }
  // Noting the file and writing the message belong to one write: sentContent can still throw for a
  // file that isn't there, after noteSent has run.
  const stored = office.store.write(() => {
    if ('file' in body) noteSent(office, body.file)
    return visitorWrites(office, visitorid, { ...sentContent(office, body), clientmsgid })
  })
  acknowledge(caller, visitorid, stored)
}

/** Takes the answer to the question before the conversation, from a page in this language. */
export function choose(caller: Caller, visitorid: string, { answer }: Frame<'choose'>, lng: string): void {
  const { office } = caller
  admit(caller, visitorid)
  // The answer comes as the words read on the page, so the language is needed to find which choice
  // they stand for.
  chooseAnswer(office, visitorid, answer, lng)
  requestUnasked(office, visitorid)
  tellState(caller, visitorid)
}

/** Takes what a platform's customer does beside writing. */
export function act(caller: Caller, visitorid: string, frame: Frame<'act'>): void {
  admit(caller, visitorid)
  const stored = actAsCustomer(caller.office, visitorid, frame.act, frame.clientmsgid)
  // Some acts leave no message behind, and then there is nothing to show.
  if (stored) acknowledge(caller, visitorid, stored)
}

/** Answers a button of the menu above the text box, from a page in this language. */
export function press(caller: Caller, visitorid: string, pressed: Frame<'press'>, lng: string): void {
  admit(caller, visitorid)
  answerButton(caller.office, visitorid, pressed, lng)
}

/** Brings an agent where an AI employee answers. */
export function askPerson(caller: Caller, visitorid: string): void {
  admit(caller, visitorid)
  askForPerson(caller.office, visitorid)
}

/**
 * The second allowance, counted by visitor and address, is drawn on only once the visitor's own is
 * refused; either is enough. Both come before mayWrite, so the tries of somebody blocked use up
 * their share too. Who is blocked gets the error only after tellUnheard has run.
 */
function admit({ office, guard, origin }: Caller, visitorid: string): void {
  const isWithinShare = guard.fewMessages.take([visitorid]) || guard.messages.take([visitorid, origin.ip])
  if (!isWithinShare) throw new ServiceError('ratelimit_error')
  if (mayWrite(office, visitorid, origin.ip)) return
  tellUnheard(office, visitorid)
  throw new ServiceError('block_error')
}

/**
 * Doesn't go through admit. What a rating must contain is read from the present settings: a low
 * score may need a remark, for instance. The state is told last, so that mayRate is worked out
 * with this rating counted.
 */
export function rate(caller: Caller, visitorid: string, frame: Frame<'rate'>): void {
  const { clientmsgid, rating, invitation } = frame
  const { office } = caller
  if (missingInRating(visitorFeatures(office).rating, rating)) throw new ServiceError('param_error')
  acknowledge(caller, visitorid, visitorRates(office, visitorid, rating, clientmsgid, invitation))
  tellState(caller, visitorid)
}

/** Every open page of the visitor gets the stored copy, which tells the sender that it arrived. */
function acknowledge({ office, lines }: Caller, visitorid: string, stored: Message): void {
  // Drawn once for each language asked for, as one visitor can have pages open in several.
  lines.tell(visitorid, (lng) => ({ kind: 'message', message: toShown(office, stored, lng)! }))
}
