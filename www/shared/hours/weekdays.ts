import { Main_MultiLang } from '@/www/i18n/main'

/** Monday to Sunday; rules with hours for each day call Sunday 0, those with marked days 7. */
export const weekdays = [1, 2, 3, 4, 5, 6, 0]

export const weekdayName = (day: number): string => Main_MultiLang.lookUp(`time_week_short_${day || 7}`)
