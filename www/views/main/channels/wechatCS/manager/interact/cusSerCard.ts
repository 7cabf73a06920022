/*
 * Lists, stores and removes the cards of one enterprise. The same request serves the list and the
 * search for a single card, and each change ends in `tell`, which reports the result and reloads
 * the list after a success.
 */
import type { ServiceCard } from '@/contract/weChatService'
import { WechatCS_MultiLang } from '@/www/i18n/main/channels/wechatCS'
import { api } from '@/www/common/requests/api'
import { showConfirm, showDone, showFailed } from '@/www/shared/prompts'
import { pagedList, rowOf } from '@/www/shared/lists/pagedList'

const { getLngStr } = WechatCS_MultiLang

/** What is typed of a card. */
export type TypedCard = Pick<ServiceCard, 'name' | 'userid' | 'avatar'>

/** The members of an enterprise who have a card for its customers; nothing sends these yet. */
export function serviceCards(appid: string) {
  async function ask(name: string, page: number, size: number) {
    const wanted = { appid, page, size, name }
    const { code, Item1, Item2 } = await api.invoke('hostWxKeFu', 'wxKeFuGetCard', wanted)
    // Item1 is the total and Item2 the rows of this page. A refusal gives undefined, so it can't
    // be taken for an empty page.
    return Number(code) === 1 ? { rows: Item2, total: Item1, page, size } : undefined
  }
  const list = pagedList(ask)

  function tell({ code }: { code: number }, word: string): boolean {
    const isDone = Number(code) === 1
    if (isDone) {
      showDone()
      // Not awaited: the caller learns that the change is done without waiting for the list.
      void list.load(word)
    } else showFailed()
    return isDone
  }

  return {
    list,
    // The name is left empty, so that a word searched for in the list can't hide the card with
    // this id.
    find: (id: number) => rowOf((page, size) => ask('', page, size), id),

    /** `word` is what the list is searched for afterwards. */
    async save(typed: TypedCard, id: number | undefined, word: string): Promise<boolean> {
      const card = { appid, ...typed }
      const saved = id
        ? api.invoke('hostWxKeFu', 'wxKeFuUpdCard', { ...card, id })
        : api.invoke('hostWxKeFu', 'wxKeFuAddCard', card)
      return tell(await saved, word)
    },

    remove({ id }: ServiceCard, word: string): void {
      showConfirm('', getLngStr('autoreply_57'), async () =>
        tell(await api.invoke('hostWxKeFu', 'wxKeFuDelCard', { appid, id }), word),
      )
    },
  }
}
