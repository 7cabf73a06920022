import type { Session } from '@/contract/session'
import { foundPlace } from '@/www/common/places/foundPlace'
import { receiverOf } from '@/www/views/main/chat/list/receiver'
import { getVisitorName } from '@/www/shared/config/lookups'
import { getAccesswayName } from '@/www/shared/presentation'

/** A visitor in the list: the record as it was told, with what the columns show of it. */
export interface VisitorRow extends Session {
  session: Session
  name: string
  accesswayname: string
  /** Who serves the visitor, or "-". */
  currop: string
}

function sourceOf({ accessway, appname }: Session): string {
  const channel = getAccesswayName(accessway)
  return channel && appname ? `${channel}-${appname}` : channel
}

export const buildItem = (session: Session): VisitorRow => ({
  ...session,
  session,
  name: getVisitorName(session),
  accesswayname: sourceOf(session),
  currop: (session.currentoperatorid && receiverOf(session)?.name) || '-',
  // The service counts the visits before this one.
  visittimes: session.visittimes + 1,
  ip: session.ip || '-',
  iplocation: foundPlace(session.iplocation) || '-',
})
