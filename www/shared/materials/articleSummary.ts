import type { Article } from '@/contract/articles'
import { linesOf } from '@/contract/text/markupWords'
import { cleanMarkup } from '@/www/common/markup/cleanMarkup'

/** WeChat takes so much of the body where an article has no summary. */
const SUMMARY = 54

export const summaryOf = ({ digest, content }: Article): string =>
  digest || linesOf(cleanMarkup(content)).replace(/\s+/g, ' ').slice(0, SUMMARY)
