import { accessway } from '@/contract/enums'
import type { LeaveSession } from '@/contract/leaveMessages'
import { Main_MultiLang } from '@/www/i18n/main'
import { nameRead } from '@/www/shared/config/lookups'
import { avatarImage } from '@/www/shared/config/avatarImage'

const pictures: Partial<Record<number, string>> = {
  [accessway.colleague]: 'system',
  [accessway.web]: 'browser_unknown',
  [accessway.bdbcp]: 'bcp_pc',
}

/** What stands for visitors without a picture of their own where the channel's wouldn't fit. */
export function usualPicture({ accessway: channel }: Pick<LeaveSession, 'accessway'>): string | undefined {
  const picture = pictures[channel]
  return picture && avatarImage(picture)
}

export const nameOrUnknown = (name: string): string => nameRead(name) || Main_MultiLang.getLngStr('unknown')
