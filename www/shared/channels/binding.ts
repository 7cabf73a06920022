import { Channels_MultiLang } from '@/www/i18n/main/channels'
import { Main_MultiLang } from '@/www/i18n/main'
import { api } from '@/www/modules/common/requests/api'
import { showConfirm, showErrorTip, showFailed, showSuccessTip } from '@/www/modules/main/prompts'

const { getLngStr } = Channels_MultiLang
const common = Main_MultiLang.getLngStr

/** Asks whether the owner agreed on the platform's page, which opens beside; `bound` shows the new account. */
export function askWhetherAgreed(bound: () => void, cancel = getLngStr('err_11')): void {
  showConfirm('', getLngStr('err_7'), bound, false, false, { confirm: getLngStr('err_8'), cancel })
}

/** Opens the platform's page for an answer that gives its address. */
export function openConsent(
  { code, data }: { code: number; data: string },
  bound: () => void,
  cancel?: string,
): void {
  if (Number(code) !== 1) return showFailed()
  api.send('hostMain', 'openURL', data)
  askWhetherAgreed(bound, cancel)
}

type Answer = { code: number } | { error_code: number }

const isDone = (answer: Answer) =>
  'error_code' in answer ? answer.error_code === 0 : Number(answer.code) === 1

/**
 * Unbinds an account once the agent agrees. Whatever comes of it, the list then shows what is bound. Some channels have
 * words of their own for it.
 */
export function askToUnbind(
  unbind: () => Promise<Answer>,
  load: () => void,
  words: { question?: string; done?: string; failed?: string } = {},
): void {
  showConfirm('', words.question ?? getLngStr('del_tip3'), async () => {
    const isUnbound = await unbind().then(isDone, () => false)
    if (isUnbound) showSuccessTip(words.done ?? common('string11'))
    else showErrorTip(words.failed ?? common('string12'))
    load()
  })
}
