import { repeat } from '../background'
import type { Office } from '../office'

const EVERY = 10 * 60_000

/** Takes visitors out of the lists who left long ago, now and then; the history keeps them. */
export function dropOutdated({ store, chat }: Office): () => void {
  const look = () => {
    store.write(() => {
      for (const session of chat.live.outdated()) {
        chat.live.drop(session)
        chat.sync.sessionChanged(session)
      }
    })
  }
  look()
  return repeat(look, EVERY)
}
