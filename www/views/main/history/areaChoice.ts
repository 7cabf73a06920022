/*
 * Converts between a choice in a country, province and city tree and three flat lists of names.
 * `pickOf` reduces a choice to the highest names that are chosen whole, and `choiceOf` expands
 * such names into a choice again by walking the tree. `areaNames` turns the lists into one line of
 * text.
 */
import { Main_MultiLang } from '@/www/i18n/main'
import { placeName } from '@/www/common/places/placeName'
import {
  chosenChildren,
  findItemById,
  markOf,
  nameOf,
  type ChosenItem,
  type SourceItem,
} from '@/www/shared/cascader/choice'
import type { AreaPick } from './filterForm'

/**
 * Being whole is judged against the tree, so an entry counts only by what its item holds there.
 */
const isWhole = (item: SourceItem, entry: ChosenItem) => markOf(item, entry) === 'all'

/** The names of a choice in the picker's tree: whatever is chosen whole stands for all that lies in it. */
export function pickOf(tree: readonly SourceItem[], chosen: readonly ChosenItem[]): AreaPick {
  const pick: AreaPick = { country: [], province: [], city: [] }
  for (const entry of chosen) {
    // The lookup passes the name as the id, which fits the entries that `choiceOf` builds with
    // equal id and name. A name that the tree lacks is kept as a country.
    const country = findItemById(tree, entry.name)
    if (!country || isWhole(country, entry)) {
      pick.country.push(entry.name)
      continue
    }
    for (const below of entry.children ?? []) {
      const province = findItemById(country.children, below.name)
      if (!province || isWhole(province, below)) pick.province.push(below.name)
      else pick.city.push(...(below.children ?? []).map(nameOf))
    }
  }
  return pick
}

/** The choice in the picker's tree that the names stand for. */
export function choiceOf(tree: readonly SourceItem[], { country, province, city }: AreaPick): ChosenItem[] {
  return tree.flatMap((item) => {
    const name = nameOf(item)
    if (country.includes(name))
      return [{ id: name, name, children: chosenChildren(item, { id: name, name }) }]
    const provinces = (item.children ?? []).flatMap((below) => {
      const whole: ChosenItem = { id: nameOf(below), name: nameOf(below) }
      const cities = chosenChildren(below, whole)
      // A province that is named brings its cities unfiltered; otherwise only the named ones stay,
      // and without any the province is left out.
      const chosen = province.includes(whole.name) ? cities : cities.filter((one) => city.includes(one.name))
      return chosen.length ? [{ ...whole, children: chosen }] : []
    })
    return provinces.length ? [{ id: name, name, children: provinces }] : []
  })
}

export const areaNames = ({ country, province, city }: AreaPick): string =>
  [...country, ...province, ...city].map(placeName).join(Main_MultiLang.getLngStr('brace'))
