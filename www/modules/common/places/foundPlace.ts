import { isChinese, placeName } from './placeName'

const isReadable = (name: string) => !/\p{Script=Han}/u.test(name)

/** The province and the city of "广东深圳". */
function partsOf(name: string): string[] {
  for (let end = 2; end < name.length - 1; end++) {
    const parts = [name.slice(0, end), name.slice(end)]
    if (parts.map(placeName).every(isReadable)) return parts
  }
  return [name]
}

/**
 * Where an address lies, as the page's readers say it: "越南 河内" is Vietnam. The address database speaks Chinese, and what it
 * tells of a country but China has no other name here.
 */
export function foundPlace(found: string): string {
  if (isChinese() || isReadable(found)) return found
  const names = found.split(' ').flatMap(partsOf).map(placeName)
  return names.filter(isReadable).join(' ') || found
}
