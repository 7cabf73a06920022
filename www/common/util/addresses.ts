type Address = string | null | undefined

/** The path of an address, without its query. */
export function getLastUrl(address: Address): string {
  const path = /\/\/[^/]*(\/[^?]*)/.exec(address ?? '')?.[1]
  return path ?? address ?? ''
}

/** The host of an address, with its port. */
export function getDomain(address: Address): string {
  const host = /\/\/([^/]*)/.exec(address ?? '')?.[1]
  return host ?? address ?? ''
}
