import { remembered } from './remembered'
import { simplified } from '../languages/simplified'
import { pattern } from './wording'

const DIGITS = '零一二三四五六七八九'
const UNITS: Partial<Record<string, number>> = { 十: 10, 百: 100, 千: 1_000, 万: 10_000 }
const all = '零〇一二两三四五六七八九十百千万'

/** Not in "第一", "周五", "一起", "十分好" or "二手", which count nothing. */
const chinese = pattern(
  `(?<![第周期拜唯统${all}])[一二两三四五六七八九十][${all}]*(?![${all}般样起下些点定直共切旦向边会律致手]|分(?!钟))`,
  'g',
)

function chineseValue(written: string): string {
  const said = simplified(written).replaceAll('〇', '零').replaceAll('两', '二')
  if (!/[十百千万]/.test(said) && said.length > 2)
    return said.replace(/./g, (sign) => String(DIGITS.indexOf(sign)))
  // "三五" and "七八十" are no number, but about as much.
  if (/[一二三四五六七八九]{2}/.test(said)) return written
  let value = 0
  let digit = 0
  let last = 10
  for (const sign of said) {
    const unit = UNITS[sign]
    if (unit) {
      value = sign === '万' ? (value + digit) * unit : value + (digit || 1) * unit
      digit = 0
      last = unit
    } else {
      digit = DIGITS.indexOf(sign)
      if (!digit) last = 10
    }
  }
  // "一百二" are 120.
  return String(value + (digit * last) / 10)
}

const ONES =
  'zero one two three four five six seven eight nine ten eleven twelve thirteen fourteen fifteen sixteen seventeen eighteen nineteen'.split(
    ' ',
  )
const TENS = 'twenty thirty forty fifty sixty seventy eighty ninety'.split(' ')
const words = [...ONES, ...TENS, 'hundred'].join('|')
const english = new RegExp(String.raw`\b(?:${words})(?:(?: and |[ -])(?:${words}))*\b`, 'gi')

/** "Just one" and "one child" count something, "the other one" and "the one with a view" name it. */
const isCounted = (before: string, after: string) =>
  !/\b(?:the|this|that|other|which|no) $/i.test(before) &&
  (/(?:^|\b(?:just|only|need|want|for|plus|and) )$/i.test(before) ||
    /^ (?!(?:of|is|are|with|that|in|on|at|and|or|please)\b)\p{L}/iu.test(after))

function englishValue(said: string): string {
  let value = 0
  for (const word of said.toLowerCase().split(/ and |[ -]/))
    if (word === 'hundred') value = (value || 1) * 100
    else value += TENS.includes(word) ? 10 * (TENS.indexOf(word) + 2) : ONES.indexOf(word)
  return String(value)
}

/** "6万" or "60 thousand" */
const many = pattern(String.raw`(?<![\d.])(\d{1,12}(?:\.\d{1,6})?)\s?([百千万]|(?:k|thousand)\b)`, 'g')

const inFull = (_: string, number: string, unit: string) =>
  String(Math.round(Number(number) * (UNITS[simplified(unit)] ?? 1_000)))

/** A text with its numbers in digits, whether they were typed so or in words. */
export const inDigits = remembered((text) =>
  text
    .normalize('NFKC')
    .replace(/[俩倆]/g, '2个')
    .replace(chinese, chineseValue)
    .replace(/\b(?:once|(?:just|only) (?:me|the one))\b|就我(?:自己)?$/gi, '1')
    .replace(/\btwice\b/gi, '2')
    .replace(english, (said: string, at: number, whole: string) =>
      /^one$/i.test(said) && !isCounted(whole.slice(0, at), whole.slice(at + said.length))
        ? said
        : englishValue(said),
    )
    .replace(many, inFull)
    // "三米二" is 3.2 metres.
    .replace(/(\d)([米块塊])(\d)(?![\d\p{L}])/gu, '$1.$3$2'),
)
