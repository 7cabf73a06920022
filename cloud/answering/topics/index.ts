import { advice } from './advice'
import { asking } from './asking'
import { banking } from './banking'
import { beauty } from './beauty'
import { bodyCare } from './bodyCare'
import { clothing } from './clothing'
import { company } from './company'
import { events } from './events'
import { everyday } from './everyday'
import { food } from './food'
import { goods } from './goods'
import { health } from './health'
import { home } from './home'
import { learning } from './learning'
import { leisure } from './leisure'
import { medical } from './medical'
import { money } from './money'
import { orders } from './orders'
import { papers } from './papers'
import { people } from './people'
import { pets } from './pets'
import { places } from './places'
import { property } from './property'
import { quiet } from './quiet'
import { sayings } from './sayings'
import { shopping } from './shopping'
import { spelled } from './spelled'
import { technology } from './technology'
import { time } from './time'
import { together } from './together'
import { trades } from './trades'
import { travel } from './travel'
import { vehicles } from './vehicles'
import { isHan, tokensOf } from '../tokens'

/** Something that customers of any trade speak of. Its words mean the same: Chinese ones, then English ones. */
export interface Topic {
  name: string
  /** The circles in which it stands, with how near to it that brings whatever else is in them. */
  near: Map<string, number>
  /** How much it says about what a question is about. */
  weight: number
  /** The field that it belongs to; nothing for what people of any trade say. */
  field: string
}

interface Step {
  next: Map<string, Step>
  /** What the words up to here mean; nothing much where the list is empty. */
  means?: Topic[]
}

const start: Step = { next: new Map() }

function add(words: string, topic?: Topic): void {
  let step = start
  for (const token of tokensOf(words)) {
    let next = step.next.get(token)
    if (!next) step.next.set(token, (next = { next: new Map() }))
    step = next
  }
  step.means ??= []
  if (topic && !step.means.includes(topic)) step.means.push(topic)
}

for (const word of quiet.split(/\s+/)) add(word)

/** How near to each other topics are that stand together, and those that only hang together. */
const NEXT = 0.6
const TOGETHER = 0.45

const topics = new Map<string, Topic>()

/**
 * Each paragraph is a topic: its Chinese words, then the English ones. One that begins with "~" is near to those above it.
 */
function addTopics(text: string, field = '', weight = 1): void {
  let family = ''
  for (const paragraph of text.trim().split(/\n\s*\n/)) {
    const [chinese = '', english = ''] = paragraph.replace(/^~/, '').split('|')
    const words = [...chinese.trim().split(/\s+/), ...english.split(',')]
    if (!paragraph.startsWith('~')) family = `&${words[0]}`
    const name = `#${words[0]}`
    const topic = topics.get(name) ?? { name, near: new Map(), weight, field }
    topic.field ||= field
    topic.near.set(family, NEXT)
    topics.set(name, topic)
    for (const word of words) add(word.trim(), topic)
  }
}

/** What companies of one field tell apart comes first: among them, the wider topics say little. */
addTopics(bodyCare)

const OF_ASKING = 0.6
addTopics(asking, '', OF_ASKING)
for (const text of [goods, money, orders, papers, people, places, time, everyday]) addTopics(text)
const fields = {
  advice: [advice, banking],
  clothing: [clothing],
  company: [company],
  events: [events],
  food: [food],
  health: [health, medical, beauty],
  home: [home, trades, property],
  learning: [learning],
  leisure: [leisure],
  pets: [pets],
  shopping: [shopping],
  technology: [technology],
  travel: [travel],
  vehicles: [vehicles],
}
for (const [field, texts] of Object.entries(fields)) for (const text of texts) addTopics(text, field)

/** Where the table has "0", any number may stand. */
const ANY_NUMBER = '0'
const numerals = new Set(
  tokensOf(
    'two three four five six seven eight nine ten eleven twelve fifteen twenty thirty fifty hundred 一二两三四五六七八九十百千万半',
  ),
)
const isNumber = (token: string) => (token >= '0' && token < ':') || numerals.has(token)

