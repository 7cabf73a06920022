import type { Turn } from '../answer'
import type { Memory } from '../memory'
import type { Reply } from '../replies'

// Replies with pauses between them, and what becomes of those that are still to come when the visitor writes.

type Saying = Pick<Turn, 'replies' | 'memory'> & { next?: unknown }

interface Paced {
  now: readonly Reply[]
  /** All from the first pause on. */
  later?: { after: number; replies: Reply[] }
}

export function paced(replies: readonly Reply[]): Paced {
  const place = replies.findIndex(({ delay }) => delay)
  const [next, ...rest] = place < 0 ? [] : replies.slice(place)
  if (!next) return { now: replies }
  const { delay = 0, ...reply } = next
  return { now: replies.slice(0, place), later: { after: delay * 1_000, replies: [reply, ...rest] } }
}

const stillWanted = (replies: readonly Reply[]) => replies.filter(({ onlyUnasked }) => !onlyUnasked)

/** What is still said of a turn to a visitor who has written since it began. */
export function afterWriting<Turned extends Saying & Pick<Turn, 'silence'>>(
  turn: Turned,
  { flow }: Memory,
): Turned {
  const replies = stillWanted(turn.replies)
  // Whoever has written has been answered already and isn't silent, unless the question comes only now.
  const isOpen = replies.length > 0 && flow?.at !== undefined && flow.at === turn.memory.flow?.at
  return { ...turn, replies, silence: isOpen ? turn.silence : undefined }
}

/** Whether something is still to be said before the question that is open now. */
export const isTalking = (open: readonly Saying[], { flow }: Memory): boolean =>
  open.some(({ memory, replies }) => memory.flow?.at === flow?.at && stillWanted(replies).length > 0)

/**
 * What of the open turns is to be said before another one: all that was left on a way from which the visitor has gone, and
 * what led to no question. Else it would stand below the answer, as a greeting that comes after it.
 */
export function beforeAnswer<Turned extends Saying>(open: readonly Turned[], answer: Saying): Turned[] {
  const { at } = answer.memory.flow ?? {}
  const isLeft = open.every(({ next, memory }) => !next && (!memory.flow?.at || memory.flow.at !== at))
  if (!isLeft || !answer.replies.length || answer.next) return []
  return open.map((turn) => {
    const replies = stillWanted(turn.replies)
    return { ...turn, replies: at ? replies.map((reply) => withoutChoices(reply, turn.memory)) : replies }
  })
}

/** Where another question is open, a menu from before would only ask a second one. Its words may tell something. */
function withoutChoices(reply: Reply, { flow }: Memory): Reply {
  const { node, buttons = [], ...extra } = reply.extra ?? {}
  if (!node) return reply
  const choices = flow?.shown?.[node]?.length ?? 0
  const others = buttons.slice(0, buttons.length - choices)
  return { ...reply, extra: { ...extra, ...(others.length && { buttons: others }) } }
}
