/*
 * Puts tags on conversations and takes them off, singly or for many visitors at once. Each request
 * ends in `tagSession`, which checks visitor, session and tag before it rewrites the session's
 * comma-separated `stagids`.
 */
import { ServiceError } from '@/contract/serviceError'
import type { Id } from '@/contract/sharedConfig'
import { answers } from '../../area'
import type { Desk } from '../../office'
import { forEach } from '../access'
import { demandVisitor } from '../visitors'

interface Tagged {
  visitorid: string
  sessionid?: string
}

/** Puts a tag on a conversation or takes it off; without a session id it is the visitor's newest one. */
function tagSession(desk: Desk, { visitorid, sessionid }: Tagged, tag: Id, isWanted: boolean): void {
  const { store, chat } = desk
  // Brings the id to one spelling, so that "07" and 7 both match "7" in the stored list.
  const tagid = String(Number(tag))
  demandVisitor(desk, visitorid)
  const live = chat.live.get(visitorid)
  const id = sessionid || live?.sessionid
  const session = store
    .statement('SELECT stagids FROM sessions WHERE sessionid = ? AND visitorid = ?')
    .get(id, visitorid) as { stagids: string } | undefined
  if (!session) throw new ServiceError('sessionid_invalid')
  // Only adding needs an existing tag; one that is gone from `session_tags` can still be taken
  // off.
  if (isWanted && !store.statement('SELECT 1 FROM session_tags WHERE id = ?').get(tagid)) {
    throw new ServiceError('param_error')
  }
  // The filter also drops the empty piece that splitting an empty list yields. Adding 3 to "3,5"
  // gives "5,3", never a duplicate.
  const others = session.stagids.split(',').filter((other) => other && other !== tagid)
  const stagids = (isWanted ? [...others, tagid] : others).join(',')
  store.write(() => {
    // An older session changes only in its row. Past this branch `live` exists, because without it
    // the ids would differ.
    if (live?.sessionid !== id) {
      store.statement('UPDATE sessions SET stagids = ? WHERE sessionid = ?').run(stagids, id)
      return
    }
    chat.live.changeSession(live!, { stagids })
    chat.sync.visitorChanged(live!)
  })
}

export const tagOperations = answers('hostChat', {
  tagSession: (desk, tagged) => tagSession(desk, tagged, tagged.tagid, true),
  unTagSession: (desk, tagged) => tagSession(desk, tagged, tagged.tagid, false),
  batchTagSession: (desk, { tagid, visitors }) =>
    forEach(visitors, (visitor) => tagSession(desk, visitor, tagid, true)),
})
