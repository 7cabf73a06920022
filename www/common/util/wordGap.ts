import { Main_MultiLang } from '@/www/i18n/main'

/** What stands between words that are joined here: Chinese has nothing there. */
export const wordGap = (): string => (['cn', 'big5'].includes(Main_MultiLang.lng) ? '' : ' ')

/** A remark behind a text, with the gap before it: "(late)". */
export const inBrackets = (remark: string): string => wordGap() + Main_MultiLang.getLngStr('bracket', remark)
