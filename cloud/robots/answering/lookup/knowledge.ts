import type { FaqAnswer } from '@/contract/knowledge'
import { linesOf } from '@/contract/text/markupWords'
import { entriesOf, isRow, revisionOf, type FaqEntry, type Passage } from '../../knowledge/entries'
import type { Store } from '@/cloud/ground/store/store'
import { goodsIn, type Good } from './goods'
import { TextIndex, type Found } from '@/cloud/language/words/meaning/textIndex'
import { smallTalkIn } from '@/cloud/language/words/smallTalk'

export interface Known {
  revision: string
  faqs: TextIndex<FaqEntry>
  passages: TextIndex<Passage>
  /** Of all tables and price lists. */
  goods: readonly Good[]
  entries: ReadonlyMap<number, FaqEntry>
}

/** Of the bases that were asked last; a company has few. */
const MOST_KEPT = 20
const kept = new WeakMap<Store, Map<string, Known>>()

/** What stands in some knowledge bases, ready to be searched; read anew when one of them has changed. */
export function knowledgeOf(store: Store, baseIds: readonly number[]): Known {
  const ids = baseIds.toSorted((a, b) => a - b)
  const known = kept.get(store) ?? new Map<string, Known>()
  kept.set(store, known)
  const key = ids.join()
  const revision = ids.length ? revisionOf(store, ids) : ''
  const before = known.get(key)
  known.delete(key)
  const now = before?.revision === revision ? before : read(store, ids, revision, before)
  known.set(key, now)
  if (known.size > MOST_KEPT) known.delete(known.keys().next().value!)
  return now
}

/** All that an entry may answer, as somebody reads it. */
export const answersOf = ({ answer }: FaqEntry): string =>
  answer
    .filter((one) => one.contenttype !== '2')
    .map(({ contenttype, content }) => (contenttype === '1' ? linesOf(content, '[IMG]') : content))
    .join('\n')

const faqIndex = () =>
  new TextIndex<FaqEntry>([], { asked: ({ question, similars }) => [question, ...similars], told: answersOf })

/** How far the headings of a passage go; those of a row tell what it is as well. */
const headOf = (passage: Passage) => (isRow(passage) ? 0 : passage.text.indexOf('\n') + 1)

const headingOf = (passage: Passage) => passage.text.slice(0, headOf(passage))

const passageIndex = (isAlike = isRow) =>
  new TextIndex<Passage>([], {
    asked: (passage) => [headingOf(passage)],
    told: (passage) => passage.text.slice(headOf(passage)),
    isRow: isAlike,
  })

/** The passage that is meant. Those under one heading are alike but for some words, so that these decide between them. */
export function passageMeant(found: readonly Found<Passage>[], asked: string): Passage | undefined {
  const first = found[0]?.entry
  if (!first || !headOf(first)) return first
  const beside = found.flatMap(({ entry }) =>
    entry.title === first.title && headingOf(entry) === headingOf(first) ? [entry] : [],
  )
  if (beside.length === 1) return first
  const among = passageIndex(() => true)
  among.fill(beside)
  return among.search(asked, 1)[0]?.entry
}

/** Rows as one text, in which lines of a price list have their headings once. */
export const together = (rows: readonly Passage[]): string =>
  rows
    .flatMap(({ text }, place) => {
      const [head, ...lines] = text.split('\n')
      const before = rows[place - 1]?.text.split('\n') ?? []
      if (lines.length && head === before[0]) return lines
      return place && before.length + lines.length > 1 ? ['', text] : text
    })
    .join('\n')

function read(store: Store, ids: readonly number[], revision: string, before?: Known): Known {
  const { faqs, passages } = ids.length ? entriesOf(store, ids) : { faqs: [], passages: [] }
  const now = {
    revision,
    faqs: before?.faqs ?? faqIndex(),
    passages: before?.passages ?? passageIndex(),
    goods: goodsIn(passages.filter(isRow), before?.goods),
    entries: new Map(faqs.map((faq) => [faq.id, faq])),
  }
  now.faqs.fill(faqs)
  now.passages.fill(passages)
  return now
}

/** Without entries that a text can't ask for: small talk asks for none but those in which the company answers it itself. */
export function askedIn(found: Found<FaqEntry>[], text: string): Found<FaqEntry>[] {
  const talk = smallTalkIn(text)
  if (!talk) return found
  return found.filter(
    ({ entry, score }) =>
      score === 1 || [entry.question, ...entry.similars].some((question) => smallTalkIn(question) === talk),
  )
}

/** One of the answers to a question. */
export const anyAnswer = (answers: readonly FaqAnswer[]): FaqAnswer | undefined =>
  answers[Math.floor(Math.random() * answers.length)]
