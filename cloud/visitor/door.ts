import type { Turns } from '@/cloud/ground/gate/turns'
import type { Office } from '../office'
import type { Origin } from './arrival'
import type { Guard } from './guard'
import type { VisitorLines } from './lines'

/** What everybody who comes from outside goes through. */
export interface VisitorDoor {
  office: Office
  lines: VisitorLines
  guard: Guard
  /** Work for strangers goes through here, so that none of them holds up the others. */
  turns: Turns
  /** How many minutes a first answer usually takes. */
  usualMinutes(): number | undefined
}

export interface Caller extends VisitorDoor {
  origin: Origin
}
