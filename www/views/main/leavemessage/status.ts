/*
 * Ties the number of a left message's state to its name and its title. The place in one table is
 * the number, and isSettled relies on the same order.
 */
import type { LeaveStatus } from '@/contract/leaveMessages'
import { Leavemessage_MultiLang } from '@/www/i18n/main/leavemessage'

/**
 * The order counts: 'pending' is 0 and 'noProcess' is 3, so a moved entry changes both the ids and
 * what counts as settled.
 */
const statuses = [
  ['pending', 'left_menu_8'],
  ['processing', 'left_menu_9'],
  ['processed', 'left_menu_11'],
  ['noProcess', 'left_menu_12'],
] as const

export type StatusType = (typeof statuses)[number][0]

/** The states of a left message; the last two are settled ones. */
export const leaveMsgStatus = (): { id: LeaveStatus; type: StatusType; title: string }[] =>
  statuses.map(([type, key], id) => ({
    id: id as LeaveStatus,
    type,
    title: Leavemessage_MultiLang.getLngStr(key),
  }))

export const isSettled = (status: LeaveStatus): boolean => status > 1
