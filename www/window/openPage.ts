import { isProgramLanguage, programLanguages } from '@/contract/programLanguages'
import { api, publish, useTransport } from '@/www/common/requests/api'
import { connect, type WindowLink } from '@/www/common/requests/windowLink'
import { installShell } from './installShell'
import { getLanguage } from '@/www/common/util/common'

/** The first step of every page: connects it to the host. `start` of the answer lets pushes in. */
export function openPage(): WindowLink {
  // The browser chooses the shapes of Chinese characters by it.
  const lng = getLanguage()
  if (isProgramLanguage(lng)) document.documentElement.lang = programLanguages[lng]
  const link = connect()
  let makesWay = false
  link.onCommand(({ kind }) => (makesWay ||= kind === 'show'))
  link.onRefused(() => makesWay || location.replace('/'))
  installShell(link)
  useTransport(link)
  publish('api', api)
  return link
}
