import { shallowReactive } from 'vue'
import type { CodeAndFields } from '@/contract/answers'
import type { AccountPage, ListedAccount, OfferedAccount } from '@/contract/channelAccounts'
import { Main_MultiLang } from '@/www/i18n/main'
import { pagedList, type FoundPage } from '@/www/shared/lists/pagedList'
import { sectionNavigator, type SectionGroup } from '@/www/shared/sections/sectionNavigator'
import { openAccount } from './openAccount'

interface Channel<Account extends ListedAccount> {
  /** The channel's code. */
  kind: number
  /** A page of its accounts; nothing for a refusal. */
  find(name: string, page: number, size: number): Promise<FoundPage<Account> | undefined>
  /** Those between which the pages of an account switch; without an answer it is those of the list. */
  all?(): Promise<readonly OfferedAccount[] | undefined>
  /** The pages of one account, where the channel has any. */
  menus?(): SectionGroup[]
  /** How many accounts a page of the list has at first. */
  size?: number
  /** An account opens with the first of its pages, whichever was open before. */
  startsAnew?: boolean
  /** Other words for a list that failed to come. */
  tellFailed?: () => void
}

/** A page of accounts as most channels answer it. */
export const foundAccounts = <Account>({
  code,
  Item1: total,
  Item2: rows,
  page,
  size,
}: CodeAndFields<AccountPage<Account>>): FoundPage<Account> | undefined =>
  Number(code) === 1 ? { rows, total, page, size } : undefined

/**
 * The accounts of a channel and the pages of one of them; `ChannelAccounts.vue` draws both.
 *
 *     export const lineAccounts = accountChannel<LineAccount>({ kind: accessway.line, find, menus })
 */
export function accountChannel<Account extends ListedAccount>(channel: Channel<Account>) {
  const { kind, find, all, menus, size: most, startsAnew = false, tellFailed } = channel
  const list = pagedList<string, Account>(find, tellFailed)
  const navigator = sectionNavigator(menus ?? (() => []))
  const state = shallowReactive({
    /** What stands in the search box. */
    word: '',
    /** Between which accounts the open pages switch. */
    offered: [] as readonly OfferedAccount[],
  })

  /** Whoever opens one of these accounts sees the rest beside it. */
  async function offer(): Promise<void> {
    const accounts = await all?.().catch(() => undefined)
    state.offered = accounts ?? list.rows ?? []
  }

  const accounts = {
    kind,
    list,
    navigator,
    state,
    hasPages: menus !== undefined,

    /** The first page for what stands in the search box. */
    load: (page = 1, size = most): Promise<void> => list.load(state.word.trim(), { page, size }),

    async open({ appid, appname, appavatar }: OfferedAccount): Promise<void> {
      const isOther = openAccount.value?.appid !== appid
      const wasOpen = openAccount.value?.kind === kind
      openAccount.value = { kind, appid, appname, appavatar }
      if (!navigator.state.active || (startsAnew && !wasOpen)) navigator.render()
      else if (wasOpen && isOther) navigator.state.slot.renew()
      await offer()
    },

    /** Back to the list. */
    close(): void {
      openAccount.value = undefined
      if (navigator.state.slot.shown.gone) navigator.clear()
    },

    /** The screen is left: the next time it begins with the list. */
    leave(): void {
      accounts.close()
      navigator.clear()
      Object.assign(state, { word: '', offered: [] })
    },

    /** Another window binds and unbinds accounts too; pages of one that is gone close, but for what is typed there. */
    async follow(): Promise<void> {
      list.refresh()
      const open = openAccount.value
      if (open?.kind !== kind) return
      if (all) await offer()
      const known = all ? state.offered : (await find(open.appname, 1, 200).catch(() => undefined))?.rows
      const isThere = known?.some(({ appid }) => appid === open.appid) ?? true
      if (openAccount.value !== open) return
      const { slot } = navigator.state
      if (isThere) slot.shown.gone = undefined
      else slot.lose({ text: Main_MultiLang.getLngStr('account_gone'), leave: accounts.close })
    },
  }
  return accounts
}

export type AccountChannel<Account extends ListedAccount = ListedAccount> = ReturnType<
  typeof accountChannel<Account>
>
