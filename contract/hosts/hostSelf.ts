import { called } from '../operation'
import { url } from '../schemas'

/** What the host asks of the service on its own account. No page reaches it. */
export const hostSelf = {
  /** The agent's new picture, uploaded by the host. */
  setAvatar: called({ takes: [url] }),
}
