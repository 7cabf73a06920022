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

/** Sends a text; what a break held up goes out again once `behind` has resolved. */
type Send<Sent> = (behind?: () => Promise<void>) => Promise<Sent>

/** Texts pass files. Only what a break holds up goes out in its order, and what follows it. */
export function textInTurn<Sent>(
  context: MainWindowContext,
  visitorid: string,
  send: Send<Sent>,
): Promise<Sent> {
  const { sid, isConnected } = context
  const key = keyOf(sid, visitorid)
  context.noteWriting()
  if (!turns.isBusy(key)) return track(sid, send())
  return track(sid, isConnected && !held.includes(key) ? pass(key, send) : hold(context, key, send))
}

/** A line can be dead for some seconds before it is known. What it swallowed then waits for its turn after all. */
function pass<Sent>(key: string, send: Send<Sent>): Promise<Sent> {
  let begin = () => {}
  const turn = new Promise<void>((resolve) => (begin = resolve))
  const sent = send(() => holdUp(key, Promise.race([turn, patience()])))
  const letGo = () => {
    begin()
    return sent
  }
  void turns.run(key, letGo).catch(() => undefined)
  return sent
}

function hold<Sent>(context: MainWindowContext, key: string, send: Send<Sent>): Promise<Sent> {
  let sent: Promise<Sent> | undefined
  const back = context.serviceBack()
  // What failed before it must not have it wait for the line anew.
  const go = () => (sent ??= back.then(() => send()))
  const late = back.then(patience, () => undefined)
  return holdUp(key, Promise.race([turns.run(key, go), late]).then(go))
}

const patience = () => new Promise<void>((resolve) => void setTimeout(resolve, PATIENCE).unref())

/** What is written until then waits too. */
async function holdUp<Result>(key: string, turn: Promise<Result>): Promise<Result> {
  held.push(key)
  try {
    return await turn
  } finally {
    held.splice(held.indexOf(key), 1)
  }
}

/** Resolves once all that this sign-in has sent is stored or refused. */
export async function allSent(sid: string): Promise<void> {
  await Promise.allSettled([...underWay].flatMap(([sending, sender]) => (sender === sid ? sending : [])))
}
