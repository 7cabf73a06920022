import { onMaterialsChanged } from '@/www/shared/materials/changes'
import type { pagedList } from '@/www/shared/lists/pagedList'
import type { ChoosableCard } from './offered'

/** A card as the pages of its account show it. */
export interface KeptCard extends ChoosableCard {
  createtime?: number
}

interface OfAccount {
  appid: string
}

/**
 * Shows the cards of an account on a page of it. What was loaded for the same account before is there at once, so that
 * agents go from one kind to the other without waiting.
 */
export function followCards<Search extends OfAccount, Row>(
  list: ReturnType<typeof pagedList<Search, Row>>,
  search: Search,
): void {
  if (list.rows && list.search?.appid === search.appid) list.refresh()
  else {
    list.rows = undefined
    void list.load(search)
  }
  onMaterialsChanged(search.appid, list.refresh)
}
