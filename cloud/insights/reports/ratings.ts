/*
 * Reports ratings as a trend, by agent and by chosen tag. The query first becomes an
 * `AgentsWanted`, with the chosen tags widened to all their wordings. The agent rows are counted
 * from that directly, while trend and tags go through `ratingsIn`, which turns the wanted people
 * into the rated ones. So the same choice of agents and tags holds for all three parts.
 */
import type { AgentRatings, RatingPoint, RatingQuery, RatingReport } from '@/contract/reports/ratings'
import { boundAccounts } from '@/cloud/channels/accounts/accounts'
import { companyTag, isWorded, type RatingSetting } from '@/cloud/conversations/chat/ratingTags'
import { chatTrend } from '@/cloud/conversations/figures/chats'
import { unitOf } from '@/cloud/conversations/figures/periods'
import { ratingTagChoices } from '@/cloud/conversations/figures/ratings'
import type { AgentsWanted } from '@/cloud/conversations/figures/byAgent'
import type { Wanted } from '@/cloud/conversations/figures/wanted'
import { readableText, readSetting } from '@/cloud/ground/settings/records'
import type { Store } from '@/cloud/ground/store/store'
import { countAgents, wantedOfAgents } from './agents'

/** A tag that was chosen in one language is meant in all. */
function inEveryLanguage(rating: RatingSetting, texts: readonly string[] = []): string[] {
  // Without a setting there are no tags to look through, and the chosen texts go on alone.
  const tags = [...(rating?.sattags ?? []), ...(rating?.unsattags ?? [])]
  // One matching wording brings in all of that tag: `快` becomes `快` and `Quick` where the tag has
  // both. The chosen texts stay even if no tag matches, and the set drops the one that now stands
  // there twice.
  const others = tags
    .filter((tag) => texts.some((text) => isWorded(tag, text)))
    .flatMap((tag) => Object.values(tag))
  return [...new Set([...texts, ...others])]
}

const wantedIn = (store: Store, query: RatingQuery): AgentsWanted => ({
  ...wantedOfAgents(query),
  ratingTags: inEveryLanguage(readSetting(store, 'evatset'), query.search.scoretags),
})

/** The ratings that stand in the rows of the agents. */
const ratingsIn = ({ basis, people, ...wanted }: AgentsWanted): Wanted => ({
  ...wanted,
  rated: people,
  ...(basis === 'alone' && { alone: true }),
})

/**
 * It works out what is wanted from the query itself, because it is also asked for alone, without
 * the rest of the report.
 */
export const ratingTrend = (store: Store, query: RatingQuery): RatingPoint[] =>
  chatTrend(store, ['satisfied', 'dissatisfied'], ratingsIn(wantedIn(store, query)), unitOf(query.type)).map(
    ({ time, satisfied, dissatisfied }) => ({ time, goodnum: satisfied, badnum: dissatisfied }),
  )

/** What visitors chose in any language comes together; a tag that the company no longer has keeps its text. */
function tagsOf(store: Store, wanted: Wanted): RatingReport['tags'] {
  const rating = readSetting(store, 'evatset')
  const counts = new Map<string, number>()
  // Several choices can lead to one name, so counts are added and not set: 2 for `Quick` and 1 for
  // `快` give 3.
  for (const { score, tag, count } of ratingTagChoices(store, wanted)) {
    const name = companyTag(rating, score, tag)
    counts.set(name, (counts.get(name) ?? 0) + count)
  }
  // Tags with equal counts keep the order in which they were first met, since a map keeps
  // insertion order and the sort is stable.
  return [...counts]
    .map(([tagid, count]) => ({ tagid, count }))
    .toSorted((one, other) => other.count - one.count)
}

/**
 * Takes the `AgentsWanted` with `people` and `basis` still in it, not the form that `ratingsIn`
 * gives.
 */
const agentsIn = (store: Store, wanted: AgentsWanted): AgentRatings[] =>
  countAgents(store, ['chats', 'valid', 'invitations', 'ratings', 'satisfied', 'dissatisfied'], wanted).map(
    ({ operatorid, groupid, ...counted }) => ({
      operatorid,
      groupid,
      chatnum: counted.chats,
      validchatcount: counted.valid,
      invitescore: counted.invitations,
      scorenum: counted.ratings,
      goodnum: counted.satisfied,
      badnum: counted.dissatisfied,
    }),
  )

/** How visitors rated the service, day by day, by agent and by what they chose to say. */
export function ratingReport(store: Store, query: RatingQuery): RatingReport {
  // Rows and tags share this one; the trend builds an equal one from the same query.
  const wanted = wantedIn(store, query)
  return {
    list: ratingTrend(store, query),
    list2: agentsIn(store, wanted),
    tags: tagsOf(store, ratingsIn(wanted)),
    evatset: readableText(store, 'evatset') ?? '',
    thirds: boundAccounts(store),
  }
}
