import type { Pushes, PushName } from '@/contract/pushes'
import { ANSWER, type Answer } from '@/contract/serviceLink'
import type { Store } from './store/store'

/** What a push travels through; the socket of a host, or a list in tests. */
export type Deliver = (number: number, entryPoint: string, args: unknown[]) => void

const KEPT = 2_000

interface Line {
  agentid: number
  next: number
  /** The last request that came. */
  heard: number
  /** The latest pushes and answers, for a host that lost its connection for a moment. */
  kept: [number: number, entryPoint: string, args: unknown[]][]
  deliver?: Deliver
  /** By the clock that only runs forward. */
  lostAt: number
}

/**
 * Knows every signed-in window and brings pushes to it, in order and only after the change that caused them
 * is stored.
 */
export class Hub {
  private readonly lines = new Map<string, Line>()

  /** Runs when an agent's last sign-in is over. */
  readonly closeListeners: ((agentid: number) => void)[] = []

  constructor(private readonly store: Store) {}

  /** Opens the line of a sign-in. */
  connect(sid: string, agentid: number, deliver: Deliver): void {
    this.lines.set(sid, { agentid, next: 1, heard: 0, kept: [], deliver, lostAt: 0 })
  }

  /** Takes a line up again and sends what came after `lastPush`; false when some of it is no longer kept. */
  resume(sid: string, agentid: number, deliver: Deliver, lastPush: number): boolean {
    // A restart of the service loses the lines: numbers then go on behind the last one, with a gap for what was lost.
    const line: Line = this.lines.get(sid) ?? { agentid, next: lastPush + 2, heard: 0, kept: [], lostAt: 0 }
    this.lines.set(sid, line)
    line.deliver = deliver
    const missed = line.kept.filter(([number]) => number > lastPush)
    const whole = missed.length === line.next - 1 - lastPush
    if (whole) for (const push of missed) deliver(...push)
    return whole
  }

  /** Whether a request is new. One that comes again, as its answer was lost, is answered by what is kept. */
  hears(sid: string, request: number): boolean {
    const line = this.lines.get(sid)
    if (!line) return true
    if (request <= line.heard) return false
    line.heard = request
    return true
  }

  heardOn(sid: string): number {
    return this.lines.get(sid)?.heard ?? 0
  }

  /** Sends an answer among the pushes: coming late, it would else bring back what they have changed. False where the line is over. */
  answer(sid: string, answer: Answer): boolean {
    const line = this.lines.get(sid)
    if (line) this.push(line, ANSWER, answer)
    return line !== undefined
  }

  /** The host has all up to that number, as it tells at every beat. */
  confirm(sid: string, number: number): void {
    const line = this.lines.get(sid)
    if (line) line.kept = line.kept.filter(([kept]) => kept > number)
  }

  /** A connection is lost; pushes are kept for its return. One that took its place meanwhile stays. */
  disconnect(sid: string, deliver: Deliver, time: number): void {
    const line = this.lines.get(sid)
    if (line?.deliver === deliver) Object.assign(line, { deliver: undefined, lostAt: time })
  }

  /** Agents who are signed in, but whose last connection was lost before that time. */
  lostBefore(time: number): number[] {
    const lost = [...this.lines.values()].filter(({ deliver, lostAt }) => !deliver && lostAt < time)
    return [...new Set(lost.map(({ agentid }) => agentid))].filter((agentid) =>
      [...this.lines.values()].every((line) => line.agentid !== agentid || lost.includes(line)),
    )
  }

  /** The agent's sign-ins are over. */
  closeAgent(agentid: number): void {
    for (const [sid, line] of this.lines) if (line.agentid === agentid) this.lines.delete(sid)
    for (const listener of this.closeListeners) listener(agentid)
  }

  /** Everybody who is signed in. */
  get agents(): Set<number> {
    return new Set([...this.lines.values()].map(({ agentid }) => agentid))
  }

  /** The sign-ins of an agent. */
  sidsOf(agentid: number): string[] {
    return [...this.lines].filter(([, line]) => line.agentid === agentid).map(([sid]) => sid)
  }

  isConnected(agentid: number): boolean {
    return [...this.lines.values()].some((line) => line.agentid === agentid && line.deliver)
  }

  toSid<Name extends PushName>(sid: string, entryPoint: Name, ...args: Pushes[Name]): void {
    this.store.afterCommit(() => {
      const line = this.lines.get(sid)
      if (line) this.push(line, entryPoint, args)
    })
  }

  toAgent<Name extends PushName>(agentid: number, entryPoint: Name, ...args: Pushes[Name]): void {
    this.toAgents((id) => id === agentid, entryPoint, ...args)
  }

  toEveryone<Name extends PushName>(entryPoint: Name, ...args: Pushes[Name]): void {
    this.toAgents(() => true, entryPoint, ...args)
  }

  toAgents<Name extends PushName>(
    includes: (agentid: number) => boolean,
    entryPoint: Name,
    ...args: Pushes[Name]
  ): void {
    this.store.afterCommit(() => {
      for (const line of this.lines.values()) if (includes(line.agentid)) this.push(line, entryPoint, args)
    })
  }

  private push(line: Line, entryPoint: string, args: unknown[]): void {
    const push: Line['kept'][number] = [line.next++, entryPoint, args]
    line.kept.push(push)
    if (line.kept.length > KEPT * 2) line.kept.splice(0, KEPT)
    line.deliver?.(...push)
  }
}
