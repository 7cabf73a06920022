import type { Office } from '../office'

/** Takes visitors out of the lists who left long ago; the history keeps them. */
export function dropOutdated({ store, chat }: Office): void {
  store.write(() => {
    for (const session of chat.live.outdated()) {
      chat.live.drop(session)
      chat.sync.sessionChanged(session)
    }
  })
}
