import { api, publish, useTransport } from './api'
import { installShell } from './shell/installShell'
import { connect, type WindowLink } from './windowLink'

/** The first step of every page: connects it to the host. `start` of the answer lets pushes in. */
export function openPage(): WindowLink {
  const link = connect()
  installShell(link)
  useTransport(link)
  publish('api', api)
  return link
}
