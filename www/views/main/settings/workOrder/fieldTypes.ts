import { Settings_MultiLang } from '@/www/i18n/main/settings'

const keys = ['singleline', 'multiline', 'richtext', 'selectsingle', 'selectmultiple', 'date'] as const

/** What fields of the company's own can hold, by the number of the type. */
export const fieldTypes = (): string[] => keys.map((key) => Settings_MultiLang.getLngStr(key))
