import { domainToUnicode } from 'node:url'
import { fitsPattern } from '../blacklist/patterns'
import type { Office } from '../../office'
import { readSetting } from '@/cloud/ground/settings/records'

/** Whether a host is the domain or lies below it; "*" in the domain stands for one label, or a part of it. */
export function covers(domain: string, host: string): boolean {
  // Addresses name "公司" as "xn--55qx5d", and people type either.
  const labelsOf = (name: string) => domainToUnicode(name).split('.').reverse()
  const wanted = labelsOf(domain)
  const labels = labelsOf(host)
  return labels.length >= wanted.length && wanted.every((label, place) => fitsPattern(label, labels[place]!))
}

/**
 * Whether the company lets nobody begin a conversation on the page that shows the chat. Without one it is the service's
 * own chat page, which stands for no site. A list without domains limits nothing, or it would close every site.
 */
export function isForeignSite({ store }: Office, site = ''): boolean {
  const { enable, domains } = readSetting(store, 'dwhitelist')
  if (!site || !enable || !domains.length) return false
  return !URL.canParse(site) || !domains.some((domain) => covers(domain, new URL(site).hostname))
}
