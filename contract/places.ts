/** The name of a Chinese province or city without its kind: "广东", "深圳". */
export const bareName = (name: string): string =>
  name.replace(/(省|市|(壮族|回族|维吾尔)?自治区|特别行政区)$/, '')

/** Whether a place, told by its country, province and city, lies in one of the regions named. */
export function liesInAny(place: readonly string[], regions: readonly string[]): boolean {
  const names = place.map(bareName)
  return regions.some((region) => names.includes(bareName(region)))
}
