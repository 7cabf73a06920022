import { inDigits } from './digits'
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
  /那就?|就是?|想?要|[选做学买租订换]|[请的吧啊呀呢啦了嗯]|好(?=[\s,，])|(?:行|可以|好|够)了?$|\b(?:i|i['’]?m|i['’]d|i['’]ll|want|would|like|have|take|go|for|an?|the|then|ones?|just|ok|okay|think|guess|maybe|please|thanks?)\b/g

const amount = /\d+\s*[个位件台辆间张份只把套]?/g
const between = /[,，、;；&+]|和|跟|以及|\b(?:and|plus)\b/

/** Those that a text names, each by any of its names. */
function namedWhole<Thing>(
  things: readonly Thing[],
  namesOf: (thing: Thing) => readonly string[],
  text: string,
): Set<Thing> {
  let said = plain(text)
  const found = new Set<Thing>()
  const names = things.flatMap((thing) => namesOf(thing).map((name) => ({ thing, name })))
  // The longest first: "Dark red" isn't "Red" too.
  for (const { thing, name: whole } of names.toSorted((one, other) => other.name.length - one.name.length)) {
    const name = sameText(whole)
    // A size such as "M" stands in many words.
    const isThere = /^[a-z\d]{1,3}$/.test(name)
      ? said.split(/[^a-z\d]+/).includes(name)
      : isSaid(sameText(said), name)
    if (!isThere) continue
    found.add(thing)
    said = said.replaceAll(plain(whole), ' ')
  }
  return found
}

/** The only one in whose names all that is said stands, but for how many there shall be. */
function namedInPart<Thing>(
  things: readonly Thing[],
  namesOf: (thing: Thing) => readonly string[],
  text: string,
): Thing | undefined {
  const said = inDigits(plain(text)).replace(fillers, ' ')
  for (const one of [said, said.replace(amount, ' ')]) {
    const part = tokensOf(one).filter((token) => token !== END)
    // One Chinese character can tell all: "大" of "大货车" and "小货车".
    if (part.join('').length < (isHan(part[0] ?? '') ? 1 : 2)) continue
    const meant = things.filter((thing) =>
      namesOf(thing).some((name) => {
        const all = tokensOf(name)
        return part.every((token) => all.includes(token))
      }),
    )
    if (meant.length) return meant.length === 1 ? meant[0] : undefined
  }
  return undefined
}

/**
 * Which of several things a text names. A part of a name is enough where it stands in the names of one thing alone and nothing
 * else is said but others of them: "2 city and 1 e-bike".
 */
export function namedIn<Thing>(
  things: readonly Thing[],
  namesOf: (thing: Thing) => readonly string[],
  text: string,
): Thing[] {
  const found = namedWhole(things, namesOf, text)
  const parts = plain(text)
    .split(between)
    .filter((part) => part.trim() && !namedWhole(things, namesOf, part).size)
    .map((part) => namedInPart(things, namesOf, part))
  if (parts.every((part) => part !== undefined)) for (const part of parts) found.add(part)
  return things.filter((thing) => found.has(thing))
}
