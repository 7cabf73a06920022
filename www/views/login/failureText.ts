/*
 * Turns the codes of a failed sign-in or an unusable service into a sentence from the loaded
 * language table. Wrong passwords are handled apart from the `texts` table, because their wording
 * depends on the count.
 */
import { enumErrorCode } from '@/contract/enums'
import type { LoginFailure, ServiceFault } from '@/contract/login'
import { MultiLang } from '@/www/i18n/login'

type TextKey = Parameters<typeof MultiLang.getLngStr>[0]

/**
 * A count of 2 gets the plain text, a count of 3 the one that names the number.
 */
const WARN_FROM = 3

const texts: Partial<Record<number, TextKey>> = {
  1: 'string5',
  [enumErrorCode.param_error]: 'string3',
  [enumErrorCode.account_invalid]: 'string5',
  [enumErrorCode.loginname_invalid]: 'string6',
  [enumErrorCode.loginip_error]: 'string9',
  [enumErrorCode.loginarea_error]: 'string9',
  [enumErrorCode.pwdlocked_error]: 'string10',
  [enumErrorCode.ratelimit_error]: 'string10',
  [enumErrorCode.businessdb_error]: 'disk_full',
  [enumErrorCode.update_error]: 'versions_differ',
}

export const isWrongPassword = (code?: number): boolean =>
  code === enumErrorCode.password_error || code === enumErrorCode.clientpwd_error

/** Tells the agent why a sign-in failed; whatever the agent can do nothing about is a network error. */
export function failureText({ code, count = 0 }: Partial<LoginFailure>): string {
  // A missing code is looked up as 0 and, like an unlisted one, ends at 'string2'.
  if (!isWrongPassword(code)) return MultiLang.getLngStr(texts[code ?? 0] ?? 'string2')
  return count < WARN_FROM ? MultiLang.getLngStr('string8') : MultiLang.getLngStr('string11', count)
}

const faults = { untrusted: 'untrusted_certificate', website: 'other_website' } as const

/** Tells why a service elsewhere can't be used. */
export function faultText({ code, service, reason, answeredBy }: ServiceFault): string {
  if (code === enumErrorCode.update_error) return MultiLang.getLngStr('versions_differ')
  const text = answeredBy ? faults[answeredBy] : 'no_service'
  return MultiLang.getLngStr(text, new URL(service).host, reason ?? code)
}
