import { InTurn } from '@/programs/inTurn'
import type { Desk } from '../../office'

/** By agent and visitor: a text that is still being translated holds back what the agent does behind it. */
const inTurn = new InTurn()

const keyOf = ({ agent }: Desk, visitorid: string) => `${agent.id} ${visitorid}`

/** Does at once what an agent wants for a visitor, or else behind what that agent has wanted before. */
export function inOrder<R>(desk: Desk, visitorid: string, act: () => R): R | Promise<R> {
  const key = keyOf(desk, visitorid)
  return inTurn.isBusy(key) ? inTurn.run(key, async () => act()) : act()
}

/** The same for several visitors at once. */
export function inOrderForAll(
  desk: Desk,
  visitorids: readonly string[],
  act: () => void,
): void | Promise<void> {
  const busy = visitorids.map((id) => keyOf(desk, id)).filter((key) => inTurn.isBusy(key))
  if (!busy.length) return act()
  return Promise.all(busy.map((key) => inTurn.run(key, async () => undefined))).then(act)
}

/** Does something once `before` is there, and holds back what comes behind it until then. */
export function inOrderAfter<T, R>(
  desk: Desk,
  visitorid: string,
  before: Promise<T>,
  act: (result: T) => R,
): Promise<R> {
  // One that fails before its turn is heard of when its turn comes.
  before.catch(() => undefined)
  return inTurn.run(keyOf(desk, visitorid), async () => act(await before))
}
