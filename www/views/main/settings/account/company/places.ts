/*
 * Builds the choices of province and city from the area table: `id` keeps the table's own name, by
 * which `citiesOf` looks a province up, while `name` is the one shown.
 */
import { areadata } from '@/www/common/places/area'
import { inReadingOrder, placeName } from '@/www/common/places/placeName'

const CHINA = '中国'
/** Cities that are provinces of their own, and regions without a second level. */
const single = ['北京', '天津', '上海', '台湾', '香港', '澳门']

const options = (names: readonly string[]) =>
  inReadingOrder(names.map((name) => ({ name }))).map(({ name }) => ({ id: name, name: placeName(name) }))

export const isChina = (country: string): boolean => country === CHINA
export const provinces = options(areadata.map(({ name }) => name))

/**
 * Empty for a province in `single` and for an unknown name.
 */
export const citiesOf = (province: string) =>
  options(single.includes(province) ? [] : (areadata.find(({ name }) => name === province)?.cities ?? []))
