/*
 * Records a visitor's page view as a fact, with the search word taken from its referrer.
 */
import type { Message, Track } from '@/contract/message'
import { getSearchWord } from '@/contract/visits/searchEngines'
import { recordFact } from '@/cloud/company/facts'
import type { Office } from '../../../office'

/**
 * The order counts: the first engine here that yields a word wins.
 */
const engines = ['baidu', 'google', 'bing', 'sogou', 'so', 'sm', 'toutiao']

/** What the visitor had searched for before coming from that address. */
export const searchWord = (referrer: string): string =>
  engines.map((engine) => getSearchWord(referrer, engine)).find(Boolean) ?? ''

/**
 * Content that isn't valid JSON throws here, before anything is recorded.
 */
export function keepPageVisit(office: Office, sessionid: string, { visitorid, content }: Message): void {
  const { pageurl, pagetitle, pagerefer } = JSON.parse(content) as Track
  const searchkey = searchWord(pagerefer)
  recordFact(office, 'page_visits', 0, { visitorid, sessionid, pageurl, pagetitle, pagerefer, searchkey })
}
