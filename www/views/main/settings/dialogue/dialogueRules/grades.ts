/*
 * Names the grades and sides of a conversation's rating by message counts, and checks that each
 * number lies within the allowed range.
 */
import type { SettingValue } from '@/contract/settings'
import { Settings_dialogueRules_MultiLang } from '@/www/i18n/main/settings/dialogue/dialoguerules'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { refuseOutside } from '@/www/shared/settings/numbers'

export type Grades = SettingValue<'chatsessiontype'>

export const gradeNames = ['best', 'good', 'normal'] as const
export const sides = ['vmin', 'omin'] as const

const LEAST = 1
const MOST = 100_000

/** The first number that no conversation could fall short of. */
export function refuseGrades(grades: Grades): Refusal | undefined {
  const text = Settings_dialogueRules_MultiLang.getLngStr('dialoguerules_43', LEAST)
  // Checks run in the order `best.vmin`, `best.omin`, `good.vmin` and so on; `find(Boolean)` skips
  // numbers without a refusal. If `best.omin` and `normal.vmin` are both 0, only the former is
  // reported.
  return gradeNames
    .flatMap((name) =>
      sides.map((side) => refuseOutside(grades[name][side], `${name}.${side}`, [LEAST, MOST], text)),
    )
    .find(Boolean)
}
