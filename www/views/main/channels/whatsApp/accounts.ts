/*
 * Binds, checks, lists and unbinds a company's WhatsApp numbers through `hostWhatsApp` requests,
 * and builds the address at which a provider delivers incoming messages. A binding is held against
 * the provider's own form before it is sent. Later actions know a number by its `appid`, and how
 * each request went is told in a prompt.
 */
import { enumErrorCode } from '@/contract/enums'
import { whatsAppProvider, type WhatsAppAccount, type WhatsAppProvider } from '@/contract/whatsApp'
import { WhatsApp_MultiLang } from '@/www/i18n/main/channels/whatsapp'
import { api } from '@/www/common/requests/api'
import { JSConfig } from '@/www/shared/config/config'
import {
  hideLoading,
  showDone,
  showErrorTip,
  showFailed,
  showLoading,
  showOutcome,
} from '@/www/shared/prompts'
import { pagedList, pageIn } from '@/www/shared/lists/pagedList'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { isConfirmedFor } from './massSends'
import { providerOf, refusalOf, type TypedBinding } from './providers'

const { getLngStr } = WhatsApp_MultiLang

interface Search {
  platform: WhatsAppProvider
  name: string
}

/** A page of the bound numbers of a provider. */
export const numberList = () =>
  pagedList<Search, WhatsAppAccount>(async (search, page, size) => {
    const answer = await api.invoke('hostWhatsApp', 'post getaccounts', { ...search, page, size })
    return pageIn(answer, page, size)
  })

export async function bindNumber(
  platform: WhatsAppProvider,
  typed: TypedBinding,
): Promise<boolean | Refusal> {
  const refusal = refusalOf(platform, typed)
  if (refusal) return refusal
  // Only fields that the provider's steps name are sent, each trimmed. The `!` relies on the
  // refusal above, since a missing value would throw here.
  const fields = providerOf(platform).steps.flatMap((step) => step.fields)
  const binding = Object.fromEntries(fields.map(({ name }) => [name, typed[name]!.trim()]))
  const { error_code } = await api.invoke('hostWhatsApp', 'post auth', { ...binding, platform } as never)
  if (error_code === enumErrorCode.app_is_exist) showErrorTip(getLngStr('whatsapp_39'))
  else if (error_code) showFailed()
  else showDone()
  return !error_code
}

/** Asks the provider how the number is; every list of numbers follows. */
export async function checkNumber({ appid }: WhatsAppAccount): Promise<void> {
  showLoading()
  try {
    const { error_code } = await api.invoke('hostWhatsApp', 'post getaccounthealth', { appid })
    showOutcome(!error_code)
  } finally {
    // Runs also when the request throws, or the loading prompt would stay; the error still reaches
    // the caller.
    hideLoading()
  }
}

export async function unbindNumber({ appid }: WhatsAppAccount): Promise<void> {
  // Counts the mass sends still waiting for this number first. If that count can't be had, the
  // answer is false and the number stays bound.
  if (!(await isConfirmedFor({ appid }, 'whatsapp_55', 'whatsapp_waiting'))) return
  const { error_code } = await api.invoke('hostWhatsApp', 'post remove', { appid })
  showOutcome(!error_code, [getLngStr('whatsapp_56'), getLngStr('whatsapp_57')])
}

/** Where the provider shall send what customers write. */
export function incomingAddress(platform: WhatsAppProvider, { appid }: WhatsAppAccount): string {
  // Every platform but infobip uses the webhook of chatApp.
  const { webhook } = providerOf(platform === whatsAppProvider.infobip ? platform : whatsAppProvider.chatApp)
  const account = `accountid=${JSConfig.AccountID}&appid=${encodeURIComponent(appid)}`
  return `${JSConfig.ServerURL}api/whatsapp/${webhook}?${account}`
}
