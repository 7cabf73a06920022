import { Channels_MultiLang } from '@/www/i18n/main/channels'
import { api } from '@/www/modules/common/requests/api'
import { showConfirm, showDone, showFailed } from '@/www/modules/main/prompts'

const { getLngStr } = Channels_MultiLang

/** Asks whether the owner agreed on the platform's page, which opens beside; `bound` shows the new account. */
export function askWhetherAgreed(bound: () => void): void {
  showConfirm('', getLngStr('err_7'), bound, false, false, {
    confirm: getLngStr('err_8'),
    cancel: getLngStr('err_11'),
  })
}

/** Opens the platform's page for an answer that gives its address. */
export function openConsent({ code, data }: { code: number; data: string }, bound: () => void): void {
  if (Number(code) !== 1) return showFailed()
  api.send('hostMain', 'openURL', data)
  askWhetherAgreed(bound)
}

/** Unbinds an account once the agent agrees. Whatever comes of it, the list then shows what is bound. */
export function askToUnbind(unbind: () => Promise<{ code: number }>, load: () => void): void {
  showConfirm('', getLngStr('del_tip3'), async () => {
    const { code } = await unbind().catch(() => ({ code: 0 }))
    if (Number(code) === 1) showDone()
    else showFailed()
    load()
  })
}
