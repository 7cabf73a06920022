import nodeModule from 'node:module'
import { isIP } from 'node:net'
import { bareName } from '@/contract/places/regions'

type Finder = InstanceType<typeof import('ip2region').default>

export interface Place {
  country: string
  province: string
  city: string
}

const nowhere: Place = { country: '', province: '', city: '' }
const HERE = /^(127\.|10\.|192\.168\.|172\.(1[6-9]|2\d|3[01])\.|169\.254\.|::1$|f[cd]|fe80)/i
const CHINA = '中国'

let finder: Finder | undefined

/** Its tables take a tenth of a second to read, so they wait for the first address from outside. */
function openFinder(): Finder {
  const { default: IP2Region } = nodeModule.createRequire(import.meta.url)(
    'ip2region',
  ) as typeof import('ip2region')
  return new IP2Region()
}

/** Where an address lies, found without the network; empty for one of the own network. */
export function placeOf(ip: string): Place {
  if (!isIP(ip) || HERE.test(ip)) return nowhere
  finder ??= openFinder()
  const { country, province, city } = finder.search(ip) ?? nowhere
  return { country, province, city }
}

/** A place in few words: "广东深圳", "美国". */
export function placeText({ country, province, city }: Place): string {
  const [inChina, town] = [province, city].map(bareName)
  if (country === CHINA) return inChina === town ? inChina! : `${inChina}${town}` || country
  return [country, province].filter(Boolean).join(' ')
}
