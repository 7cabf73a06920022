import { languageCode, languageOf } from '../visitorLanguages'
import { never, reading, type Comparison, type Condition } from './conditions'

/** A condition as routing rules, AI employees, dialogue flows and automations store it. */
export interface MatchRule {
  match_type: number
  option: number
  /** The channel; with a place 1 for one abroad. */
  sub_type?: number
  value?: string
}

const subjects = ['account', 'landingPage', 'chatPage', 'sourcePage', 'place', 'language'] as const
const comparisons: readonly Comparison[] = ['contains', 'lacks', 'equals', 'differs', 'empty', 'filled']

export const readMatchRule = reading(translate)

function translate({ match_type, option, sub_type = 0, value = '' }: MatchRule): Condition {
  const of = subjects[Number(match_type)]
  const is = comparisons[Number(option)]
  if (!of || !is) return never
  if (of === 'account') {
    const accounts = JSON.parse(value) as (string | { appid: string })[]
    const appids = accounts.map((account) => (typeof account === 'string' ? account : account.appid))
    return { of, kind: Number(sub_type), appids }
  }
  if (of === 'place') {
    const isDenied = is === 'lacks' || is === 'differs'
    return { of, is: isDenied ? 'differs' : 'equals', places: placesIn(value) }
  }
  if (of !== 'language') return { of, is, values: [value] }
  // Chosen languages stand between commas; routing rules hold whatever was typed.
  return { of, is, values: value.split(',').flatMap(languagesNamed) }
}

function languagesNamed(name: string): string[] {
  const language = languageOf(name.trim())
  return language ? [name, languageCode(language)] : [name]
}

interface Branch {
  name: string
  children?: Branch[]
}

/** A bare name, or the chosen part of the tree of places. */
function placesIn(value: string): string[][] {
  if (!value.startsWith('{')) return [[value]]
  const { json } = JSON.parse(value) as { json: Branch[] }
  const leaves = ({ name, children = [] }: Branch): string[][] =>
    children.length ? children.flatMap(leaves).map((way) => [name, ...way]) : [[name]]
  return json.flatMap(leaves)
}
