/*
 * Turns the trigger rules that campaigns store into the conditions that `meets` checks against a
 * visitor. A rule's `type` picks what is looked at and its `option` how it is compared, though
 * some types bring a fixed comparison and ignore `option`. Each row is translated inside
 * `reading`, so one that throws becomes a condition nobody meets and leaves the others intact.
 */
import { never, reading, type Comparison, type Condition, type Conditions } from './conditions'

/** A trigger condition as marketing campaigns store it. */
export interface CampaignRule {
  type: number
  option?: number
  field?: string
  value: string | number | null
}

/** By the codes that campaigns and the visitor list have for them. */
export const comparisons: Record<number, Comparison> = {
  1: 'equals',
  2: 'differs',
  3: 'contains',
  4: 'lacks',
  5: 'empty',
  6: 'filled',
  7: 'above',
  8: 'below',
  9: 'atLeast',
  10: 'atMost',
  11: 'between',
}

/** What a visitor does: `behaviour` of their circumstances. */
const behaviours = ['leaving', 'active']

export const readCampaignRules = (mode: number, rules: readonly CampaignRule[]): Conditions => ({
  need: Number(mode) === 1 ? 'any' : 'all',
  list: rules.map(reading(translate)),
})

function translate({ type, option = 1, field = '', value }: CampaignRule): Condition {
  const text = String(value ?? '')
  const compared = { is: comparisons[option] ?? 'equals', values: [text] }
  switch (Number(type)) {
    case 0:
      // The value is a position in `behaviours`: 1 gives "active". One past the end gives an empty
      // text, which `fits` matches with nothing.
      return { of: 'behaviour', is: 'equals', values: [behaviours[Number(text)] ?? ''] }
    case 1:
      return { of: 'currentPage', ...compared }
    case 2:
      return { of: 'place', is: 'equals', places: [[text]] }
    case 3:
      return { of: 'secondsBrowsed', is: 'above', values: [text] }
    case 4:
      return { of: 'pagesSeen', is: 'atLeast', values: [text] }
    case 5:
      return { of: 'sourcePage', ...compared }
    case 6:
      return { of: 'pagesInOrder', steps: stepsIn(text) }
    case 7:
      return { of: 'anyPage', ...compared }
    case 8:
      return { of: 'variable', name: field, ...compared }
    default:
      return never
  }
}

/**
 * Damaged JSON has to throw here: `reading` then turns the whole rule into `never`.
 */
const stepsIn = (text: string) =>
  (JSON.parse(text) as { option: number; value: string }[]).map(({ option, value }) => ({
    is: comparisons[option] ?? 'equals',
    values: [value],
  }))
