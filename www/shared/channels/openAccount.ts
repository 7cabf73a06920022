import { shallowRef } from 'vue'
import type { OfferedAccount } from '@/contract/channelAccounts'

/** The account of a channel whose pages are open. */
export interface OpenAccount extends Readonly<OfferedAccount> {
  /** The channel's code. */
  readonly kind: number
}

export const openAccount = shallowRef<OpenAccount>()

/**
 * For the pages of one account: `const { appid } = useOpenAccount()`. They are mounted anew for another account, so what
 * a page got here stays true for as long as it lives, also for answers that come late.
 */
export function useOpenAccount(): OpenAccount {
  if (!openAccount.value) throw new Error('No account is open')
  return openAccount.value
}
