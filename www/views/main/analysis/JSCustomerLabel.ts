/*
 * Asks the host for the customer tags and describes their two columns. The request goes out with
 * api.send, and its answer returns through the published callback into what the screen reads as
 * shown.
 */
import type { CodeAndFields } from '@/contract/answers'
import type { CustomerTagQuery, CustomerTagRow } from '@/contract/reports/customerTags'
import { Main_MultiLang } from '@/www/i18n/main'
import { Analysis_MultiLang } from '@/www/i18n/main/analysis'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api, publish } from '@/www/common/requests/api'
import type { FigureColumn } from '@/www/shared/lists/figures'
import { reportFigures } from './report'

interface CustomerTags {
  list: CustomerTagRow[]
}
/**
 * Callback and load must share this one object: arrive takes the answer for which after is
 * waiting.
 */
const tags = answersInTurn<CodeAndFields<CustomerTags>>()

/** The report on customer tags, as the host calls it by name. */
publish('JSCustomerLabel', { getCustomerTagsCallback: tags.arrive })

/** What the screen shows, anew with each opening. */
export function customerTagReport() {
  const { shown, by } = reportFigures<CustomerTagQuery, CustomerTags>()
  return { shown, load: by((query) => tags.after(() => api.send('hostStatistic', 'getCustomerTags', query))) }
}

/**
 * The tag names come from the main texts, the counts from the report texts.
 */
export const customerTagColumns = (): FigureColumn<CustomerTagRow>[] => [
  { field: 'tagname', title: Main_MultiLang.getLngStr('customertag'), width: 300, isText: true },
  { field: 'tags_num', title: Analysis_MultiLang.getLngStr('string135'), width: 200, isOrdered: true },
]
