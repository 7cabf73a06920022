import { choicesIn } from '@/contract/settings/customers'
import type { SettingValue } from '@/contract/settings'
import type { AskedField } from '@/contract/visitorLink'

const CHOICE = 3

/** What forms for visitors can ask for: the customer fields that are shown, as they are now. */
export const askableFields = (fields: SettingValue<'customerfields'>): AskedField[] =>
  fields
    .filter(({ display }) => display)
    .map(({ field, name, kind, fdata }) => ({
      key: field,
      title: name,
      kind,
      must: false,
      items: kind < CHOICE ? [] : choicesIn(fdata),
    }))
