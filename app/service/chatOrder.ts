import { InTurn } from '@/programs/inTurn'
import type { MainWindowContext } from '../context'

/** So long after a break a text waits for a file that was sent before it. */
const PATIENCE = 10_000

/** All files that go to a visitor, and between them the texts that wait for them. */
const turns = new InTurn()
const keyOf = (sid: string, visitorid: string) => `${sid} ${visitorid}`

/** Whose turn each text awaits. */
const held: string[] = []

/** What is on its way, with the sign-in of who sends it. */
const underWay = new Map<Promise<unknown>, string>()

function track<Sent>(sid: string, sending: Promise<Sent>): Promise<Sent> {
  underWay.set(sending, sid)
  const end = () => underWay.delete(sending)
  sending.then(end, end)
  return sending
}

/** Files go one after the other, so that they keep their order. */
export const fileInTurn = (sid: string, visitorid: string, carry: () => Promise<void>): Promise<void> =>
  track(sid, turns.run(keyOf(sid, visitorid), carry))

/** Texts pass files. Only what is written while there is no line goes out in its order, and what follows it. */
export function textInTurn<Sent>(
  context: MainWindowContext,
  visitorid: string,
  send: () => Promise<Sent>,
): Promise<Sent> {
  const { sid, isConnected } = context
  const key = keyOf(sid, visitorid)
  const waits = turns.isBusy(key) && (!isConnected || held.includes(key))
  return track(sid, waits ? hold(context, key, send) : send())
}

async function hold<Sent>(context: MainWindowContext, key: string, send: () => Promise<Sent>): Promise<Sent> {
  let sent: Promise<Sent> | undefined
  const go = () => (sent ??= send())
  const late = context.serviceBack().then(
    () => new Promise<void>((resolve) => void setTimeout(resolve, PATIENCE).unref()),
    (error: Error) => void (sent ??= Promise.reject(error)),
  )
  held.push(key)
  try {
    await Promise.race([turns.run(key, go), late])
    return await go()
  } finally {
    held.splice(held.indexOf(key), 1)
  }
}

/** Resolves once all that this sign-in has sent is stored or refused. */
export async function allSent(sid: string): Promise<void> {
  await Promise.allSettled([...underWay].flatMap(([sending, sender]) => (sender === sid ? sending : [])))
}
