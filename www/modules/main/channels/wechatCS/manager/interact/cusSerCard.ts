/*
 * Lists, adds, changes and removes the service cards of one account. Saving and removing both end
 * in `tell`, which reports the outcome and, after a success, loads the list again with the given
 * search word.
 */
import type { ServiceCard } from '@/contract/weChatService'
import { api } from '@/www/modules/common/requests/api'
import { showConfirm, showDone, showFailed } from '@/www/shared/prompts'
import { pagedList } from '@/www/shared/lists/pagedList'

/** What is typed of a card. */
export type TypedCard = Pick<ServiceCard, 'name' | 'userid' | 'avatar'>

/** The members of an enterprise whom its customers can be sent as cards. */
export function serviceCards(appid: string) {
  const list = pagedList<string, ServiceCard>(async (name, page, size) => {
    const { code, Item1, Item2 } = await api.invoke('hostWxKeFu', 'wxKeFuGetCard', {
      appid,
      page,
      size,
      name,
    })
    // `Item2` holds the rows of this page and `Item1` the total; any code but 1 gives undefined
    // instead of an empty page.
    return Number(code) === 1 ? { rows: Item2, total: Item1, page, size } : undefined
  })

  function tell({ code }: { code: number }, word: string): boolean {
    const isDone = Number(code) === 1
    if (isDone) {
      showDone()
      // The reload isn't awaited, so `save` answers before the list is fresh.
      void list.load(word)
    } else showFailed()
    return isDone
  }

  return {
    list,

    /** `word` is what the list is searched for afterwards. */
    async save(typed: TypedCard, id: number | undefined, word: string): Promise<boolean> {
      const card = { appid, ...typed }
      // An undefined id adds a card; otherwise the id goes along and the card is changed.
      const saved = id
        ? api.invoke('hostWxKeFu', 'wxKeFuUpdCard', { ...card, id })
        : api.invoke('hostWxKeFu', 'wxKeFuAddCard', card)
      return tell(await saved, word)
    },

    remove({ id }: ServiceCard, word: string): void {
      showConfirm('', '确定删除吗', async () =>
        tell(await api.invoke('hostWxKeFu', 'wxKeFuDelCard', { appid, id }), word),
      )
    },
  }
}
