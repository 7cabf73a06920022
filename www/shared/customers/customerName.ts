import { Main_MultiLang } from '@/www/i18n/main'
import { nameRead } from '@/www/shared/config/lookups'

const isName = (text: string | undefined) => Boolean(text) && text !== 'null'

/** The name to show; some platforms send "null" for people without one. */
export const customerName = ({ name, nickname }: { name: string; nickname: string }): string =>
  nameRead([name, nickname].find(isName) ?? '') || Main_MultiLang.getLngStr('unknown')
