/*
 * Reports on work orders and customer tags straight from the store, one grouped query each.
 * Periods include `begin` and exclude `end`, so adjoining periods count nothing twice.
 */
import type { Store } from '@/cloud/ground/store/store'

interface Span {
  begin: number
  end: number
}

/** What agents did with work orders in a period, whenever those were made. */
export interface OrderActs {
  agentid: number
  replies: number
  escalations: number
  /** First answers and resolutions, with their mean times in whole seconds. */
  firstReplies: number
  firstResponse: number
  resolutions: number
  handling: number
}

/**
 * Each branch of the union fills its own columns and leaves NULL or 0 elsewhere; `count` and `avg`
 * skip the NULLs, so replies don't dilute the mean of resolutions. Notes add 0 to `replies`. Spans
 * averaging 89,600 ms come out as 90, and without any span the mean is 0.
 */
const ACTS = `SELECT agentid, sum(reply) AS replies, sum(escalation) AS escalations,
    count(firstspan) AS firstReplies, CAST(round(coalesce(avg(firstspan), 0) / 1000) AS INTEGER) AS firstResponse,
    count(span) AS resolutions, CAST(round(coalesce(avg(span), 0) / 1000) AS INTEGER) AS handling
  FROM (
    SELECT workorderid, agentid, time, NOT isnote AS reply, 0 AS escalation, iif(isfirst, span, NULL) AS firstspan, NULL AS span
      FROM work_order_replies
    UNION ALL SELECT workorderid, agentid, time, 0, 1, NULL, NULL FROM work_order_escalations
    UNION ALL SELECT workorderid, agentid, time, 0, 0, NULL, span FROM work_order_resolutions
  ) WHERE time >= @begin AND time < @end AND (@templates = '[]' OR workorderid IN (
    SELECT id FROM work_orders WHERE tmplateid IN (SELECT value FROM json_each(@templates))
  )) GROUP BY agentid`

/**
 * With no templates the parameter is '[]', which lifts the filter instead of matching nothing.
 */
export const orderActs = (
  store: Store,
  { begin, end }: Span,
  templates: readonly number[] = [],
): OrderActs[] =>
  store.statement(ACTS).all({ begin, end, templates: JSON.stringify(templates) }) as OrderActs[]

/**
 * Tags without a use in the period get no row; equal counts are ordered by id.
 */
const TAGS = `SELECT t.id, t.name, t.op AS color, count(*) AS uses FROM customer_tag_uses u JOIN customer_tags t ON t.id = u.tagid
  WHERE u.time >= ? AND u.time < ? GROUP BY t.id ORDER BY uses DESC, t.id`

/** How often each customer tag was put on somebody. */
export const customerTagUses = (store: Store, { begin, end }: Span) =>
  store.statement(TAGS).all(begin, end) as { id: number; name: string; color: string; uses: number }[]
