import { statfsSync } from 'node:fs'
import { ServiceError } from '@/contract/serviceError'
import type { Log, Office } from '../office'

/** It is told again after so long, for whoever comes meanwhile. */
const REST = 60_000
/** So much must be free before messages are surely taken again. */
const ENOUGH = 20 * 1024 ** 2

const isFullDisk = (error: unknown): boolean =>
  /^(ENOSPC|EDQUOT|SQLITE_FULL)/.test(String((error as { code?: unknown } | undefined)?.code))

/** What callers hear of an error: why it happened only where they can do something about it. */
export function refusalOf(error: unknown): ServiceError {
  if (error instanceof ServiceError) return error
  return new ServiceError(isFullDisk(error) ? 'businessdb_error' : 'server_error')
}

const ADMINISTRATORS = `SELECT id FROM agents
  WHERE deleted = 0 AND (isadmin = 1 OR roleid IN (SELECT id FROM roles WHERE isadmin = 1))`

export function tellAdministrators({ store, hub }: Office, isFull: boolean): void {
  const ids = new Set(store.statement(ADMINISTRATORS).pluck().all() as number[])
  hub.toAgents((id) => ids.has(id), 'JSMain.setDiskFull', isFull)
}

/** Knows whether the disk is full, since that fails everything at once and only somebody beside it can help. */
export class Disk {
  private toldAt = -Infinity
  /** Whether nothing could be stored lately. */
  isFull = false

  /** `tell` writes nothing down. */
  constructor(
    private readonly folder: string,
    private readonly tell: (isFull: boolean) => void,
  ) {}

  /** A log that tells of a full disk once in a while, not of all that it fails. */
  guard(log: Log): Log {
    return {
      error: (message, ...details) => {
        if (!details.some(isFullDisk)) return log.error(message, ...details)
        if (performance.now() < this.toldAt + REST) return
        this.toldAt = performance.now()
        this.isFull = true
        log.error(`The disk is full that holds ${this.folder}: nothing can be stored until there is room.`)
        this.tell(true)
      },
    }
  }

  /** Looks whether there is room again. */
  look(): void {
    if (!this.isFull) return
    const { bavail, bsize } = statfsSync(this.folder)
    if (bavail * bsize < ENOUGH) return
    this.isFull = false
    this.toldAt = -Infinity
    this.tell(false)
  }
}
