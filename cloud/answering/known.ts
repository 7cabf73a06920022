import { contentType } from '@/contract/enums'
import { readPrompt } from '@/contract/models'
import { usualAnswering } from '@/contract/robots'
import type { SettingValue } from '@/contract/settings'
import { knowledgePrompt, referencePrompt } from '../models/prompts'
import { phraseFor } from '../robots/phrases'
import { robotOf } from '../robots/robots'
import type { FaqEntry } from '../knowledge/entries'
import { readSetting } from '../settings/records'
import type { Store } from '../store/store'
import { answersOf, anyAnswer, knowledgeOf, together } from './knowledge'
import type { Memory } from './memory'
import { namesAnother, namesIt } from './namedThings'
import { passagesFor, passagesNear } from './passages'
import { asksAnyPrice, asksPriceOrder } from './priceOrder'
import { answerSource, formatted, questions, text, type Reply } from './replies'
import { LONGEST_WITHOUT_NEED, type Writing } from './writing'
import { asksWhoAnswers, introduction } from '../words/itself'
import type { Want } from '../words/meaning/learnt'
import { isFarSurer, type Found } from '../words/meaning/textIndex'
import { languageOf, smallTalkIn } from '../words/smallTalk'

export interface Asked {
  /** Empty for anything but text. */
  text: string
  contenttype: number
  /** Of a picture or a voice message. */
  url?: string
  /** A question that was chosen from a list. */
  faqid?: number
  isChosen?: boolean
  /** The node whose message stands above the button that says it. */
  above?: string
  /** What was said before in the talk. */
  before?: Pick<Memory, 'said' | 'about' | 'told'>
}

type HotQuestion = SettingValue<'dialog_start'>['hotlist'][number]

/** The entry behind a question that is offered first. It may stand in a base that isn't used otherwise, or be gone. */
export const hotEntry = (store: Store, { id, rbid }: HotQuestion) =>
  id && rbid ? knowledgeOf(store, [Number(rbid)]).entries.get(Number(id)) : undefined

function askedHot(store: Store, robotid: number, asked: string) {
  const { hotlist } = readSetting(store, 'dialog_start', robotid)
  const hot = hotlist.find(({ question }) => question === asked)
  return hot && hotEntry(store, hot)
}

/** What of its knowledge comes nearest to a question, for a model that looks for the answer in it. */
export function nearestTo(store: Store, robotid: number, asked: string): string[] {
  const { kbs, kbset } = readSetting(store, 'dialog_prepare', robotid)
  const { faqs, passages } = knowledgeOf(
    store,
    kbs.map(({ id }) => Number(id)),
  )
  return [
    ...faqs.search(asked).map(({ entry }) => `${entry.question}\n${answersOf(entry)}`),
    ...passagesNear(passages, asked, kbset.recall ?? usualAnswering.recall).map(
      ({ entry }) => `${entry.title}\n${entry.text}`,
    ),
  ]
}

/** What its knowledge says to a message. */
export interface Known {
  /** An answer of which it is sure. */
  sure?: Reply
  /** The answer is to that very question. */
  isAsked?: boolean
  /** The entry that comes nearest, where it answers or is offered beside others that can be meant. */
  nearest?: Pick<Found<unknown>, 'score' | 'sureness'>
  /** Questions that come near, to choose from. */
  list?: Reply
  /** What is wanted that no company writes down. */
  want?: Want
}

