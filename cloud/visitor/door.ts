import type { Office } from '../office'
import type { Origin } from './arrival'
import type { Guard } from './guard'
import type { VisitorLines } from './lines'

/** What everybody who comes from outside goes through. */
export interface VisitorDoor {
  office: Office
  lines: VisitorLines
  guard: Guard
}

export interface Caller extends VisitorDoor {
  origin: Origin
}
