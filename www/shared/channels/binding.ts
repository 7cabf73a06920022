import { Main_MultiLang } from '@/www/i18n/main'
import { Channels_MultiLang } from '@/www/i18n/main/channels'
import { api } from '@/www/common/requests/api'
import { showConfirm, showFailed, tellOutcome, wasDone, type Answer } from '@/www/shared/prompts'

const { getLngStr } = Channels_MultiLang

/** Asks whether the owner agreed on the platform's page, which opens beside; `bound` shows the new account. */
export function askWhetherAgreed(bound: () => void, cancel = getLngStr('err_11')): void {
  showConfirm('', getLngStr('err_7'), bound, false, false, { confirm: getLngStr('err_8'), cancel })
}

/** Opens the platform's page once the answer gives its address. */
export async function openConsent(
  asked: Promise<Answer & { data: string }>,
  bound: () => void,
  cancel?: string,
): Promise<void> {
  const answer = await asked.catch(() => undefined)
  if (!answer || !wasDone(answer)) return showFailed()
  const page = new URL(answer.data)
  page.searchParams.set('lng', Main_MultiLang.lng)
  api.send('hostMain', 'openURL', page.href)
  askWhetherAgreed(bound, cancel)
}

/**
 * Unbinds an account once the agent agrees. Whatever comes of it, the list then shows what is bound. Some channels have
 * words of their own for it.
 */
export function askToUnbind(
  unbind: () => Promise<Answer>,
  load: () => void,
  words?: { question: string; done: string; failed: string },
): void {
  showConfirm('', words?.question ?? getLngStr('del_tip3'), async () => {
    await tellOutcome(unbind(), words && [words.done, words.failed])
    load()
  })
}
