import { enumErrorCode } from './enums'

export type ServiceErrorName = keyof typeof enumErrorCode

/** Thrown where a rule breaks; the bridge turns it into the answer's own form of failure. */
export class ServiceError extends Error {
  readonly code: number
  readonly details: Record<string, unknown>

  constructor(error: ServiceErrorName | number, details: Record<string, unknown> = {}) {
    super(typeof error === 'number' ? `error ${error}` : error)
    this.name = 'ServiceError'
    this.code = typeof error === 'number' ? error : enumErrorCode[error]
    this.details = details
  }
}
