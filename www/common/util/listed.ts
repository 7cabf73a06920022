import { Main_MultiLang } from '@/www/i18n/main'

/** What is chosen in a field, in one line: "Sales, Support"; in Chinese "售前,售后", without a blank. */
export const listed = (names: readonly string[]): string =>
  names.join(Main_MultiLang.getLngStr('brace').replace('，', ','))