/** What may stand between the words of the table: who can "bring back" a car can "bring it back". */
const between = new Set(
  `the a an my your our this that it its them these those some any me us his her their one really just please
  的 了 我 你 这 那 个 一 下 把 给 们 它 过 您 他 她 能 要 还 就 都 有 点 些 到`.split(/\s+/),
)
const MOST_BETWEEN = 2

/** The longest words of the table at a place of a text. */
export function meantAt(
  tokens: readonly string[],
  place: number,
): { length: number; means: Topic[] } | undefined {
  let found: ReturnType<typeof meantAt>
  const follow = (step: Step, at: number, skipped = 0): void => {
    const length = at - place
    const isWhole = !skipped || !between.has(tokens[at - 1]!)
    if (step.means && isWhole && length > (found?.length ?? 0)) found = { length, means: step.means }
    const token = tokens[at]
    if (token === undefined) return
    const next = step.next.get(token)
    if (next) follow(next, at + 1)
    else if (step !== start && skipped < MOST_BETWEEN && between.has(token)) follow(step, at + 1, skipped + 1)
    const numbered = step.next.get(ANY_NUMBER)
    if (!numbered || !isNumber(token)) return
    let end = at + 1
    while (end < tokens.length && isNumber(tokens[end]!)) end++
    follow(numbered, end)
  }
  follow(start, place)
  return found
}

/**
 * What shorter words of the table mean that stand within longer ones, as "child" in "child seat". The longer one tells which
 * is meant of several things: to "book a" table has nothing to do with books.
 */
export function meantWithin(tokens: readonly string[], place: number, length: number): Topic[] {
  if (length < 2) return []
  const found: Topic[] = []
  const whole = meantAt(tokens, place)?.means ?? []
  const words = tokens.slice(place, place + length)
  for (let from = 0; from < length; from++)
    for (let to = from + (isHan(words[from]!) ? 2 : 1); to <= length; to++) {
      if (to - from === length) continue
      const known = meantAt(words.slice(0, to), from)
      if (known?.length !== to - from || known.means.some((one) => whole.includes(one))) continue
      found.push(...known.means)
    }
  return found
}

/** What the words of the table mean that stand for themselves; nothing where it doesn't have them. */
export function topicsOf(words: string): readonly Topic[] {
  const tokens = tokensOf(words)
  const known = meantAt(tokens, 0)
  return known?.length === tokens.length ? known.means : []
}

/** Each line of what hangs together is a circle. */
export const circles = together
  .trim()
  .split('\n')
  .map((line) => line.split(',').map((words) => words.trim()))
for (const [number, circle] of circles.entries())
  for (const { near } of circle.flatMap(topicsOf)) near.set(`&${number}`, TOGETHER)

/** The topic of that name, or those that have the word. */
const namedBy = (lead: string): readonly Topic[] => {
  const named = topics.get(`#${lead}`)
  return named ? [named] : topicsOf(lead)
}
for (const { said, leads } of sayings) {
  const means = leads.flatMap(namedBy)
  for (const words of said) for (const topic of means) add(words, topic)
}

/** A word without each of its letters but the first: two words with one slip between them have such a form in common. */
const shortened = (word: string) =>
  Array.from(word.slice(1), (_, place) => word.slice(0, place + 1) + word.slice(place + 2))

const LEAST_MISTYPED = 5
const spelledRight = new Set(tokensOf(spelled))
const mistyped = new Map<string, Topic[]>()
for (const [word, { means }] of start.next)
  if (means?.length && word.length >= LEAST_MISTYPED)
    for (const form of [word, ...shortened(word)]) if (!mistyped.has(form)) mistyped.set(form, means)

/** What a word probably means that was typed with a slip of the finger. */
export function guessed(word: string): Topic[] {
  if (word.length < LEAST_MISTYPED || spelledRight.has(word)) return []
  const form = [word, ...shortened(word)].find((one) => mistyped.has(one))
  return form === undefined ? [] : mistyped.get(form)!
}
