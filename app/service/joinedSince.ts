import { AsyncLocalStorage } from 'node:async_hooks'

/** The `latestChange` on which the page's request rests that is being answered, if it told one. */
export const joinedSince = new AsyncLocalStorage<number>()
