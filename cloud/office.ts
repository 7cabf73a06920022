import type { SharedConfig } from '@/contract/sharedConfig'
import type { Chat } from '@/cloud/conversations/chat/chat'
import type { Clock } from '@/cloud/ground/clock'
import type { Engines } from '@/cloud/ground/engines'
import type { Events } from './events'
import type { FileStore } from '@/cloud/ground/files/fileStore'
import type { Hub } from '@/cloud/ground/hub'
import type { Jobs } from '@/cloud/ground/jobs/jobs'
import type { Reader } from './reader'
import type { Secrets } from '@/cloud/ground/secrets/secrets'
import type { Changes } from '@/cloud/ground/settings/changes'
import type { Store } from '@/cloud/ground/store/store'

export interface Log {
  error(message: string, error?: unknown): void
}

/** What every part of the service works with. */
export interface Office {
  store: Store
  /** For reads that take long. */
  reader: Reader
  clock: Clock
  hub: Hub
  changes: Changes
  /** What happens in one subject and others want to know. */
  events: Events
  files: FileStore
  /** The data folder, for what is no part of the database. */
  folder: string
  chat: Chat
  engines: Engines
  /** For what happens later, or must survive a stop. */
  jobs: Jobs
  /** Seals keys, tokens and passwords for the database. */
  secrets: Secrets
  /** Holds no secrets: they are taken out of what is written here. */
  log: Log
  /** The service's own public address, ending in "/". */
  address: string
  /** Whether somebody may play customers of platforms, with the key that a start prints. */
  plays: boolean
  /** Largest size in bytes of a file that agents or visitors may send. */
  uploadMaxSize: number
  /** The whole shared configuration, for the agent it goes to. */
  configuration(desk: Desk): Partial<SharedConfig>
  /** Whether any subject lets the agent open a visitor who isn't in one of their conversations. */
  opens(desk: Desk, visitorid: string): boolean
  /** Sends a window all it needs beside the configuration, when it is ready or was cut off for long. */
  refresh(desk: Desk): void
}

interface SignedInAgent {
  id: number
  sid: string
  may(right: string): boolean
}

/** An office as one signed-in agent meets it: the context of every operation. */
export interface Desk extends Office {
  agent: SignedInAgent
  /** The `latestChange` by which was read what the operation stores, where the page has joined it with an edit. */
  since?: number
}
