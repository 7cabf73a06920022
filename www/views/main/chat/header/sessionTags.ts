import { api } from '@/www/common/requests/api'
import { showDone, showFailed } from '@/www/shared/prompts'
import { isOpen, openChat } from '../openChat'

const idsOf = (text: string) => text.split(',').filter(Boolean)

/** Changes the tags of the open conversation, unless it is another one by now. */
function change(visitorid: string, update: (ids: string[]) => string[]): void {
  const { current } = openChat
  if (current && isOpen(visitorid))
    openChat.current = { ...current, stagids: update(idsOf(current.stagids)).join(',') }
}

const withTag = (tagid: string) => (ids: string[]) => [...new Set([...ids, tagid])]
const withoutTag = (tagid: string) => (ids: string[]) => ids.filter((id) => id !== tagid)

/** Shows the change at once, and takes it back when it couldn't be saved. */
async function save(operation: 'tagSession' | 'unTagSession', tagid: string): Promise<void> {
  const { current } = openChat
  if (!current) return
  const { visitorid, sessionid, accessway } = current
  const [done, undone] =
    operation === 'tagSession' ? [withTag(tagid), withoutTag(tagid)] : [withoutTag(tagid), withTag(tagid)]
  change(visitorid, done)
  const { code } = await api.invoke('hostChat', operation, {
    visitorid,
    sessionid,
    accessway,
    tagid,
  } as never)
  if (code === 0) return showDone()
  change(visitorid, undone)
  showFailed()
}

export const addSessionTag = (tagid: string): Promise<void> => save('tagSession', tagid)
export const removeSessionTag = (tagid: string): Promise<void> => save('unTagSession', tagid)
