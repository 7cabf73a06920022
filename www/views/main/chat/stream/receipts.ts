import { openChat } from '../openChat'

/** The visitor has read up to a message; its number never falls. */
export function onCSeqIdUpdate({ maxseqid }: { maxseqid: number }): void {
  const { current } = openChat
  if (current && maxseqid > current.maxseqid) openChat.current = { ...current, maxseqid }
}

/** Whether the visitor has read a message; one that the service hasn't stored was never read. */
export const isRead = (seqid: number): boolean => seqid > 0 && seqid <= (openChat.current?.maxseqid ?? 0)
