import { computed, reactive, ref } from 'vue'
import { enumErrorCode } from '@/contract/enums'
import type { SharedConfig } from '@/contract/sharedConfig'
import { Main_MultiLang } from '@/www/i18n/main'
import { setClock } from '@/www/common/util/clock'
import { api } from '@/www/common/requests/api'
import { navBar } from '@/www/views/main/chat/navigation/navBar'
import { JSConfig } from '@/www/shared/config/config'
import { typedText } from '@/www/shared/dialogs/typedText'
import { anyUnsaved } from '@/www/shared/dialogs/unsaved'
import { findStatus } from '@/www/shared/display/agentStatuses'
import { showConfirm, showFinalNotice } from '@/www/shared/prompts'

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
  [enumErrorCode.update_error]: 'versions_differ',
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

  setClock,

  setDiskFull(isFull: boolean): void {
    isDiskFull.value = isFull
  },

  setMaxState(state: number): void {
    windowButtons.maximised = Number(state) === 2
  },

  /** The sign-in is over: the window can only be left. */
  errorConfirm(error?: { code: number }): void {
    const body = Main_MultiLang.getLngStr(fatalTexts[error?.code ?? 0] ?? 'string1')
    const leave = () => api.send('hostMain', 'exit')
    showFinalNotice(Main_MultiLang.getLngStr('string13'), body, leave, anyUnsaved() ? typedText() : '')
  },

  exitAccount(): void {
    const { getLngStr } = Main_MultiLang
    showConfirm(getLngStr('string13'), getLngStr('string14'), () => api.send('hostMain', 'logout'))
  },

  /** It signs the agent out and gives their conversations away: asked first where there is something to lose. */
  closeWindow(): void {
    const close = () => api.send('hostMain', 'setWindowState', '3')
    const { getLngStr } = Main_MultiLang
    if (!navBar.counts.myChat?.sessionCount && !anyUnsaved()) return close()
    showConfirm(getLngStr('string13'), getLngStr('string14'), close)
  },

  showAbout: () => api.send('hostMain', 'showAbout'),
}
