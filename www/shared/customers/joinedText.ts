import { sharedEnds } from '@/contract/text/sharedEnds'

/** What one text has in place of a part of the other. */
function changeOf(before: string, after: string) {
  const [from, behind] = sharedEnds(before, after)
  return { from, to: before.length - behind, text: after.slice(from, after.length - behind) }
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
