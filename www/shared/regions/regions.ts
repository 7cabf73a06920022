import { china__area, foreign_area } from '@/contract/places/areas'

/** A country, a province or a city of China. No two have the same name. */
export interface Region {
  name: string
  parent?: Region
  children: Region[]
}

const byName = new Map<string, Region>()

function region(name: string, children: Region[] = []): Region {
  const made: Region = { name, children }
  for (const child of children) child.parent = made
  byName.set(name, made)
  return made
}

/** A province that is one city stands there as this city. */
const provinces = china__area.map(({ name, cities }) =>
  cities.length === 1
    ? region(cities[0]!)
    : region(
        name,
        cities.map((city) => region(city)),
      ),
)

/** China with all below it, then the other countries. */
export const countries: Region[] = [region('中国', provinces), ...foreign_area.map((name) => region(name))]

/** Whether a region is chosen whole, in part or not at all: `all` when one that holds it is. */
export function markOf(
  chosen: readonly string[],
  { name, parent, children }: Region,
): 'all' | 'some' | 'none' {
  if (chosen.includes(name) || (parent && markOf(chosen, parent) === 'all')) return 'all'
  return chosen.some((other) => children.some((child) => holds(child, other))) ? 'some' : 'none'
}

function holds(region: Region, name: string): boolean {
  const inner = byName.get(name)
  return inner === region || (inner?.parent !== undefined && holds(region, inner.parent.name))
}

const siblingsOf = (region: Region) =>
  (region.parent?.children ?? []).filter((other) => other !== region).map(({ name }) => name)

/** The names after a click on a region. Wherever all parts of a region are chosen, it stands there itself. */
export const toggle = (chosen: readonly string[], region: Region): string[] =>
  markOf(chosen, region) === 'all' ? without(chosen, region) : withRegion(chosen, region)

function withRegion(chosen: readonly string[], region: Region): string[] {
  const { parent } = region
  if (parent && siblingsOf(region).every((name) => chosen.includes(name))) return withRegion(chosen, parent)
  return [...chosen.filter((name) => !holds(region, name)), region.name]
}

/** What was chosen as part of a whole leaves the other parts behind. */
function without(chosen: readonly string[], region: Region): string[] {
  if (chosen.includes(region.name) || !region.parent) return chosen.filter((name) => name !== region.name)
  return without([...chosen, ...siblingsOf(region)], region.parent)
}

/** Stored names in the largest whole units; those of no region stay as they are. */
export const wholeRegions = (names: readonly string[]): string[] =>
  names.reduce<string[]>((chosen, name) => {
    const region = byName.get(name)
    if (!region) return chosen.includes(name) ? chosen : [...chosen, name]
    return markOf(chosen, region) === 'all' ? chosen : withRegion(chosen, region)
  }, [])
