import type { VisitorFeatures } from './visitorLink'

/** What the company's rules still ask of a dissatisfied visitor. A tag can't be asked for where there is none. */
export function missingInRating(
  { tags: offered, tagNeeded, remarkNeeded }: VisitorFeatures['rating'],
  { score, tags, remark }: { score?: 0 | 1; tags: readonly string[]; remark: string },
): 'tag' | 'remark' | undefined {
  if (score !== 0) return undefined
  if (tagNeeded && offered[0].length && !tags.length) return 'tag'
  return remarkNeeded && !remark.trim() ? 'remark' : undefined
}
