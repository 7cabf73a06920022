/*
 * Looks up the agents of another account, so that a conversation can be handed to one of them. A
 * search moves the state from 'searching' to 'none' or 'found' and notes the account in targetid;
 * found() then narrows the operators by word without a new request. The transfer dialog reads
 * targetid and choice from here when it confirms.
 */
import { shallowReactive } from 'vue'
import type { OutsideAgent } from '@/contract/session'
import { sameId } from '@/www/common/ids'
import { api } from '@/www/common/requests/api'
import { newestAnswer } from '@/www/common/requests/newestAnswer'
import { integer } from '@/www/common/util/validate'
import { JSConfig } from '@/www/shared/config/config'
import { newChoice } from './transferChoice'

const take = newestAnswer()

/** Looks for the agents of another account by its number. */
export const transferAccount = shallowReactive({
  number: '',
  state: 'empty' as 'empty' | 'searching' | 'none' | 'found',
  /** The account that was asked for last. */
  targetid: '',
  operators: [] as readonly OutsideAgent[],
  word: '',
  choice: newChoice(),

  reset(): void {
    const choice = newChoice()
    Object.assign(transferAccount, {
      number: '',
      state: 'empty',
      targetid: '',
      operators: [],
      word: '',
      choice,
    })
  },

  /** Only another account's number of six digits is asked for. */
  async outerAccountSearch(): Promise<void> {
    const account = transferAccount.number
    // With five digits, other text or the agent's own account number nothing changes, so the
    // former result stays on the screen.
    if (account.length !== 6 || !integer(account) || sameId(account, JSConfig.AccountID)) return
    Object.assign(transferAccount, { state: 'searching', targetid: account })
    await take(api.invoke('hostChat', 'loadTransferOutObjects', account), ({ code, operators }) => {
      // A reset during the request sets the state back to 'empty', and a late answer must not fill
      // the dialog after that.
      if (transferAccount.state !== 'searching') return
      if (code !== 0 || !operators?.length) return void (transferAccount.state = 'none')
      Object.assign(transferAccount, { state: 'found', operators, word: '' })
      transferAccount.choice = newChoice()
    })
  },

  outerSearch(word: string): void {
    transferAccount.word = word
    // The new word may hide the chosen agent, so the choice goes, and its note with it.
    transferAccount.choice = newChoice()
  },

  found: (): OutsideAgent[] =>
    transferAccount.operators.filter(({ operatorname }) => operatorname.includes(transferAccount.word)),
})
