import type { ChannelAccount } from '@/contract/channelAccounts'
import AgentSelect from '@/www/shared/choosing/AgentSelect.vue'
import { soughtNames, type Target } from '@/www/shared/choosing/targets'
import type { ChosenItem } from '@/www/shared/cascader/choice'
import { getCustomerTags, getSessionTags } from '@/www/shared/config/lookups'
import { languageNames } from '@/www/shared/settings/languageTexts'
import TagsBox from '@/www/shared/tags/TagsBox.vue'
import type { ValueControl } from './condition'
import AccountsValue, { type ChosenAccounts } from './AccountsValue.vue'
import ChoiceValue from './ChoiceValue.vue'
import DaysValue from './DaysValue.vue'
import NumbersValue from './NumbersValue.vue'
import PlacesValue from './PlacesValue.vue'
import TextValue from './TextValue.vue'
import TickedValue from './TickedValue.vue'

interface Choice {
  id: string
  name: string
}

/** The usual ways to give a condition's value: `{ id: 'phone', name, operators, ...typed(20) }`. */
export const typed = (most = 20, placeholder?: string): ValueControl<string> => ({
  control: TextValue,
  props: { maxlength: most, placeholder },
  blank: '',
})

/** One of the choices, or several joined by commas. */
export const chosen = (choices: readonly Choice[], multiple = false): ValueControl<string> => ({
  control: ChoiceValue,
  props: { options: choices, multiple },
  blank: '',
  shown: (ids) =>
    choices
      .filter(({ id }) => ids.split(',').includes(id))
      .map(({ name }) => name)
      .join(','),
})

/** Several as well, in a list that stands open: for the menus of a ConditionBar. */
export const ticked = (choices: readonly Choice[]): ValueControl<string> => ({
  ...chosen(choices, true),
  control: TickedValue,
  props: { options: choices },
})

/** The languages of visitors, by their keys. */
export const languages = (): ValueControl<string> =>
  chosen(
    languageNames().map(({ key, name }) => ({ id: key, name })),
    true,
  )

/** A number, or with `ends` both of a range: `['10', '20']`. */
export const number = (ends: 1 | 2 = 1): ValueControl<string[]> => ({
  control: NumbersValue,
  props: { ends },
  blank: Array.from({ length: ends }, () => ''),
  shown: (values) => values.join(' ~ '),
  isWhole: (values) => values.length === ends && values.every(Boolean),
  isBegun: ([first]) => Boolean(first),
})

/** A day as "YYYY-MM-DD", or with `range` "first ~ last". */
export const days = (range = false, hint?: string): ValueControl<string> => ({
  control: DaysValue,
  props: { range, hint },
  blank: '',
})

export const agents = (
  options: { single?: boolean; robots?: boolean; former?: boolean } = {},
): ValueControl<Target[]> => ({
  control: AgentSelect,
  props: options,
  blank: [],
  shown: soughtNames,
})

/** The company's tags, by their joined ids. */
export const tags = (kind: 'customer' | 'session'): ValueControl<string> => ({
  control: TagsBox,
  props: { of: kind },
  blank: '',
  shown: (ids) =>
    (kind === 'customer' ? getCustomerTags : getSessionTags)(ids)
      .map(({ name }) => name)
      .join(','),
})

/** Accounts of one channel; `load` is told the channel whose accounts are wanted, where not all are there from the start. */
export const accounts = (
  bound: readonly ChannelAccount[],
  load?: (kind: number) => void,
): ValueControl<ChosenAccounts> => ({
  control: AccountsValue,
  props: { accounts: bound, load },
  blank: { kind: 0, appids: [] },
  isWhole: ({ appids }) => appids.length > 0,
})

/** Countries, provinces and cities as a tree. */
export const places = (single = false): ValueControl<ChosenItem[]> => ({
  control: PlacesValue,
  props: { single },
  blank: [],
})
