import type { Track } from '@/contract/message'
import { getDomain } from '@/www/common/util/addresses'
import { format } from '@/www/common/util/date'
import { parsePagerefer } from '../presentation'

interface TrackLine {
  /** From a search engine, from any other site, or into a page. */
  kind: 'search' | 'from' | 'page'
  /** What the visitor searched for. */
  word: string
  text: string
  url: string
}

/** One page that a visitor opened, with where it was reached from; `TrackEntry.vue` draws it. */
export function buildTrack(
  track: Track,
  time: number = track.createtime,
): { time: string; lines: TrackLine[] } {
  const { pageurl, pagetitle, pagerefer } = track
  const lines: TrackLine[] = [{ kind: 'page', word: '', text: pagetitle || pageurl, url: pageurl }]
  if (pagerefer) {
    const { word } = parsePagerefer(pagerefer)
    const text = getDomain(pagerefer) || pagerefer
    lines.unshift({ kind: word ? 'search' : 'from', word, text, url: pagerefer })
  }
  return { time: format(time, 'hh:mm:ss'), lines }
}
