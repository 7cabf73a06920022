import { asking } from './asking'
import { banking } from './banking'
import { food } from './food'
import { goods } from './goods'
import { guests } from './guests'
import { health } from './health'
import { home } from './home'
import { leisure } from './leisure'
import { money } from './money'
import { orders } from './orders'
import { papers } from './papers'
import { people } from './people'
import { places } from './places'
import { quiet } from './quiet'
import { technology } from './technology'
import { time } from './time'
import { vehicles } from './vehicles'
import { tokensOf } from '../tokens'

/** Something that customers of any trade speak of. Its words mean the same: Chinese ones, then English ones. */
export interface Topic {
  name: string
  /** The name of those that it stands with, which are near to it. */
  family: string
  /** How much it says about what a question is about. */
  weight: number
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

/**
 * Each paragraph is a topic: its Chinese words, then the English ones. One that begins with "~" is near to those above it.
 */
function addTopics(text: string, weight: number): void {
  let family = ''
  for (const paragraph of text.trim().split(/\n\s*\n/)) {
    const [chinese = '', english = ''] = paragraph.replace(/^~/, '').split('|')
    const words = [...chinese.trim().split(/\s+/), ...english.split(',')]
    if (!paragraph.startsWith('~')) family = `&${words[0]}`
    const topic = { name: `#${words[0]}`, family, weight }
    for (const word of words) add(word.trim(), topic)
  }
}

const OF_ASKING = 0.6
addTopics(asking, OF_ASKING)
for (const text of [
  banking,
  food,
  goods,
  guests,
  health,
  home,
  leisure,
  money,
  orders,
  papers,
  people,
  places,
  technology,
  time,
  vehicles,
])
  addTopics(text, 1)

/** The longest words of the table at a place of a text. */
export function meantAt(
  tokens: readonly string[],
  place: number,
): { length: number; means: Topic[] } | undefined {
  let found: ReturnType<typeof meantAt>
  let step: Step | undefined = start
  for (let at = place; step && at < tokens.length; at++) {
    step = step.next.get(tokens[at]!)
    if (step?.means) found = { length: at + 1 - place, means: step.means }
  }
  return found
}

/** A word without each of its letters but the first: two words with one slip between them have such a form in common. */
const shortened = (word: string) =>
  Array.from(word.slice(1), (_, place) => word.slice(0, place + 1) + word.slice(place + 2))

const LEAST_MISTYPED = 5
const mistyped = new Map<string, Topic[]>()
for (const [word, { means }] of start.next)
  if (means?.length && word.length >= LEAST_MISTYPED)
    for (const form of [word, ...shortened(word)]) if (!mistyped.has(form)) mistyped.set(form, means)

/** What a word probably means that was typed with a slip of the finger. */
export function guessed(word: string): Topic[] {
  if (word.length < LEAST_MISTYPED) return []
  const form = [word, ...shortened(word)].find((one) => mistyped.has(one))
  return form === undefined ? [] : mistyped.get(form)!
}
