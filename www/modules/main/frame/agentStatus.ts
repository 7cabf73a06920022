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
import { computed, reactive, ref, type Component } from 'vue'
import { enumErrorCode, operatorStatus } from '@/contract/enums'
import type { SharedConfig } from '@/contract/sharedConfig'
import { Main_MultiLang } from '@/www/i18n/main'
import { api } from '@/www/modules/common/requests/api'
import { JSConfig } from '@/www/shared/config/config'
import { showConfirm, showFinalNotice } from '@/www/shared/prompts'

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

const reported = reactive({ status: 0, leavestatus: 0 })

/** Whether the service has no room to store anything; only administrators are told. */
export const isDiskFull = ref(false)

/** The two lines between page and service. Where one is broken nothing reaches the agent. */
export const lines = reactive({ host: true, service: true })

export const isConnected = computed(() => lines.host && lines.service)

/** The status that the host reported last. */
export const currentStatus = computed(() => (isConnected.value ? findStatus(reported) : undefined))

/** The header's picture; empty shows the default one. */
export const ownAvatar = computed(() => JSConfig.OperatorInfo?.avatar ?? '')

export const windowButtons = reactive({ maximised: false })

const fatalTexts: Partial<Record<number, Parameters<typeof Main_MultiLang.getLngStr>[0]>> = {
  [enumErrorCode.client_sid_error]: 'string2',
  [enumErrorCode.client_offline]: 'string3',
  [enumErrorCode.param_error]: 'string4',
  [enumErrorCode.server_error]: 'string4',
}

export const agentStatus = {
  setStatus({ status, leavestatus }: { status: number; leavestatus: number }): void {
    Object.assign(reported, { status: Number(status), leavestatus: Number(leavestatus) || 0 })
  },

  setLoginStatus(record: { status: number; leavestatus: number }): void {
    this.setStatus(record)
  },

  setAvatar(avatar: string): void {
    if (JSConfig.OperatorInfo) JSConfig.OperatorInfo = { ...JSConfig.OperatorInfo, avatar }
  },

  setLoginInfo(): void {
    const info: Partial<SharedConfig['OperatorInfo']> = JSConfig.OperatorInfo ?? {}
    this.setStatus({ status: info.status ?? 0, leavestatus: info.leavestatus ?? 0 })
  },

  setConnected(connected: boolean): void {
    lines.service = connected
  },

  setDiskFull(isFull: boolean): void {
    isDiskFull.value = isFull
  },

  setMaxState(state: number): void {
    windowButtons.maximised = Number(state) === 2
  },

  /** The sign-in is over: the window can only be left. */
  errorConfirm(error?: { code: number }): void {
    const body = Main_MultiLang.getLngStr(fatalTexts[error?.code ?? 0] ?? 'string1')
    showFinalNotice(Main_MultiLang.getLngStr('string13'), body, () => api.send('hostMain', 'exit'))
  },

  exitAccount(): void {
    const { getLngStr } = Main_MultiLang
    showConfirm(getLngStr('string13'), getLngStr('string14'), () => api.send('hostMain', 'logout'))
  },

  showAbout: () => api.send('hostMain', 'showAbout'),
}
