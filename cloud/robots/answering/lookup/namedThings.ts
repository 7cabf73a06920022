import { sharedEnds } from '@/contract/text/sharedEnds'
import type { FaqEntry, Passage } from '../../knowledge/entries'
import { answersOf } from './knowledge'
import type { Found } from '@/cloud/language/words/meaning/textIndex'
import { likeness, meaningOf, weightOf } from '@/cloud/language/words/meaning/learnt'
import { signsIn } from '@/cloud/language/words/meaning/signs'
import { END, tokensOf } from '@/cloud/language/words/tokens'

const wordsIn = (...texts: string[]) => new Set(tokensOf(texts.join('\n')).filter((word) => word !== END))

const weigh = (words: readonly string[]) => words.reduce((sum, word) => sum + weightOf(word) ** 2, 0)

/** So much more of what is asked for must be named. */
const NAMED_MORE = 0.15

/** By what the words that stand in one text alone say more of what is asked for than those that stand in the other alone. */
function namedMore(words: readonly string[], one: ReadonlySet<string>, other: ReadonlySet<string>): number {
  const onlyIn = (here: ReadonlySet<string>, there: ReadonlySet<string>) =>
    weigh(words.filter((word) => here.has(word) && !there.has(word)))
  return onlyIn(one, other) - onlyIn(other, one)
}

/** Passages whose scores differ by less can be meant alike. */
const NEAR = 0.15

/** What was found, with the passage first that names what is asked for, such as a place, where others are as near. */
export function namedFirst(found: readonly Found<Passage>[], asked: string): readonly Found<Passage>[] {
  const [first, ...others] = found
  if (!first) return found
  const words = [...wordsIn(asked)]
  let named = first
  for (const one of others) {
    const isNear = first.score - one.score <= NEAR
    if (isNear && namedMore(words, wordsIn(one.entry.text), wordsIn(named.entry.text)) > NAMED_MORE)
      named = one
  }
  return [named, ...found.filter((one) => one !== named)]
}

/** Below this two words mean different things. */
const LEAST_ALIKE = 0.45

/** So many words must be the same, and at most one more may differ. */
const LEAST_SAME = 2

/** Ways to ask for a price, which say the same whatever it is the price of. */
const anyPrice = /多少钱|几多钱|什么价[格位钱]?|价格?(?:是|要)?多少|怎么(?:收费|卖)/g

/** "What price?" is "How much?", and names no other thing. */
const asking = /^(?:[什么怎多少几哪谁吗]|how|what|when|where?|which|who|why|any)$/

/** A word that weighs less, such as "可以" or "the", is none for a thing. */
const LEAST_NAMED = 0.23

/** Whether somebody says only what they said before, but for words that name nothing. */
export function saysAgain(text: string, before: string): boolean {
  const said = wordsIn(before)
  return [...wordsIn(text)].every((word) => said.has(word) || weightOf(word) < LEAST_NAMED)
}

/** What two questions have in each other's place, where all around it is the same. */
function insteadIn(asked: string, question: string): [string[], string[]] | undefined {
  const [one, other] = [asked, question].map((text) =>
    tokensOf(text.replace(anyPrice, '多少钱')).filter((word) => word !== END),
  )
  const [from, behind] = sharedEnds(one!, other!)
  const [named, known] = [one!, other!].map((words) => words.slice(from, words.length - behind))
  const same = from + behind
  const isAlike =
    same >= LEAST_SAME && [named!, known!].every(({ length }) => length > 0 && length <= same + 1)
  return isAlike ? [named!, known!] : undefined
}

/**
 * Whether somebody asks just what an entry answers, but of another thing: "What time is dinner?" isn't answered by the hours of
 * breakfast, unless these tell of dinner too.
 */
export function namesAnother(asked: string, entry: FaqEntry): boolean {
  const told = wordsIn(answersOf(entry))
  return [entry.question, ...entry.similars].some((question) => {
    const [named, known] = insteadIn(asked, question) ?? []
    if (!named || !known || named.some((word) => told.has(word))) return false
    if (named.every((word) => weightOf(word) < LEAST_NAMED)) return false
    if ([...named, ...known].some((word) => asking.test(word))) return false
    return likeness(meaningOf(named.flatMap(signsIn)), meaningOf(known.flatMap(signsIn))) < LEAST_ALIKE
  })
}
