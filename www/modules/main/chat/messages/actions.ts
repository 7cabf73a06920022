/*
 * Brings translation results and withdrawals to the messages in the stream; unknown ids are
 * ignored, and only entries of kind 'right' are removed.
 */
import { findEntry, removeEntry, replaceMessage } from '../stream/stream'

export function onTranslated({ msgid, code, translate }: { msgid: string; code: number; translate: string }) {
  const entry = findEntry(msgid)
  if (!entry) return
  entry.translation = code === 0 ? undefined : 'failed'
  if (code === 0) replaceMessage(entry, { ...entry.message, translate })
}

export function onUndoMsg({ undoclientid }: { undoclientid: string }): void {
  const entry = findEntry(undoclientid)
  if (entry?.kind === 'right') removeEntry(entry)
}
