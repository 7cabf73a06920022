/*
 * Holds a fixed catalogue of figures, each pairing an id, text keys and an icon with a function
 * that draws its text from one `Overview` record. `metricGroups` is the source, and `metrics`
 * flattens it for lookups by id. The agent's choice is a list of ids, kept in storage as JSON
 * text: `chooseMetrics` writes it, `chosenMetrics` reads and sifts it, and `shownMetrics` turns it
 * into metrics. Since stored ids outlive a session, giving an id to another figure would change
 * what an earlier choice shows.
 */
import {
  IconBulb,
  IconClockBolt,
  IconClockHour4,
  IconHeadset,
  IconHourglass,
  IconMessage2,
  IconMessageCheck,
  IconMessages,
  IconMessageX,
  IconMoodSmile,
  IconStar,
  IconStarHalf,
  IconStars,
  IconUserPlus,
} from '@tabler/icons-vue'
import type { Component } from 'vue'
import type { Overview } from '@/contract/monitoring'
import { Main_MultiLang } from '@/www/i18n/main'
import { Monitoring_MultiLang } from '@/www/i18n/main/dataMonitoring'
import { joinUnits } from '@/www/common/util/duration'
import { storage } from '@/www/shared/config/storage'
import { rate } from '@/www/views/main/analysis/figures'

type TextKey = Parameters<typeof Monitoring_MultiLang.getLngStr>[0]

interface Metric {
  /**
   * Must be unique, since `shownMetrics` takes the first metric that matches.
   */
  id: number
  name: TextKey
  tip: TextKey
  icon: Component
  text: (now: Overview) => string | number
}

/** "1小时5分3秒"; hours go on past a day. */
export function durationText(seconds: number): string {
  const hours = Math.floor(seconds / 3_600)
  // Whole hours are taken off first: 3903 leaves 303, which gives 5 minutes, and `seconds % 60`
  // gives the last 3.
  const minutes = Math.floor((seconds % 3_600) / 60)
  const { getLngStr } = Main_MultiLang
  // Hours and minutes of zero become empty strings, but the seconds part is always there, so a
  // duration of 0 still has a text.
  return joinUnits([
    hours ? getLngStr('span_hours', hours) : '',
    minutes ? getLngStr('span_minutes', minutes) : '',
    getLngStr('span_seconds', seconds % 60),
  ])
}

const metric = (id: number, name: TextKey, tip: TextKey, icon: Component, text: Metric['text']): Metric => ({
  id,
  name,
  tip,
  icon,
  text,
})

/** All that the overview can show, in groups. */
export const metricGroups: readonly { name: TextKey; list: readonly Metric[] }[] = [
  {
    name: 'string8',
    list: [
      metric(0, 'string9', 'string10', IconHeadset, ({ opnum }) => opnum),
      metric(1, 'string11', 'string12', IconMessage2, ({ chatnum }) => chatnum),
      metric(2, 'string13', 'string14', IconHourglass, ({ waitnum }) => waitnum),
    ],
  },
  {
    name: 'string23',
    list: [
      metric(3, 'string15', 'string16', IconUserPlus, ({ newnum }) => newnum),
      metric(4, 'string17', 'string18', IconMessages, ({ allnum }) => allnum),
      metric(5, 'string19', 'string20', IconMessageCheck, ({ validnum }) => validnum),
      metric(6, 'string21', 'string22', IconMessageX, ({ missednum }) => missednum),
    ],
  },
  {
    name: 'string24',
    list: [
      metric(7, 'string25', 'string26', IconClockHour4, ({ avgrestime }) => durationText(avgrestime)),
      metric(8, 'string27', 'string28', IconClockBolt, ({ avgfstrestime }) => durationText(avgfstrestime)),
      metric(9, 'string29', 'string30', IconBulb, ({ cluednum }) => cluednum),
    ],
  },
  {
    name: 'string31',
    list: [
      metric(10, 'string32', 'string33', IconStar, ({ invitenum }) => invitenum),
      metric(11, 'string34', 'string35', IconStars, ({ scorenum }) => scorenum),
      metric(12, 'string36', 'string37', IconStarHalf, ({ scorenum, allnum }) => rate(scorenum, allnum)),
      metric(13, 'string38', 'string39', IconMoodSmile, ({ goodnum, scorenum }) => rate(goodnum, scorenum)),
    ],
  },
]

const metrics = metricGroups.flatMap(({ list }) => list)

/** As many as the overview has room for. */
export const MOST_METRICS = 8
const KEY = 'overviewFieldList'
/**
 * These ids stand in for an empty choice, so unticking everything brings them back rather than
 * leaving the overview bare.
 */
const defaults = [4, 5, 7, 8, 9]

/** What the agent has chosen, in their order; nothing before they have. */
export function chosenMetrics(): number[] {
  try {
    const ids: unknown = JSON.parse(storage.get<string>(KEY) ?? '[]')
    // Keeps the stored order and drops ids that no metric has: [7, 99, 4] becomes [7, 4].
    // `shownMetrics` relies on this, as it takes for granted that each id is found.
    return Array.isArray(ids) ? ids.filter((id) => metrics.some((one) => one.id === id)) : []
  } catch {
    // Text that doesn't parse counts as no choice, so the defaults appear.
    return []
  }
}

export const chooseMetrics = (ids: readonly number[]): boolean => storage.set(KEY, JSON.stringify(ids))

/** The metrics of the overview. */
export const shownMetrics = (chosen: readonly number[]): Metric[] =>
  (chosen.length ? chosen : defaults).map((id) => metrics.find((one) => one.id === id)!)
