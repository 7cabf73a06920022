import { urlDecode, urlEncode } from '@/contract/text/urlEncoding'
import { serialize } from './object'

const query = () => urlDecode(location.search.slice(1))

/** Every parameter of the page's address, or the named one; nothing when the address has none. */
export function getParams(): Record<string, string> | undefined
export function getParams(name: string): string | undefined
export function getParams(name?: string): Record<string, string> | string | undefined {
  const text = query()
  if (!text) return undefined
  const parameters = new Map(
    text.split('&').map((pair) => [pair.split('=', 1)[0]!, pair.replace(/^[^=]*=?/, '')]),
  )
  return name ? parameters.get(name) : Object.fromEntries(parameters)
}

export function jump(address: string, parameters?: Record<string, unknown>): void {
  location.assign(parameters ? `${address}?${serialize(parameters)}` : address)
}

export function jumpFromReferrer(address: string, referrer: string = location.href): void {
  location.assign(`${address}?${urlEncode(`referrer=${referrer}`)}`)
}

/** The address comes from outside: only a web page is opened, never an address that runs script. */
export function jumpToReferrer(): void {
  const referrer = /referrer=(https?:\/\/[^]+)/i.exec(query())?.[1]
  if (referrer) location.assign(referrer)
}
