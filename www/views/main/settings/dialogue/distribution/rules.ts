import { Settings_distribution_MultiLang } from '@/www/i18n/main/settings/dialogue/distribution'
import { storedTarget, targetName, type Target } from '@/www/shared/choosing/targets'
import { newCondition, subjectOf, wholeOnes, type Condition } from '@/www/shared/conditions/condition'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { LANDING_PAGE, subjects, toEdit, toStore, type Rule } from './conditions'

/** A routing rule as it is edited. Each row of `targets` holds one agent or group, or nobody yet. */
export interface RuleDraft extends Pick<Rule, 'id' | 'name' | 'type' | 'unmatch'> {
  conditions: Condition[]
  targets: Target[][]
}

export const namesOf = ({ targets }: Rule): string[] =>
  targets.flatMap(storedTarget).map(targetName).filter(Boolean)

export const newRule = (): RuleDraft => ({
  id: 0,
  name: '',
  type: 0,
  conditions: [newCondition(subjectOf(subjects(), LANDING_PAGE))],
  targets: [[]],
  unmatch: 0,
})

export const editRule = (rule: Rule): RuleDraft => ({
  ...rule,
  conditions: rule.conditions.map(toEdit),
  targets: rule.targets.map(storedTarget),
})

/** The rule as it is stored, or what it lacks. Rows that hold nothing are left out. */
export function finishRule(draft: RuleDraft): Rule | Refusal {
  const { getLngStr } = Settings_distribution_MultiLang
  const rule: Rule = {
    id: draft.id || Date.now(),
    name: draft.name.trim(),
    type: draft.type,
    conditions: wholeOnes(subjects(), draft.conditions).map(toStore),
    targets: draft.targets
      .flat()
      .map(({ gid, oid }) => (oid ? { gid: -1, oid: +oid } : { gid: +gid, oid: -1 })),
    unmatch: draft.unmatch,
  }
  if (!rule.name) return { field: 'name', text: getLngStr('distribution_53') }
  if (!rule.conditions.length) return { field: 'condition', text: getLngStr('distribution_54') }
  if (!rule.targets.length) return { field: 'target', text: getLngStr('distribution_55') }
  return rule
}
