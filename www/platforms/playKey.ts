import { PLAY_KEY, recall, remember } from '../visitor/memory'

/** Whoever started the program came by the printed address, which ends in the key; their browser keeps it. */
const given = location.hash.slice(1)
if (given) {
  remember(PLAY_KEY, given)
  history.replaceState(history.state, '', location.pathname + location.search)
}
// Typed into the address of the open page, it loads nothing by itself.
addEventListener('hashchange', () => location.reload())

export const playKey = given || recall<string>(PLAY_KEY)

/** Asks the service for what only that page gets; nothing where it can't be reached. */
export const fetchWithKey = (address: string, body?: object): Promise<Response | undefined> =>
  fetch(address, {
    headers: { Authorization: `Bearer ${playKey}`, ...(body && { 'Content-Type': 'application/json' }) },
    ...(body && { method: 'POST', body: JSON.stringify(body) }),
  }).catch(() => undefined)
