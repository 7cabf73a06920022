import { ServiceError } from '@/contract/serviceError'
import type { Desk, Office } from '../../office'

/** A change, and the last one before it that was made in another window. */
interface Change {
  number: number
  sid: string
  others: number
}

/** When each list and setting was changed last that several administrators keep, and in whose window. */
export class Changes {
  /** Numbers from before a restart are older than all that come after it. */
  private readonly first = Date.now()
  private readonly made = new Map<string, Change>()
  latest = this.first

  /**
   * Notes what an agent changes, within the change, and refuses it where it was joined with less than a colleague has stored
   * by now. Jobs and platforms have no agent, and note nothing.
   */
  note({ agent, since }: Office & Partial<Pick<Desk, 'agent' | 'since'>>, subject: string): void {
    if (!agent) return
    const { number, sid, others } = this.made.get(subject) ?? { number: this.first, sid: '', others: 0 }
    const newest = sid === agent.sid ? others : number
    if (since !== undefined && newest > since) throw new ServiceError('outdated_error')
    this.made.set(subject, { number: ++this.latest, sid: agent.sid, others: newest })
  }
}
