import type { BlockPage } from '@/contract/protection'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { showDone, showFailed } from '@/www/shared/prompts'
import { pagedList } from '@/www/shared/lists/pagedList'

/** A list of blocks whose answers come to `arrive(code, page)`. */
export function blockList<Search, Row>(ask: (search: Search, page: number, size: number) => void) {
  const pages = answersInTurn<BlockPage<Row> | undefined>()
  async function find(search: Search, page: number, size: number) {
    const found = await pages.after(() => ask(search, page, size))
    return found && { rows: found.list ?? [], total: found.count, page: found.page, size: found.size }
  }
  return {
    list: pagedList(find),
    find,
    arrive: (code: number, page: BlockPage<Row> | null): void =>
      pages.arrive(code === 0 ? (page ?? undefined) : undefined),
  }
}

/** A change whose code comes to `arrive`; it resolves with that, once the outcome has been told. */
export function changeOf() {
  const codes = answersInTurn<number>()
  return {
    arrive: codes.arrive,
    async make(send: () => void, failure: (code: number) => void = () => showFailed()): Promise<boolean> {
      const code = await codes.after(send)
      if (code === 0) showDone()
      else failure(code)
      return code === 0
    },
  }
}
