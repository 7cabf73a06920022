import { contentType } from '@/contract/enums'
import { readPrompt } from '@/contract/models'
import { usualAnswering } from '@/contract/robots'
import type { SettingValue } from '@/contract/settings'
import { knowledgePrompt, referencePrompt } from '@/cloud/language/models/prompts'
import { goodsMeant, keysOf, type Good } from './goods'
import { phraseFor } from '../../aiEmployees/phrases'
import { robotOf } from '../../aiEmployees/robots'
import type { FaqEntry, Passage } from '../../knowledge/entries'
import { readSetting } from '@/cloud/ground/settings/records'
import type { Store } from '@/cloud/ground/store/store'
import { boundIn, soughtByPrice } from './byPrice'
import { answersOf, anyAnswer, askedIn, knowledgeOf, together } from './knowledge'
import type { Memory } from '../memory'
import { namesAnother, saysAgain } from './namedThings'
import { passagesFor, passagesNear, rowsFor } from './passages'
import { answerSource, formatted, questions, text, type Reply } from '../replies'
import { LONGEST_WITHOUT_NEED, type Writing } from '../models/writing'
import { asksWhoAnswers, introduction } from '@/cloud/language/words/itself'
import type { Want } from '@/cloud/language/words/meaning/learnt'
import { isFarSurer, type Found } from '@/cloud/language/words/meaning/textIndex'
import { languageOf, smallTalkIn } from '@/cloud/language/words/smallTalk'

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
  before?: Pick<Memory, 'said' | 'about' | 'told' | 'goods'>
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

/** So much of a message must name goods, so that the talk is about them from then on. */
const LEAST_SHARE = 0.2

/** The goods that a message names, whatever is asked of them. */
export function goodsNamed(store: Store, robotid: number, said: string): string[] | undefined {
  const { kbs } = readSetting(store, 'dialog_prepare', robotid)
  const { goods } = knowledgeOf(
    store,
    kbs.map(({ id }) => Number(id)),
  )
  const meant = goodsMeant(goods, said)
  return meant.share >= LEAST_SHARE ? keysOf(meant.goods) : undefined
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

/** Who is told in vain what something costs of which they talk isn't misled. */
const LESS_FOR_KNOWN = 0.05
/** Nor is who says little else than what it is. */
const LESS_FOR_NAMED = 0.15
const WELL_NAMED = 0.4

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
  const { said, about, told, goods } = asked.before ?? {}
  const talk = smallTalkIn(asked.text)
  const ofRows = chosen || talk ? undefined : rowsFor(knowledge.goods, asked.text, { said, goods })
  const ofPassages = passagesFor(knowledge.passages, asked.text, set)
  const beside = [ofRows, ofPassages].map((one) => one?.sureness ?? -Infinity)
  const heard = chosen
    ? { found: [{ entry: chosen, score: 1, sureness: Infinity }], beside: [0, 0] }
    : faqs.hear(asked.text, 10, { said, about: entries.get(about ?? 0), rest: ofRows?.rest }, beside)
  const found = askedIn(heard.found, asked.text)
  const [best] = found
  const isAsked = best?.score === 1
  // Who says the same again, and would get the same answer a third time, needs a person.
  const isStuck =
    !isAsked &&
    best &&
    best.score >= set.faqscore &&
    told?.id === best.entry.id &&
    told.times > 1 &&
    saysAgain(asked.text, said ?? '')
  const [rowScore = 0, passageScore = 0] = heard.beside
  const isNamed = ofRows?.rest !== undefined && rowScore >= set.faqclarifyscore
  const isOver = heard.want === 'nothing' || heard.want === 'greeting'
  const want = isStuck ? 'person' : isAsked || talk || (isOver && isNamed) ? undefined : heard.want
  if (!isAsked && asksWhoAnswers(asked.text)) {
    const line = introduction(robotOf({ store }, robotid)?.name ?? '', asked.text, lng)
    return { isAsked: true, sure: text(line, { faqsource: { source: answerSource.phrase } }) }
  }

  const isFew = rowScore >= set.faqclarifyscore && (ofRows?.goods.length ?? 0) <= set.faqclarifycount
  const ofGoods = isFew ? (ofRows?.goods ?? []) : []
  const listOf = (choices: { id: number; question: string; score: number }[]) => {
    const near = choices
      .filter(({ score }) => set.faqclarifyenabled && score >= set.faqclarifyscore)
      .toSorted((one, other) => other.score - one.score)
      .slice(0, set.faqclarifycount)
    const tip = phraseFor(set.faqclarifytip, languageOf(asked.text, lng))
    return near.length ? { ...questions(tip, near), goods: keysOf(ofGoods) } : undefined
  }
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
      told: given.content,
      longest: LONGEST_WITHOUT_NEED,
    }
    return (
      given && { ...text(given.content, { faqsource }), ...(set.faqpolishenabled && { writing: polished }) }
    )
  }
  const sayPassages = (passages: readonly Passage[], goods: readonly Good[] = []): Reply => {
    const faqsource = { source: answerSource.document, id: passages[0]!.id }
    const given = [...new Set([...passages, ...ofPassages.near])].map(
      ({ title, text }) => `${title}\n${text}`,
    )
    return {
      ...text(together(passages), { faqsource }),
      writing: { ...writing(answerSource.document, given), isGiven: true },
      goods: keysOf(goods),
    }
  }

  const first = Math.max(best?.score ?? 0, rowScore, passageScore)
  // What one thing costs doesn't tell which is the cheapest.
  const isOfOne =
    !isAsked &&
    soughtByPrice(asked.text) !== undefined &&
    !(best && [best.entry.question, ...best.entry.similars].some(soughtByPrice))
  const isNamedWell = ofRows !== undefined && ofRows.share >= WELL_NAMED
  const least = set.score - (ofRows?.isAny ? 0 : isNamedWell ? LESS_FOR_NAMED : LESS_FOR_KNOWN)
  const isOfRows = isOfOne && (rowScore < first || boundIn(asked.text) !== undefined)
  const isSureOfRows = rowScore >= (isOfRows ? set.faqclarifyscore : rowScore === first ? least : 1)
  // Where nothing costs so little, no other answer is sought.
  if (ofRows && isSureOfRows)
    return { want, ...(ofRows.rows.length && { sure: sayPassages(ofRows.rows, ofRows.goods) }) }
  if (ofPassages.meant && passageScore === first) return { want, sure: sayPassages([ofPassages.meant]) }

  // First customers ask what is usual, later also what nobody wrote down: then one choice must be halfway to an answer.
  const leastOfFirst = said ? (set.faqclarifyscore + set.faqscore) / 2 : set.faqclarifyscore
  const near = best && best.score >= leastOfFirst ? found : []
  const list = listOf([
    ...near.map(({ entry: { id, question }, score }) => ({ id, question, score })),
    ...ofGoods.map(({ name }) => ({ id: 0, question: name, score: rowScore })),
  ])
  if (want === 'nothing' || want === 'greeting') return { want }
  if (best && best.score === first && best.score >= set.faqscore) {
    if (set.faqclarifyenabled && !isAsked && (isOfOne || namesAnother(asked.text, best.entry)))
      return { nearest: best, want, list }
    const sure = sayFrom(best.entry)
    if (sure) return { isAsked, nearest: best, want, sure }
  }
  return { want, nearest: best && isFarSurer(best.sureness, 0) ? best : undefined, list }
}
