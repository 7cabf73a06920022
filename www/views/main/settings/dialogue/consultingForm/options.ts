import type { SettingValue } from '@/contract/settings'
import type { MultiLanguageText } from '@/contract/visitorLanguages'
import { storedTarget, type Target } from '@/www/shared/choosing/targets'

export type Question = NonNullable<SettingValue<'callotform'>>
export type Option = Question['items'][number]

/** An answer while it is made or changed. */
export interface OptionDraft {
  label: MultiLanguageText
  /** One or none. */
  targets: Target[]
  /** Where the edited one stands. */
  place?: number
}

export const targetOf = ({ gid, oid }: Option): Target => ({ gid: String(gid), oid: oid ? String(oid) : '' })

export const newOption = (): OptionDraft => ({ label: { default: '' }, targets: [] })

/** An agent who has moved is shown in the group of today. */
export const editOption = (option: Option, place: number): OptionDraft => ({
  label: option.label,
  targets: storedTarget(option),
  place,
})
