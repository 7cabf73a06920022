/*
 * Keeps the memory of each talk as one JSON row, so that it outlasts a single job.
 */
import type { Store } from '../store/store'
import { newMemory, type Memory } from './answer'

export function remember(store: Store, talk: string): Memory {
  const row = store.statement('SELECT memory FROM robot_memories WHERE talk = ?').get(talk) as
    { memory: string } | undefined
  // A talk without a row starts with a new memory; callers needn't check for undefined.
  return row ? (JSON.parse(row.memory) as Memory) : newMemory()
}

export function keepInMind(store: Store, talk: string, memory: Memory): void {
  // Replaces the row whole: nothing is merged.
  store
    .statement('INSERT OR REPLACE INTO robot_memories (talk, memory) VALUES (?, ?)')
    .run(talk, JSON.stringify(memory))
}

export const forget = (store: Store, talk: string): void =>
  void store.statement('DELETE FROM robot_memories WHERE talk = ?').run(talk)
