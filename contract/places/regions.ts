/** The name of a Chinese province or city without its kind: "广东", "深圳". */
export const bareName = (name: string): string =>
  name.replace(/(省|市|(壮族|回族|维吾尔)?自治区|特别行政区)$/, '')

/** A province of one city, which regions name by that city. */
const municipality = /^(北京|天津|上海|香港|澳门)/

/** "吉林市" is less than "吉林省": whether a region is a country, province or city, 0 to 2. Bare names can be any. */
function canBe(region: string, level: number): boolean {
  if (region === bareName(region) || municipality.test(region)) return true
  return level === (region.endsWith('市') ? 2 : 1)
}

const LEVELS = [0, 1, 2]

/** Tells of places, each given by its country, province and city, whether they lie in one of the regions. */
export function regionTest(regions: readonly string[]): (place: readonly string[]) => boolean {
  const names = LEVELS.map((level) => new Set(regions.filter((region) => canBe(region, level)).map(bareName)))
  return (place) => place.some((part, level) => part && names[level]?.has(bareName(part)))
}

export const liesInAny = (place: readonly string[], regions: readonly string[]): boolean =>
  regionTest(regions)(place)
