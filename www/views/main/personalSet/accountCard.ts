/*
 * Keeps the agent's own card as a block that can be edited and saved. One table of rows gives the
 * fields, their labels and their rules, and both the check and the record that is sent are built
 * from it. The card is filled from the operator's configuration, now and whenever that is
 * replaced.
 */
import { watch } from 'vue'
import type { AccountCard, CardField } from '@/contract/accountCard'
import { isInForm, isOwnNumber } from '@/contract/customerValues'
import { PersonalSet_MultiLang } from '@/www/i18n/main/personalSet'
import { api } from '@/www/common/requests/api'
import { JSConfig } from '@/www/shared/config/config'
import { useEditBlock } from '@/www/shared/settings/editBlock'
import { qq } from '@/www/common/util/validate'

type Text = Parameters<typeof PersonalSet_MultiLang.getLngStr>[0]

interface CardRow {
  name: CardField
  /** QQ is called the same everywhere. */
  label?: Text
  help?: Text
  /**
   * Applies to a filled field; an empty one passes without a check.
   */
  rule?: { check: (value: string) => boolean; text: Text }
}

/**
 * The order decides which wrong field is told first, and it is the order of the fields in the
 * record.
 */
export const cardRows: readonly CardRow[] = [
  { name: 'friendlyname', label: 'personalset_4', help: 'personalset_5' },
  { name: 'signature', label: 'personalset_6', help: 'personalset_7' },
  { name: 'mobile', label: 'personalset_8', rule: { check: isOwnNumber, text: 'tel_tip' } },
  { name: 'tel', label: 'personalset_9', rule: { check: isOwnNumber, text: 'tel_tip' } },
  {
    name: 'email',
    label: 'personalset_10',
    rule: { check: (text) => isInForm('email', text), text: 'email_tip' },
  },
  { name: 'qq', rule: { check: qq, text: 'qq_tip' } },
  { name: 'weixin', label: 'personalset_11' },
]

/** The card as the service keeps it, in the order of its fields. */
const cardOf = (values: Partial<AccountCard> = {}) =>
  Object.fromEntries(cardRows.map(({ name }) => [name, values[name] ?? ''])) as AccountCard

export function useAccountCard() {
  const card = useEditBlock<AccountCard>({
    blank: cardOf(),
    // Tells one field at a time: with '12' as tel and 'x' as email, tel is refused first because
    // its row stands higher.
    check(values) {
      const wrong = cardRows.find(({ name, rule }) => values[name] && rule && !rule.check(values[name]))
      // The rule is there for certain, since the search above accepts no row without one.
      return wrong && { field: wrong.name, text: PersonalSet_MultiLang.getLngStr(wrong.rule!.text) }
    },
    save: async (values) => (await api.invoke('hostMain', 'updateOperatorInfo', values)).code === 0,
  })
  // The configuration may be there already or come later, so the watch also runs at once and skips
  // a missing one.
  watch(
    () => JSConfig.OperatorInfo,
    (info) => info && card.load(cardOf(info)),
    { immediate: true },
  )
  return card
}
