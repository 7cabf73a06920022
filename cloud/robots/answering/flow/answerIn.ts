import { phoneIn } from '@/contract/contacts'
import { checkTypes, type RunningQuestion } from '@/contract/flows/dialogue/ask'
import { feedbackTypes, type RunningMessages } from '@/contract/flows/dialogue/message'
import type { FlowNodeType } from '@/contract/flows/dialogue/shapes'
import { targetKinds } from '@/contract/flows/dialogue/targets'
import type { Feedback } from '@/contract/flows/feedbacks'
import type { Led } from '@/contract/flows/shapes'
import { pressed } from '../../flows/feedbacks'
import { agrees, declines, isYes } from '@/cloud/language/words/agreeing'
import { mayAsk } from '@/cloud/language/words/asking'
import { countedIn, inUnitAsked, isAddressFor } from '@/cloud/language/words/counting'
import { inDigits } from '@/cloud/language/words/digits'
import { nameIn } from '@/cloud/language/words/names'
import { numbered } from '@/cloud/language/words/places'
import { refusesToTell } from '@/cloud/language/words/refusing'
import { proposesTime, timeIn } from '@/cloud/language/words/times'
import { saysWord } from '@/cloud/language/words/tokens'
import type { FlowNode } from './flowNodes'
import type { Surroundings } from './flowTurn'
import { matchPattern } from './pattern'

/** All that may stand around the name of a button in a wish for it. */
const aroundWish =
  /^(?:(?:hi|hello|你好|您好)[\s,，!！。.]*)?(?:please\s|(?:i (?:want|would like|need)|i['’]d like|can i)\s(?:to\s)?|那?我?就?(?:想要|想|要)?(?:[给給帮幫替]\p{Script=Han}{1,2}(?=报|預|预|订|訂|办|辦|买|買|租|约|約))?[请請]?)|吧?[\s。.!！~～]*$|\s?,?\bplease[\s.!]*$|\sfor\s(?:me|us|my|our|\d|two|tomorrow|today|next|this|(?:mon|tues|wednes|thurs|fri|satur|sun)day)\b[^?？]*$/giu

/** What is left of a wish that may name a button. */
export const wishIn = (text: string): string => text.replace(aroundWish, '')

/** The button or the intent of an open message that an answer means. */
export function feedbackIn(
  { feedbacks = [], feedbacktype, messages = [] }: RunningMessages,
  text: string,
  around: Surroundings,
): Led<Feedback> | undefined {
  if (feedbacktype === feedbackTypes.intents) {
    const meant = around.intentsIn(text)
    return feedbacks.find(({ id }) => meant.includes(Number(id)))
  }
  const yes = feedbacks.find(({ name }) => isYes(name))
  const no = feedbacks.find(({ name }) => declines(name))
  const said =
    pressed(feedbacks, text) ??
    feedbacks.find(({ name }) => saysWord(inDigits(text), inDigits(name), true)) ??
    numbered(feedbacks, text, messages.at(-1)?.buttons?.length) ??
    (isYes(text) ? yes : undefined)
  if (said || !yes || !no) return said
  return agrees(text) ? yes : declines(text) ? no : undefined
}

/** What a question takes of an answer, if that is one. */
export function valueIn(
  type: FlowNodeType,
  data: RunningQuestion,
  text: string,
  around: Surroundings,
): string | undefined {
  const said = text.trim()
  if (!said) return undefined
  if (type === 'askphone') return phoneIn(said) ?? phoneIn(inDigits(said))
  if (type === 'askname') return nameIn(said)?.name
  const { storagefield, storagetype, messagecontent } = data
  const value = checked(data, inUnitAsked(said, messagecontent), around)
  if (value === undefined || !storagefield || storagetype === targetKinds.variable) return value
  const counted = countedIn(value, messagecontent)
  return around.heldIn(storagefield, value) ?? (counted && around.heldIn(storagefield, counted))
}

/** What an open node takes of an answer, if that is one. */
export const takenBy = ({ type, data }: FlowNode, text: string, around: Surroundings): unknown =>
  type === 'message'
    ? feedbackIn(data as RunningMessages, text, around)
    : valueIn(type, data as RunningQuestion, text, around)

/** Whether only answers of some kind fit: what takes a mere mark takes anything, and nearly anything can be a name. */
export const hasForm = (node: FlowNode, around: Surroundings): boolean =>
  node.type !== 'askname' && takenBy(node, '?', around) === undefined

function checked(
  { checktype, entityid, checkrule = '', messagecontent }: RunningQuestion,
  said: string,
  around: Surroundings,
): string | undefined {
  if (checktype === checkTypes.entity) return around.entityIn(Number(entityid), said)
  if (checktype === checkTypes.pattern) {
    if (isAddressFor(said, messagecontent)) return undefined
    const counted = countedIn(said, messagecontent) ?? said
    return matchPattern(checkrule, counted) ?? matchPattern(checkrule, inDigits(said))
  }
  if (refusesToTell(said, messagecontent)) return undefined
  return mayAsk(said) && proposesTime(said) ? timeIn(said) : said
}
