import { inDigits } from './digits'
import { isNearly } from './slips'
import { END, isHan, plain, sameText, tokensOf } from './tokens'

/** What somebody doesn't want: but who asks "是不是" or says "要不" does. */
const refused = /(?<![是要能可])不(?:是|要|想|用)?$|(?<![特分])别$/

/** Whether somebody names it and doesn't refuse it; both as `sameText` has them. */
function isSaid(said: string, name: string): boolean {
  const [before, ...after] = said.split(name || '\0')
  return after.length > 0 && !refused.test(before!)
}

/** Said around a part of a name by somebody who chooses. */
const fillers =
  /那就?|就是?|想?要|[选做学买租订换]|[请的吧啊呀呢啦了嗯]|好(?=[\s,，])|(?:行|可以|好|够)了?$|\b(?:i['’]?m|i['’]d|i['’]ll|i|want|would|like|have|take|go|for|an?|the|then|ones?|it|them|just|ok|okay|think|guess|maybe|please|thanks?)\b/g

const amount = /\d+\s*[个位件台辆间张份只把套]?/g
const between = /[,，、;；&+]|和|跟|以及|或者?|还是|\b(?:and|plus|or)\b/

interface Name<Thing> {
  thing: Thing
  /** As `plain` and as `sameText` have it. */
  written: string
  joined: string
}

/** The longest first: "Dark red" isn't "Red" too. */
const namesIn = <Thing>(
  things: readonly Thing[],
  namesOf: (thing: Thing) => readonly string[],
): Name<Thing>[] =>
  things
    .flatMap((thing) =>
      namesOf(thing).map((name) => ({ thing, written: plain(name), joined: sameText(name) })),
    )
    .toSorted((one, other) => other.written.length - one.written.length)

const read = (said: string) => ({ said, joined: sameText(said), words: said.split(/[^a-z\d]+/) })

/** Those that a text names whole, each by any of its names. */
function namedWhole<Thing>(names: readonly Name<Thing>[], text: string): Set<Thing> {
  let rest = read(text)
  const found = new Set<Thing>()
  for (const { thing, written, joined } of names) {
    // A size such as "M" stands in many words.
    const isThere = /^[a-z\d]{1,3}$/.test(joined) ? rest.words.includes(joined) : isSaid(rest.joined, joined)
    if (!isThere) continue
    found.add(thing)
    rest = read(rest.said.replaceAll(written, ' '))
  }
  return found
}

type Tokens<Thing> = readonly { thing: Thing; tokens: readonly string[] }[]

/** Those in whose names all that is said stands, though with a slip, but for how many there shall be. */
function namedInPart<Thing>(names: Tokens<Thing>, text: string): Thing[] {
  const said = inDigits(text).replace(fillers, ' ')
  for (const one of [said, said.replace(amount, ' ')]) {
    const part = tokensOf(one).filter((token) => token !== END)
    // One Chinese character can tell all: "大" of "大货车" and "小货车".
    if (part.join('').length < (isHan(part[0] ?? '') ? 1 : 2)) continue
    for (const isMeant of [Object.is, isNearly]) {
      const meant = names.filter(({ tokens }) =>
        part.every((token) => tokens.some((word) => isMeant(token, word))),
      )
      if (meant.length) return [...new Set(meant.map(({ thing }) => thing))]
    }
  }
  return []
}

const tokensIn = <Thing>(names: readonly Name<Thing>[]): Tokens<Thing> =>
  names.map(({ thing, written }) => ({ thing, tokens: tokensOf(written) }))

/** All that somebody can mean who says nothing but a part of a name. */
export const partlyNamed = <Thing>(
  things: readonly Thing[],
  nameOf: (thing: Thing) => string,
  text: string,
): Thing[] => namedInPart(tokensIn(namesIn(things, (thing) => [nameOf(thing)])), plain(text))

/**
 * Which of several things a text names. A part of a name is enough where it stands in the names of one thing alone and nothing
 * else is said but others of them: "2 city and 1 e-bike".
 */
export function namedIn<Thing>(
  things: readonly Thing[],
  namesOf: (thing: Thing) => readonly string[],
  text: string,
): Thing[] {
  const names = namesIn(things, namesOf)
  const said = plain(text)
  const found = namedWhole(names, said)
  const inPart = new Set<Thing>()
  let tokens: Tokens<Thing> | undefined
  for (const part of new Set(said.split(between))) {
    if (!part.trim() || namedWhole(names, part).size) continue
    tokens ??= tokensIn(names)
    const [thing, ...others] = namedInPart(tokens, part)
    // Whoever says something else as well names only what they name whole.
    if (thing === undefined || others.length) return things.filter((one) => found.has(one))
    inPart.add(thing)
  }
  return things.filter((thing) => found.has(thing) || inPart.has(thing))
}
