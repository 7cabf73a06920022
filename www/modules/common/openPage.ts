import { api, publish, useTransport } from './api'
import { installShell } from './shell/installShell'
import { getLanguage } from './util/common'
import { connect, type WindowLink } from './windowLink'

const languageTags: Record<string, string> = { cn: 'zh-CN', big5: 'zh-TW', kr: 'ko' }

/** The first step of every page: connects it to the host. `start` of the answer lets pushes in. */
export function openPage(): WindowLink {
  // The browser chooses the shapes of Chinese characters by it.
  document.documentElement.lang = languageTags[getLanguage()] ?? getLanguage()
  const link = connect()
  let makesWay = false
  link.onCommand(({ kind }) => (makesWay ||= kind === 'show'))
  link.onRefused(() => makesWay || location.replace('/'))
  installShell(link)
  useTransport(link)
  publish('api', api)
  return link
}
