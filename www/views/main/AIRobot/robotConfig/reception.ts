/*
 * Translates the reception setting between its stored form and the one that is edited, and checks
 * what was typed. `openReception` spreads the stored rules over separate lists, `checkReception`
 * finds the first thing that keeps them from being saved, and `storeReception` writes only the
 * parts that the chosen kinds use. The check belongs before storing, since storing silently drops
 * unfinished dates. The rules of transfer and the limit of messages have small helpers of their
 * own at the end.
 */
import type { MatchRule } from '@/contract/rules/matchRules'
import type { SettingValue } from '@/contract/settings'
import { RobotConfig_MultiLang } from '@/www/i18n/main/AIRobot/robotConfig'
import { boundAccounts } from '@/www/shared/conditions/boundAccounts'
import { isWhole, type Condition, type Subject } from '@/www/shared/conditions/condition'
import { matchSubjects, PLACE, ruleToEdit, ruleToStore } from '@/www/shared/conditions/matchRules'
import { weekdayName } from '@/www/shared/hours/weekdays'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { openRobot } from './openRobot'

type Stored = SettingValue<'reception_basic'>

interface Day {
  week: number
  times: string[]
}

/** Whom an AI employee receives and when, as it is edited: each way keeps what was given for it. */
export interface Reception extends Pick<Stored, 'reception' | 'humanlike'> {
  kind: Stored['target']['kind']
  /** 0 any condition, 1 all. */
  need: 0 | 1
  conditions: Condition[]
  when: Stored['worktime']['type']
  /**
   * Used when `when` is 1, as `dates` is for 2; both stay while the choice is switched back and
   * forth.
   */
  days: Day[]
  /** From and to, or nothing yet. */
  dates: (readonly [string, string] | null)[]
}

/** What can be asked of a visitor, in the words of this screen. */
export function targetSubjects(): Subject[] {
  const { getLngStr, lookUp } = RobotConfig_MultiLang
  // The shared subjects are copied with new names, so their own names stay as they are for other
  // screens.
  return matchSubjects(boundAccounts.value, undefined, 50, getLngStr('by_channel')).map((subject) => ({
    ...subject,
    name: subject.id === PLACE ? getLngStr('by_place') : subject.name,
    operators: subject.operators.map((operator) => ({ ...operator, name: lookUp(`is_${operator.id}`) })),
  }))
}

/** Without a value where nothing is compared. */
function ruleOf(edited: Condition): MatchRule {
  const { match_type, option, sub_type, value } = ruleToStore(edited, boundAccounts.value, {})
  // Options 4 and 5 compare nothing: text left over from another option is dropped here, not
  // stored.
  return { match_type, option, sub_type, ...(option < 4 && { value }) }
}

export function openReception({ target, worktime, reception, humanlike }: Stored): Reception {
  // The stored list holds weekdays or spans of dates; the key `week` or `start` tells which, and
  // each rule goes to its own list. It is missing when no times are set.
  const rules = worktime.rules ?? []
  const subjects = targetSubjects()
  return {
    kind: target.kind,
    need: target.type ?? 0,
    conditions: ((target.rules ?? []) as MatchRule[]).map((rule) => ruleToEdit(rule, subjects)),
    when: worktime.type,
    days: rules.flatMap((rule) => ('week' in rule ? rule : [])),
    dates: rules.flatMap((rule) => ('start' in rule ? [[rule.start, rule.end] as const] : [])),
    reception,
    humanlike,
  }
}

const worktimeOf = ({ when, days, dates }: Reception): Stored['worktime'] => {
  if (when === 0) return { type: when }
  if (when === 1) return { type: when, rules: days }
  // A span still without dates is left out: `[['a', 'b'], null]` stores one rule.
  return { type: when, rules: dates.flatMap((dated) => (dated ? { start: dated[0], end: dated[1] } : [])) }
}

/**
 * Conditions are stored for kind 2 only, and `sub` falls back to 0 without a mode, so what was
 * typed for an unused way is lost on saving.
 */
export const storeReception = (edited: Reception): Stored => ({
  robotid: openRobot.value?.id,
  target:
    edited.kind === 2
      ? { kind: 2, type: edited.need, rules: edited.conditions.map(ruleOf) }
      : { kind: edited.kind },
  worktime: worktimeOf(edited),
  reception: { mode: edited.reception.mode, sub: edited.reception.mode ? edited.reception.sub : 0 },
  humanlike: edited.humanlike,
})

export function checkReception({ kind, conditions, when, days, dates }: Reception): Refusal | undefined {
  const { getLngStr } = RobotConfig_MultiLang
  if (kind === 2) {
    const offered = targetSubjects()
    // `every` also holds for an empty list, so having no condition at all needs the check below.
    if (!conditions.every((one) => isWhole(offered, one)))
      return { field: 'conditions', text: getLngStr('match_half') }
    if (!conditions.length) return { field: 'conditions', text: getLngStr('match_missing') }
  }
  // The first chosen day without times, so that the message can name it; `false` when weekdays
  // aren't used.
  const empty = when === 1 && days.find(({ times }) => !times.length)
  if (empty) return { field: 'worktime', text: getLngStr('worktime_missing_on', weekdayName(empty.week)) }
  // A single unfinished span is enough to refuse, even beside finished ones. When `when` is 0 no
  // times are asked for.
  const isTimeless = (when === 1 && !days.length) || (when === 2 && (!dates.length || dates.includes(null)))
  return isTimeless ? { field: 'worktime', text: getLngStr('worktime_missing') } : undefined
}

export type TransferRule = SettingValue<'reception_transfer'>['keywords'][number]

/**
 * A new object on each call, so that editing one added rule doesn't change another.
 */
export const newRule = (): TransferRule => ({
  keyword: '',
  mode: 1,
  state: 1,
  allot: 0,
  targets: '[]',
  unmatch: 0,
})

export function checkLimit(limit: SettingValue<'rate_limit'>): Refusal | undefined {
  const { getLngStr } = RobotConfig_MultiLang
  // Must come before the comparison: `NaN < 10` is false, so a number that can't be read would
  // pass there.
  if (!Number.isFinite(limit.maxnum)) return { field: 'maxnum', text: getLngStr('limit_number') }
  if (limit.maxnum < 10) return { field: 'maxnum', text: getLngStr('limit_few') }
  if (!limit.reply.trim()) return { field: 'reply', text: getLngStr('limit_reply_missing') }
  // 1 is refused and 2 is the least that passes; `NaN` fails the comparison and is refused too.
  return limit.autoblacklimit >= 2 ? undefined : { field: 'autoblacklimit', text: getLngStr('black_few') }
}
