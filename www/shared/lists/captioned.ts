import { Main_MultiLang } from '@/www/i18n/main'

/** A filter in force with its name in front: "Transferred: Yes". */
export const captioned = (name: string, text: string): string =>
  name + Main_MultiLang.getLngStr('colon').replace(':', ': ') + text
