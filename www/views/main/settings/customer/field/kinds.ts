import { Settings_Field_MultiLang } from '@/www/i18n/main/settings/customer/field'

/** What customer fields can hold, by the number of the kind. */
export const kindNames = (): string[] =>
  (['string7', 'string8', 'string9', 'string10', 'string11'] as const).map((key) =>
    Settings_Field_MultiLang.getLngStr(key),
  )
