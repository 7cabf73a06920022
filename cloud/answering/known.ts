import { contentType } from '@/contract/enums'
import { readPrompt } from '@/contract/models'
import { usualAnswering } from '@/contract/robots'
import type { SettingValue } from '@/contract/settings'
import { knowledgePrompt, referencePrompt } from '../models/prompts'
import { phraseFor } from '../robots/phrases'
import { robotOf } from '../robots/robots'
import { readSetting } from '../settings/records'
import type { Store } from '../store/store'
import { answersOf, anyAnswer, entriesFor, knowledgeOf, together } from './knowledge'
import { namesAnother, namesIt } from './namedThings'
import { passagesFor, passagesNear } from './passages'
import { asksAnyPrice, asksPriceOrder } from './priceOrder'
import { answerSource, formatted, questions, text, type Reply } from './replies'
import { LONGEST_WITHOUT_NEED, type Writing } from './writing'
import { price } from './words/asking'
import { asksWhoAnswers, introduction } from './words/itself'
import { meantBy, type Found } from './meaning/textIndex'
import { languageOf } from './words/smallTalk'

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
  const found = chosen ? [{ entry: chosen, score: 1, sureness: Infinity }] : entriesFor(faqs, asked.text, 10)
  const [best] = found
  const isAsked = best?.score === 1
  if (!isAsked && asksWhoAnswers(asked.text)) {
    const line = introduction(robotOf({ store }, robotid)?.name ?? '', asked.text, lng)
    return { isAsked: true, sure: text(line, { faqsource: { source: answerSource.phrase } }) }
  }

  const offer = (list: typeof found) =>
    questions(
      phraseFor(set.faqclarifytip, languageOf(asked.text, lng)),
      list.slice(0, set.faqclarifycount).map(({ entry }) => entry),
    )
  const told = passagesFor(knowledge, asked.text, set)
  const [passage] = told.meant
  // What one thing costs doesn't tell which is the cheapest.
  const isRanking = asksPriceOrder(asked.text)
  const isOfOne = isRanking && best && ![best.entry.question, ...best.entry.similars].some(asksPriceOrder)
  const near = found.filter(({ score }) => score >= set.faqclarifyscore)
  const isAnyPrice = asksAnyPrice(asked.text)
  const prices = isAnyPrice ? near.filter(({ entry }) => price.test(entry.question)) : []
  const isPriceThere = isOfOne || (isAnyPrice && prices.length < 2)
  const isNamedThere =
    !isAsked && best && passage && (told.isByPrice ? isPriceThere : namesIt(asked.text, passage, best.entry))
  if (best && best.score >= set.faqscore && !isNamedThere) {
    // One word can mean several questions alike.
    const isUnsure =
      isOfOne || prices.length > 1 || meantBy(found).length > 1 || namesAnother(asked.text, best.entry)
    if (set.faqclarifyenabled && !isAsked && isUnsure)
      return { nearest: best, list: offer(prices.length > 1 ? prices : near) }
    const given = anyAnswer(best.entry.answer)
    const faqsource = { source: answerSource.faq, id: best.entry.id }
    if (given?.contenttype === '2') {
      const { url, thumburl } = given
      const picture = { contenttype: contentType.img, content: { url, thumburl }, extra: { faqsource } }
      return { isAsked, nearest: best, sure: picture }
    }
    if (given?.contenttype === '1')
      return { isAsked, nearest: best, sure: formatted(given.content, { faqsource }) }
    if (given) {
      const { question } = best.entry
      const polished = {
        ...writing(answerSource.faq, [`${question}\n${given.content}`]),
        told: { answer: given.content, beside: [question, asked.text] },
        longest: LONGEST_WITHOUT_NEED,
      }
      return {
        isAsked,
        nearest: best,
        sure: {
          ...text(given.content, { faqsource }),
          ...(set.faqpolishenabled && { writing: polished }),
        },
      }
    }
  }

  if (passage) {
    const faqsource = { source: answerSource.document, id: passage.id }
    const found = told.near.map(({ title, text }) => `${title}\n${text}`)
    return {
      sure: {
        ...text(together(told.meant), { faqsource }),
        writing: { ...writing(answerSource.document, found), given: found },
      },
    }
  }

  return { list: set.faqclarifyenabled && near.length ? offer(near) : undefined }
}
