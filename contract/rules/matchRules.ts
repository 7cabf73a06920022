import { china__area } from '../places/areas'
import { languageCode } from '../visitorLanguages'
import { never, reading, type Comparison, type Condition } from './conditions'
import { namedLanguages } from './namedLanguages'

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

const languagesNamed = (name: string): string[] => [name, ...namedLanguages(name.trim()).map(languageCode)]

interface Branch {
  name: string
  children?: Branch[]
}

/** The chosen part of the tree of places. Some rules hold it as escaped text. */
export function chosenPlaces<Place extends Branch = Branch>(value: string): Place[] {
  const { json } = JSON.parse(value) as { json: Place[] | string }
  return typeof json === 'string' ? (JSON.parse(decodeURIComponent(json)) as Place[]) : json
}

/** What the tree of places offers below a place. */
const parts = new Map(china__area.map(({ name, cities }) => [name, cities]))
parts.set('中国', [...parts.keys()])

/** A bare name, or the chosen part of the tree of places. */
const placesIn = (value: string): string[][] =>
  value.startsWith('{') ? chosenPlaces(value).flatMap(waysTo) : [[value]]

/** Where all parts are chosen the whole is: it has more places than the tree, and visitors may be known by it alone. */
function waysTo({ name, children = [] }: Branch): string[][] {
  const ways = children.flatMap(waysTo)
  const isWhole = parts.get(name)?.every((part) => ways.some((way) => way.length === 1 && way[0] === part))
  return !ways.length || isWhole ? [[name]] : ways.map((way) => [name, ...way])
}
