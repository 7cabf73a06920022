import type { Area } from '../../area'
import { figureMigrations } from './schema'

/**
 * What the monitoring board and all reports count, each figure defined once (`definitions.ts`, `handling.ts`).
 *
 * A report is a function of the store, with a line in `cloud/reads.ts`, so that it runs beside the service:
 *
 *     export function channelReport(store: Store, query: ReportQuery) {
 *       const wanted = { ...periodOf(query), labels: query.search.stagids }
 *       return {
 *         list: chatTrend(store, ['chats', 'visitorMessages'], wanted, unitOf(query.type)),
 *         list2: countChatsBy(store, 'channel', ['chats', 'valid', 'missed'], wanted),
 *       }
 *     }
 *
 * and its operation is answered with `reader.run('channelReport', query)`.
 *
 * - conversations, visits, ratings, leads: `countChats`, `countChatsBy`, `chatTrend` in `chats.ts`, and `countByAgent` in
 *   `byAgent.ts`; `wanted.ts` tells by what they can be narrowed; who came, and who was known, in `people.ts`
 * - work orders and left messages: `handling.ts`; what agents did with orders and how often tags were used: `acts.ts`
 * - agents' hours and days: `presence.ts`; this moment: `moment.ts`, in the service itself
 */
export const figures: Area = { migrations: figureMigrations }
