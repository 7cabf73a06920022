import type { Program } from '../program'

/** The address of a public page, in the program's language: on the service, unless the settings name another. */
export function siteAddress({ options, settings }: Program, page: 'terms' | 'privacy' | 'register'): string {
  const address = new URL(settings.site[page] ?? page, options.service)
  address.searchParams.set('lng', settings.language)
  return address.href
}
