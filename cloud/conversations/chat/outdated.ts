import type { Office } from '../../office'

const STEP = 100

/** Takes some visitors out of the lists who left long ago; the history keeps them. Tells whether there are more. */
export function dropOutdated({ store, chat }: Office): boolean {
  const outdated = chat.live.outdated()
  store.write(() => {
    for (const session of outdated.slice(0, STEP)) {
      chat.live.drop(session)
      chat.sync.sessionChanged(session)
    }
  })
  return outdated.length > STEP
}
