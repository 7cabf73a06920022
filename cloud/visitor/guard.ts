import type { Clock } from '../clock'
import { Allowance } from './allowance'

/**
 * How much strangers may do. One address can stand for a whole office or mobile network, so it gets far more than
 * one visitor.
 */
export class Guard {
  readonly connections: Allowance
  readonly messages: Allowance
  readonly messagesOfAddress: Allowance
  readonly uploads: Allowance
  readonly uploadsOfAddress: Allowance
  /** Typing, reading and the like; more than a person's page sends. */
  readonly signals: Allowance

  constructor(clock: Clock) {
    this.connections = new Allowance(clock, 1_000, 20)
    this.messages = new Allowance(clock, 20, 1)
    this.messagesOfAddress = new Allowance(clock, 1_000, 100)
    this.uploads = new Allowance(clock, 10, 0.2)
    this.uploadsOfAddress = new Allowance(clock, 200, 5)
    this.signals = new Allowance(clock, 60, 10)
  }
}
