import {
  IconBed,
  IconCircleFilled,
  IconClock,
  IconDots,
  IconEyeOff,
  IconMinus,
  IconToolsKitchen2,
  IconUsers,
} from '@tabler/icons-vue'
import type { Component } from 'vue'
import { operatorStatus } from '@/contract/enums'
import { Main_MultiLang } from '@/www/i18n/main'

export interface StatusChoice {
  status: number
  leavestatus: number
  kind: string
  text: Parameters<typeof Main_MultiLang.getLngStr>[0]
  icon: Component
  colour: string
}

const choice = (
  status: number,
  leavestatus: number,
  kind: string,
  text: StatusChoice['text'],
  icon: Component,
  colour = 'var(--warning)',
): StatusChoice => ({ status, leavestatus, kind, text, icon, colour })

const { online, leave, busy, hide } = operatorStatus

/** What an agent can choose, the reasons for being away behind "away" itself. */
export const statusChoices: readonly StatusChoice[] = [
  choice(online, 0, 'online', 'string24', IconCircleFilled, 'var(--good)'),
  choice(leave, 0, 'leave', 'string25', IconClock),
  choice(leave, 1, 'meeting', 'string25_1', IconUsers),
  choice(leave, 2, 'dine', 'string25_2', IconToolsKitchen2),
  choice(leave, 3, 'rest', 'string25_3', IconBed),
  choice(leave, 4, 'other', 'string25_4', IconDots),
  choice(busy, 0, 'busy', 'string26', IconMinus, 'var(--danger)'),
  choice(hide, 0, 'hide', 'string27', IconEyeOff),
]

/** How an agent's status is shown; the reason for being away goes before it. Nothing while the agent is offline. */
export const findStatus = ({ status, leavestatus }: { status: number; leavestatus: number }) =>
  statusChoices.find((choice) =>
    leavestatus > 0
      ? choice.leavestatus === leavestatus
      : choice.status === status && choice.leavestatus === 0,
  )
