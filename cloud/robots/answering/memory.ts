import type { Store } from '@/cloud/ground/store/store'
import type { FlowMemory } from './flow/flowTurn'

/** What it keeps in mind of a conversation. */
export interface Memory {
  flow?: FlowMemory
  /** How many questions in a row it didn't understand. */
  misses: number
  /** How many messages it has heard. */
  heard: number
  /** It has asked once more, as the visitor didn't reply. */
  hasAsked?: boolean
  /** The questions of the list that it offered last. */
  offered?: string[]
  /** Their entries, in the same order: somebody can reword one meanwhile. */
  offeredids?: number[]
  /** The customer's last message, and the entry that it was about. */
  said?: string
  about?: number
  /** The goods that were last talked about. */
  goods?: string[]
  /** The entry that was told to it, and how many times in a row. */
  told?: { id: number; times: number }
  /** What pictures and voice messages said, and messages with stars, by their ids. */
  understood?: Record<string, string>
  /** A person goes on once the flow asks nothing more. */
  isPromised?: boolean
  /** What outside agents call this conversation, by their apps. */
  threads?: Record<string, string>
  /** How many details of the customer are known to the group that gets them, and which ones this conversation told. */
  leads?: { robotid: number; told: number; own?: Record<string, string> }
}
export const newMemory = (): Memory => ({ misses: 0, heard: 0 })

/** What it still knows when the rest of a conversation is forgotten. */
export const lasting = ({ threads, leads }: Memory): Pick<Memory, 'threads' | 'leads'> => ({ threads, leads })

export function remember(store: Store, talk: string): Memory {
  const row = store.statement('SELECT memory FROM robot_memories WHERE talk = ?').get(talk) as
    { memory: string } | undefined
  return row ? (JSON.parse(row.memory) as Memory) : newMemory()
}

export function keepInMind(store: Store, talk: string, memory: Memory): void {
  store
    .statement('INSERT OR REPLACE INTO robot_memories (talk, memory) VALUES (?, ?)')
    .run(talk, JSON.stringify(memory))
}

/** Should it get back whom it hands over, it begins anew. */
export const beginAnew = (store: Store, talk: string): void =>
  keepInMind(store, talk, { ...newMemory(), ...lasting(remember(store, talk)) })

export const forget = (store: Store, talk: string): void =>
  void store.statement('DELETE FROM robot_memories WHERE talk = ?').run(talk)
