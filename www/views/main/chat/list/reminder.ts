/*
 * Turns three counts into at most one sound, one announcement and one message to the host. Kinds
 * with a count of 0 drop out first, and the order message, conversation, request then decides
 * which sound wins and how the lines follow each other.
 */
import { Main_MultiLang } from '@/www/i18n/main'
import { api } from '@/www/common/requests/api'
import { audioTip } from '@/www/shared/audio/audioTip'
import { announce } from '@/www/shared/prompts'
import { remind as reminders, type RemindKind } from '@/www/views/main/reminders/remind'

const texts = { msg: 'newmsgtip', chat: 'newchattip', wait: 'newwaittip' } as const

/** Tells the agent what is new, as the agent's settings want it: one sound, a line for each kind, a pop-up. */
export function remind(messages: number, chats: number, waits: number): void {
  const { setting } = reminders
  const counts: [kind: RemindKind, count: number][] = [
    ['msg', messages],
    ['chat', chats],
    ['wait', waits],
  ]
  const news = counts.filter(([, count]) => count > 0)

  // The first kind with its sound switched on wins. If its type has no sound, it stays silent and
  // no later kind takes its place.
  const audible = news.find(([kind]) => setting[`${kind}sound`])?.[0]
  const sound = audible && reminders.getSound(setting[`${audible}soundtype`])
  if (sound) audioTip.playFile(sound, { id: audible })

  const told = (some: typeof news) =>
    some.map(([kind, count]) => Main_MultiLang.getLngStr(texts[kind], count)).join('\n')
  // Messages are left out, and the agent's settings aren't asked.
  const begun = told(news.filter(([kind]) => kind !== 'msg'))
  if (begun) announce(begun)

  const tip = told(news.filter(([kind]) => setting[`${kind}tip`]))
  const pop = news.some(([kind]) => setting[`${kind}popup`])
  if (tip || pop) api.send('hostMain', 'remind', { ...(tip && { tip }), ...(pop && { pop: 1 }) })
}
