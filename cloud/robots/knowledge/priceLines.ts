const number = String.raw`\d(?:[\d.,]*\d)?`
const unit = String.raw`(?:\p{Sc}(?!\s?\d)|[元块圆]|万(?![^\P{L}元起])|(?:[kKđĐ]|[vV][nN][dDđĐ]|EUR|USD)(?!\p{L}))`
const amount = String.raw`(?:(?<!\p{L})\p{Lu}{0,3}\p{Sc}\s?${number}|${number}\s?${unit})`
/** Dots, dashes, a colon or much room part a thing from a number that has no unit. */
const between = String.raw`(?:(?:\.\s?){3,}|[…·_]{2,}|(?<!\d)[:：=]|\s-\s|[‒–—―⸺]+|\t| {2,})`
const bare = String.raw`(?<=${between}\s*)\d{1,7}(?:[.,]\d{1,3}){0,3}(?=\t|$)`

const noSentence = String.raw`^(?!.*(?:[。！？!?；;]|\p{Ll}\.\s+\p{Lu}|\.$))`
const thingFirst = new RegExp(
  String.raw`${noSentence}(?=.{0,5}\p{L})(.{1,60}?)(${amount}|${bare}).{0,50}$`,
  'u',
)
const priceFirst = new RegExp(
  String.raw`${noSentence}[^\p{L}\p{N}\p{Sc}]{0,3}(${amount})(?:${between}|\s)\s*(.{0,5}\p{L}.{0,60})$`,
  'u',
)
const LONGEST_LINE = 130
const atEnd = /[\s.…·_:：=‒–—―⸺-]+$/
/** The entries of a list can have such marks behind them; a sentence has nothing that parts a thing from its price. */
const mark = new RegExp(String.raw`[；;，,]$|[。.]$(?<=${between}\s*${amount}.*)`, 'u')

const money = new RegExp(String.raw`^\s*${amount}`, 'u')

/** Whether a cell of a table tells an amount of money. */
export const tellsMoney = (cell: string): boolean => money.test(cell)

/** The thing and its price in a line of a price list, whatever stands between them; a note may stand behind. */
export function pricedIn(line: string): { thing: string; price: string } | undefined {
  if (line.length > LONGEST_LINE) return undefined
  const text = line.trim().replace(mark, '')
  const [, thing, price] = thingFirst.exec(text) ?? []
  if (thing && price) return { thing: thing.replace(atEnd, ''), price }
  const [, first, behind] = priceFirst.exec(text) ?? []
  return first && behind ? { thing: behind, price: first } : undefined
}

/** Whether a passage is one line of a price list; headings can stand above it and a note below. */
export const hasPrice = (passage: string): boolean =>
  passage.split('\n', 3).filter((line) => pricedIn(line) !== undefined).length === 1

/** A thing and a number behind it, which is no year. */
const numbered =
  /^(?=.{0,5}\p{L})(.{1,60}[\p{L})）]) ?(?!(?:19|20)\d\d$)((?:0|[1-9]\d{0,6})(?:[.,]\d{1,3})?)$/u

/** The lines of a text, in which much room parts the columns of price lists, and nothing else. */
export function linesInColumns(text: string): string[] {
  const lines = text.split('\n').map((line) => line.trim().replace(/\s*\t\s*|\s{2,}/g, '\t'))
  const things = lines.map((line) => numbered.exec(line)?.[1])
  return lines.map((line, place) => {
    const thing = things[place]
    // A single number could be that of a room; beside others it is a price.
    const isBeside = [things[place - 1], things[place + 1]].some((other) => other && other !== thing)
    if (thing && isBeside) return `${thing}\t${line.slice(thing.length).trim()}`
    return pricedIn(line) ? line : line.replaceAll('\t', ' ')
  })
}
