import { latestChange } from '@/www/common/requests/api'
import { Outdated, restingOn } from '@/www/common/requests/joined'

export interface Joining {
  read(): Promise<boolean>
  store<Outcome>(save: () => Promise<Outcome>): Promise<Outcome | false>
}

/**
 * For whatever is saved whole that colleagues can save too. `read` brings the edit to what is stored by now, and `store` sends
 * it. Where a colleague was faster the service refuses it, and both are done again.
 *
 *     const pages = joining(loadPages)
 *     await pages.read()
 *     await pages.store(() => savePages(withoutPage(id)))
 *
 * A save of several requests is repeated from its first one. Whoever catches errors in it calls `passOutdated` before.
 */
export function joining(read: () => Promise<boolean>): Joining {
  let since: number | undefined
  let newest: Promise<boolean>

  function readAgain(): Promise<boolean> {
    // The number is asked for first, so that what is read is never older.
    const reading: Promise<boolean> = Promise.all([latestChange(), read()]).then(([number, isRead]) => {
      // Of several reads at once, pages may draw the last one alone.
      if (reading !== newest) return newest
      if (isRead) since = number ?? since
      return isRead
    })
    return (newest = reading)
  }

  return {
    read: readAgain,
    async store(save) {
      while (true) {
        try {
          return await restingOn(since, save)
        } catch (error) {
          if (!(error instanceof Outdated)) throw error
        }
        if (!(await readAgain())) return false
      }
    },
  }
}
