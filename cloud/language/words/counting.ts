import { inDigits } from './digits'
import { weekday } from './times'
import { anyOf, anyWord, pattern } from './wording'

const noUnit = /^(?:now|then|please|of|and|or|in|on|at|is|are|would|will|instead|too|[吧了的])$/
const people = /^(?:[位名]|people|persons?|guests?|adults?|passengers?)$/

/** What is counted, in one form: "层" for "楼" and "层", "day" for "days". */
export const unitOf = (word: string): string =>
  word.toLowerCase().replace(noUnit, '').replace('楼', '层').replace(people, '人').replace(/s$/, '')

const howMany = pattern(String.raw`(?:多少|几|how many )\s*(\p{Script=Han}|(?!do |are |of )\p{L}+)`)

/** What a question wants to know the number of. */
export const unitAsked = (question: string): string => unitOf(howMany.exec(question)?.[1] ?? '')

const days = pattern('(?:多少|几)[天晚]|how many (?:days|nights)')
const months = pattern('(?:多少|几)个?月|how many months')

/** What people count in larger units than a question asks for. */
const larger: { asked: RegExp; counted: RegExp; times: number; units: [chinese: string, english: string] }[] =
  [
    {
      asked: days,
      counted: pattern(String.raw`(\d{1,3}) ?(?:个?(?:星期|礼拜)|周(?!${weekday})|weeks?\b)`, 'g'),
      times: 7,
      units: ['天', ' days'],
    },
    {
      asked: days,
      counted: pattern(String.raw`(\d{1,3}) ?(?:个月|months?\b)`, 'g'),
      times: 30,
      units: ['天', ' days'],
    },
    {
      asked: months,
      counted: pattern(String.raw`(\d{1,3}(?:\.5)?) ?(?:年|years?\b)`, 'g'),
      times: 12,
      units: ['个月', ' months'],
    },
  ]

/** A text with what it counts in the unit that a question asks for: "two weeks" as days. */
export function inUnitAsked(text: string, question: string): string {
  const asked = larger.filter((one) => one.asked.test(question))
  if (!asked.length) return text
  const said = inDigits(
    text
      .replace(/\bhalf a (?=year\b)/i, '0.5 ')
      .replace(/半(?=年)/, '0.5')
      .replace(/\ba (?=(?:week|month|year)\b)/i, '1 '),
  )
  const found = asked.find(({ counted }) => said.search(counted) >= 0)
  if (!found) return text
  const { counted, times, units } = found
  return said.replace(
    counted,
    (one, count: string) => `${times * Number(count)}${units[/[a-z]/i.test(one) ? 1 : 0]}`,
  )
}

const person = '(?:adults?|kids?|child(?:ren)?|boys?|girls?|students?|teachers?|parents?|men|women)'
/** "两大一小", "2 adults and one child" */
const group = pattern(anyOf`
  (\d+)[个位名]?(?:大人?|成人|老师|男) ?[和,，、]? ?(\d+)[个位名]?(?:小孩?|孩子|儿童|学生|女)
  (\d+) ${person}(?:,| and|,? \+)? (\d+) ${person}\b
`)

/**
 * The number of a text that counts what a question asks for, where it holds several: "100平" of "三室一厅，100平", and three people
 * of "两大一小".
 */
export function countedIn(text: string, question: string): string | undefined {
  const unit = unitAsked(question)
  if (!unit) return undefined
  const said = inDigits(text)
  const parts = unit === '人' ? group.exec(said)?.slice(1).filter(Boolean) : undefined
  if (parts) return String(parts.reduce((sum, part) => sum + Number(part), 0))
  const numbers = [...said.matchAll(/(?<!\d)\d+(?:\.\d+)?\s*(\p{Script=Han}|\p{L}+)/gu)]
  const asked = numbers.filter(([, counted = '']) => unitOf(counted) === unit)
  return numbers.length > 1 && asked.length === 1 ? asked[0]![0] : undefined
}

const address = pattern(anyOf`
  [路街道巷弄村]\d{1,5}[号弄]
  ^\d{1,5}[a-z]?,? (\p{L}+)(?: \p{L}+){0,2} ${anyWord`street|road|rd|lane|avenue|ave|drive|close|court|hill|square|terrace|crescent`}
`)

/** Whether somebody who is asked how many there are tells where they live, which has a number too: "7 Fern Hill". */
export function isAddressFor(text: string, question: string): boolean {
  const unit = unitAsked(question)
  const found = unit && !countedIn(text, question) ? address.exec(text) : undefined
  return !!found && unitOf(found[1] ?? '') !== unit
}
