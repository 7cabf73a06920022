/*
 * Changes the login name and the password. What was typed is trimmed and checked here first, and a
 * refusal names the field without anything being sent. What passes goes to the host, and the code
 * of its answer decides both the prompt and the result: true for success, false for a failure that
 * was already shown.
 */
import { enumErrorCode } from '@/contract/enums'
import { Main_MultiLang } from '@/www/i18n/main'
import { PersonalSet_MultiLang } from '@/www/i18n/main/personalSet'
import type { Refusal } from '@/www/shared/settings/editBlock'
import { showDone, showErrorTip, showFailed } from '@/www/shared/prompts'
import { hasSpecialSymbol } from '@/www/common/util/string'
import { verifyPassword } from '@/www/common/util/validate'
import { changeName, changePassword } from './JSPersonalSet'

export interface Passwords {
  current: string
  next: string
  confirmed: string
}

/** True once the new login name holds. */
export async function saveName(typed: string): Promise<boolean | Refusal> {
  const name = typed.trim()
  // This refusal carries no text, just the field.
  if (!name || hasSpecialSymbol(name)) return { field: 'operatorname' }
  return tell((await changeName(name)).code, enumErrorCode.operatorname_invalid, 'string6')
}

/** True once the new password holds. */
export async function savePassword(typed: Passwords): Promise<boolean | Refusal> {
  const current = typed.current.trim()
  const next = typed.next.trim()
  // The confirmation is trimmed like the new password, so spaces around either don't make them
  // differ.
  const refusal = checkPasswords({ current, next, confirmed: typed.confirmed.trim() })
  if (refusal) return refusal
  return tell((await changePassword(current, next)).code, enumErrorCode.password_error, 'string7')
}

/**
 * Returns the first refusal in the order of the fields, or undefined when all three hold. It
 * expects trimmed values, as a lone space would count as filled.
 */
function checkPasswords({ current, next, confirmed }: Passwords): Refusal | undefined {
  const refuse = (field: keyof Passwords, text: Parameters<typeof PersonalSet_MultiLang.getLngStr>[0]) => ({
    field,
    text: PersonalSet_MultiLang.getLngStr(text),
  })
  if (!current) return refuse('current', 'pwd_err3')
  if (!next) return refuse('next', 'pwd_err4')
  // 16 characters are still accepted, 17 are not. The form is checked before the confirmation, so
  // nobody repeats a password that can't be used.
  if (next.length > 16 || !verifyPassword(next)) return refuse('next', 'pwd_err2')
  if (!confirmed) return refuse('confirmed', 'pwd_err5')
  if (confirmed !== next) return refuse('confirmed', 'pwd_err1')
  return undefined
}

/**
 * Shows how a request ended. The one known code gets its own text, and any other code but 0 the
 * general failure.
 */
function tell(code: number, known: number, text: 'string6' | 'string7'): boolean {
  if (code === 0) showDone()
  else if (code === known) showErrorTip(Main_MultiLang.getLngStr(text))
  else showFailed()
  return code === 0
}
