import { ServiceError } from '@/contract/serviceError'
import type { Desk } from '../office'

/** When each list and setting was changed last that several administrators keep, and in whose window. */
export class Changes {
  /** Numbers from before a restart are older than all that come after it. */
  private readonly first = Date.now()
  private readonly made = new Map<string, { number: number; sid: string }>()
  latest = this.first

  /** Notes a change, and refuses one that was joined with less than what a colleague has stored by now. */
  note({ agent, since }: Desk, subject: string): void {
    const { number, sid } = this.made.get(subject) ?? { number: this.first, sid: '' }
    if (since !== undefined && number > since && sid !== agent.sid) throw new ServiceError('outdated_error')
    this.made.set(subject, { number: ++this.latest, sid: agent.sid })
  }
}
