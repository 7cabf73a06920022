/** What one text has in place of a part of the other. */
function changeOf(before: string, after: string) {
  const shorter = Math.min(before.length, after.length)
  let from = 0
  while (from < shorter && before[from] === after[from]) from++
  let end = 0
  while (end < shorter - from && before.at(-1 - end) === after.at(-1 - end)) end++
  return { from, to: before.length - end, text: after.slice(from, after.length - end) }
}

/**
 * A text that two people have changed at the same time, with the changes of both: those of `mine` come last where they stand in one
 * place. Nothing where both changed the same words.
 */
export function joinedText(mine: string, before: string, now: string): string | undefined {
  if (mine === before) return now
  const [own, other] = [changeOf(before, mine), changeOf(before, now)]
  if (own.from < other.to && other.from < own.to) return undefined
  const isOnePlace = own.from === other.to && other.from === own.to
  const [first, second] = own.to <= other.from && !isOnePlace ? [own, other] : [other, own]
  const gap = isOnePlace && /^[\p{L}\p{N}]/u.test(second.text) && first.text ? '\n' : ''
  return (
    before.slice(0, first.from) +
    first.text +
    before.slice(first.to, second.from) +
    gap +
    second.text +
    before.slice(second.to)
  )
}
