import type { Session } from '@/contract/session'
import { findById } from '@/www/common/ids'
import { JSConfig } from '@/www/shared/config/config'

export interface Receiver {
  name: string
  /** Empty when there is no picture. */
  avatar: string
}

const isAddress = (avatar: string) => /^(?:https?:)?\/\/|^data:|^\.{0,2}\//i.test(avatar)

/** Who serves the conversation, or did last; undefined when nobody did or the agent is gone. */
export function receiverOf(session: Session): Receiver | undefined {
  const [id, type] = session.currentoperatorid
    ? [session.currentoperatorid, session.currentoperatortype]
    : [session.lastchatoid, session.lastchatotype]
  if (!id) return undefined
  const robot = type === 1 ? findById(JSConfig.RobotList, id) : undefined
  const agent = type === 1 ? undefined : findById(JSConfig.OperatorList, id)
  const found = robot ?? agent
  if (!found) return undefined
  const avatar =
    found.avatar && !isAddress(found.avatar) ? `${JSConfig.FaceURL ?? ''}${found.avatar}` : found.avatar
  return { name: robot?.name ?? agent!.operatorname, avatar }
}
