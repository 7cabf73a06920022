import { reactive } from 'vue'
import { JSConfig } from '@/www/shared/config/config'
import type { Target } from '@/www/shared/choosing/targets'

/** What a chat link says beside the widget to which it leads. */
export interface LinkChoices {
  lng: string
  /** An agent, or a whole group; one at most. */
  receivers: Target[]
  page: string
  source: string
  remark: string
}

const newChoices = (): LinkChoices => ({ lng: '', receivers: [], page: '', source: '', remark: '' })

/** What is chosen in the dialogs; it stays while the list of widgets is open. */
export const newCodeChoices = () =>
  reactive({ lng: '', link: newChoices(), own: { ...newChoices(), address: '' } })

function parameters({ lng, receivers: [receiver], page, source, remark }: LinkChoices): string {
  const text = (key: string, value: string) => value.trim() && `${key}=${encodeURIComponent(value.trim())}`
  return [
    lng && `lng=${lng}`,
    receiver?.oid && `oid=${receiver.oid}`,
    receiver && !receiver.oid && `gid=${receiver.gid}`,
    text('tp', page),
    text('tr', source),
    text('ce', remark),
  ]
    .filter(Boolean)
    .join('&')
}

/** The link to the chat page of a widget. */
export const chatLink = (appid: string, choices: LinkChoices): string =>
  [`${JSConfig.WebURL}chat?appid=${appid}`, parameters(choices)].filter(Boolean).join('&')

/** The link to the chat on a page of the company's own; empty as long as its address is. */
export function ownLink(address: string, choices: LinkChoices): string {
  const page = address.trim()
  const said = parameters(choices)
  return page && said ? `${page}${page.includes('?') ? '&' : '?'}${said}` : page
}
