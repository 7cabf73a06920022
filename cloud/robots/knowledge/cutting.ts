import { usualDelimiters, type ChunkSettings } from '@/contract/knowledge'
import { ServiceError } from '@/contract/serviceError'
import { withoutHeads, withoutRuns } from './cleaning'
import { paragraphsOf } from './paragraphs'

const USUAL_LENGTH = 600
const USUAL_OVERLAP = 10
const LONGEST_PIECE = 1_500
/** A document of more is no text that somebody wrote. */
const MOST_PIECES = 20_000

const asPattern = (text: string) => text.replace(/[.*+?^${}()|[\]\\/]/g, '\\$&')

/** A point inside of a number or an address ends no sentence. */
const usualPattern = (delimiter: string) => (delimiter === '.' ? '\\.(?![\\w.])' : asPattern(delimiter))

/** Sentences with what ends them, quotation marks included. */
function sentences(text: string, delimiters: readonly string[]): string[] {
  const ends = new RegExp(`(?:${delimiters.map(usualPattern).join('|')})+[”’"'」』）)]*\\s*`, 'g')
  const found: string[] = []
  let start = 0
  for (const { index, 0: end } of text.matchAll(ends)) {
    found.push(text.slice(start, index + end.length))
    start = index + end.length
  }
  return [...found, text.slice(start)]
}

/** The last characters of a piece, from the beginning of a sentence or word if there is one. */
function endOf(text: string, length: number): string {
  if (length <= 0) return ''
  const end = text.slice(-length)
  const sentence = /[。！？!?…\n]\s*(?=\S)/.exec(end)
  if (sentence) return end.slice(sentence.index + sentence[0].length)
  const isInside = /\w$/.test(text.slice(0, -length)) && /^\w/.test(end)
  return isInside ? end.replace(/^\w+\s*/, '') : end.replace(/^[\udc00-\udfff]/, '')
}

/** A text that is too long by itself, in parts of at most that many characters. */
const inParts = (text: string, most: number): string[] =>
  text.match(new RegExp(`[^]{1,${most}}(?![\\udc00-\\udfff])`, 'g')) ?? []

/** Puts pieces together up to a length; each begins with the end of the one before. */
function joined(pieces: readonly string[], most: number, percent: number, between = ''): string[] {
  const overlap = Math.floor((most * percent) / 100)
  const whole: string[] = []
  let piece = ''
  for (const next of pieces.flatMap((text) => (text.length > most ? inParts(text, most - overlap) : text))) {
    const added = piece ? between + next : next
    if (piece && piece.length + added.length > most) {
      whole.push(piece)
      piece = endOf(piece, Math.min(overlap, most - added.length)) + next
    } else piece += added
  }
  return [...whole, piece]
}

const limited = (typed: string | number | undefined, usual: number, least: number, most: number) => {
  const number = Math.trunc(Number(typed ?? ''))
  return typed === undefined || String(typed).trim() === '' || !Number.isFinite(number)
    ? usual
    : Math.min(most, Math.max(least, number))
}

function pieces(text: string, settings: ChunkSettings): string[] {
  const apart = (texts: readonly string[], most: number, overlap: number) =>
    texts.flatMap((one) => joined([one], most, overlap))

  if (settings.mode === 0)
    return paragraphsOf(text).flatMap((paragraph) =>
      joined(sentences(paragraph, [...usualDelimiters, '\n']), USUAL_LENGTH, USUAL_OVERLAP),
    )
  if (settings.segmentmethod !== 1) return apart(text.split('\n'), LONGEST_PIECE, 0)

  const delimiters = JSON.parse(settings.delimiter || '[]') as string[]
  if (!delimiters.length) throw new ServiceError('param_error')
  const most = limited(settings.maxsegmentlength, USUAL_LENGTH, 200, 800)
  const overlap = limited(settings.overlappercent, USUAL_OVERLAP, 0, 20)
  const isOwn = settings.delimitertype === 1
  const cut = isOwn
    ? text.split(new RegExp(delimiters.map(asPattern).join('|'))).flatMap((piece) => piece.trim() || [])
    : sentences(text, delimiters)
  return settings.segmentmerge === 1
    ? apart(cut, most, overlap)
    : joined(cut, most, overlap, isOwn ? '\n' : '')
}

/** Cleans the text of a document and cuts it into the pieces from which questions are answered. */
export function cutText(pages: readonly string[], settings: ChunkSettings): string[] {
  const isAutomatic = settings.mode === 0
  const plain = pages.map((page) => page.replace(/\r\n?/g, '\n'))
  const kept = isAutomatic || settings.removeheadersfooters === 1 ? withoutHeads(plain) : plain
  const text = kept.join('\n')
  const cleaned = settings.removewhitespace === 1 ? withoutRuns(text) : text
  const found = pieces(cleaned, settings).flatMap((piece) => piece.trim() || [])
  if (found.length > MOST_PIECES) throw new ServiceError('limit_error')
  return found
}
