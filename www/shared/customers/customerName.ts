import { Main_MultiLang } from '@/www/i18n/main'

const isName = (text: string | undefined) => Boolean(text) && text !== 'null'

/** The name to show; some platforms send "null" for people without one. */
export const customerName = ({ name, nickname }: { name: string; nickname: string }): string =>
  [name, nickname].find(isName) ?? Main_MultiLang.getLngStr('unknown')
