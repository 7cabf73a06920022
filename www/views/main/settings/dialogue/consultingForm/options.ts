import type { SettingValue } from '@/contract/settings'
import type { MultiLanguageText } from '@/contract/visitorLanguages'
import { storedTarget, type Target } from '@/www/shared/choosing/targets'

export type Question = NonNullable<SettingValue<'callotform'>>
export type Option = Question['items'][number]

export const MOST_OPTIONS = 10

/** An answer while it is made or changed. */
export interface OptionDraft {
  label: MultiLanguageText
  /** One or none. */
  targets: Target[]
  /** The edited one as it was opened. */
  opened?: Option
}

export const targetOf = ({ gid, oid }: Option): Target => ({ gid: String(gid), oid: oid ? String(oid) : '' })

export const newOption = (): OptionDraft => ({ label: { default: '' }, targets: [] })

/** An agent who has moved is shown in the group of today. */
export const editOption = (option: Option): OptionDraft => ({
  label: option.label,
  targets: storedTarget(option),
  opened: option,
})