export function known(store: Store, robotid: number, asked: Asked, lng?: string): Known {
  const { kbs, kbset } = readSetting(store, 'dialog_prepare', robotid)
  const set = { ...usualAnswering, ...kbset }
  const { showlabel } = readSetting(store, 'dialog_process', robotid)
  const writing = (source: number, found: readonly string[]): Writing => ({
    choice: set.aiset,
    system: [readPrompt(set.prompt || knowledgePrompt), referencePrompt, '参考资料：', ...found].join('\n\n'),
    asked: asked.text,
    rounds: set.contextrounds,
    source,
    showailabel: showlabel,
  })
  const knowledge = knowledgeOf(
    store,
    kbs.map(({ id }) => Number(id)),
  )
  const { faqs, entries } = knowledge
  const chosen = entries.get(asked.faqid ?? 0) ?? askedHot(store, robotid, asked.text)
  const { said, about, told } = asked.before ?? {}
  const heard = chosen
    ? { found: [{ entry: chosen, score: 1, sureness: Infinity }] }
    : faqs.hear(asked.text, 10, { said, about: entries.get(about ?? 0) })
  const { found } = heard
  const [best] = found
  const isAsked = best?.score === 1
  // Who would get the same answer a third time needs a person.
  const isStuck =
    !isAsked && best && best.score >= set.faqscore && told?.id === best.entry.id && told.times > 1
  const want = isStuck ? 'person' : isAsked || smallTalkIn(asked.text) ? undefined : heard.want
  if (!isAsked && asksWhoAnswers(asked.text)) {
    const line = introduction(robotOf({ store }, robotid)?.name ?? '', asked.text, lng)
    return { isAsked: true, sure: text(line, { faqsource: { source: answerSource.phrase } }) }
  }

  const offer = (list: typeof found) =>
    questions(
      phraseFor(set.faqclarifytip, languageOf(asked.text, lng)),
      list.slice(0, set.faqclarifycount).map(({ entry }) => entry),
    )
  const sayFrom = ({ id, question, answer }: FaqEntry): Reply | undefined => {
    const given = anyAnswer(answer)
    const faqsource = { source: answerSource.faq, id }
    if (given?.contenttype === '2') {
      const { url, thumburl } = given
      return { contenttype: contentType.img, content: { url, thumburl }, extra: { faqsource } }
    }
    if (given?.contenttype === '1') return formatted(given.content, { faqsource })
    const polished = given && {
      ...writing(answerSource.faq, [`${question}\n${given.content}`]),
      told: { answer: given.content, beside: [question, asked.text] },
      longest: LONGEST_WITHOUT_NEED,
    }
    return (
      given && { ...text(given.content, { faqsource }), ...(set.faqpolishenabled && { writing: polished }) }
    )
  }
  const near = set.faqclarifyenabled ? found.filter(({ score }) => score >= set.faqclarifyscore) : []
  const list = near.length ? offer(near) : undefined
  const fromPassages = passagesFor(knowledge, asked.text, set)
  const [passage] = fromPassages.meant
  if ((want === 'nothing' || want === 'greeting') && !passage) return { want }
  // What one thing costs doesn't tell which is the cheapest.
  const isRanking = asksPriceOrder(asked.text)
  const isOfOne = isRanking && best && ![best.entry.question, ...best.entry.similars].some(asksPriceOrder)
  const isPriceThere = isOfOne || asksAnyPrice(asked.text)
  const isNamedThere =
    !isAsked &&
    best &&
    passage &&
    (fromPassages.isByPrice ? isPriceThere : namesIt(asked.text, passage, best.entry))
  if (best && best.score >= set.faqscore && !isNamedThere) {
    if (set.faqclarifyenabled && !isAsked && (isOfOne || namesAnother(asked.text, best.entry)))
      return { nearest: best, want, list }
    const sure = sayFrom(best.entry)
    if (sure) return { isAsked, nearest: best, want, sure }
  }

  if (passage) {
    const faqsource = { source: answerSource.document, id: passage.id }
    const found = fromPassages.near.map(({ title, text }) => `${title}\n${text}`)
    return {
      want,
      sure: {
        ...text(together(fromPassages.meant), { faqsource }),
        writing: { ...writing(answerSource.document, found), given: found },
      },
    }
  }

  return { want, nearest: best && isFarSurer(best.sureness, 0) ? best : undefined, list }
}
