/*
 * Sends the requests for the personal settings to the host and hands their answers back as
 * promises. The host answers by calling a member of the published object by its name, and that
 * member passes the answer on to whoever waits in the matching queue. The change of the picture
 * has no queue: its answer is shown directly.
 */
import type { CodeAndData } from '@/contract/answers'
import type { PersonalAutoReply } from '@/contract/personalSettings'
import { Main_MultiLang } from '@/www/i18n/main'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api, publish } from '@/www/common/requests/api'
import { agentStatus } from '@/www/views/main/frame/agentStatus'
import { showDone, showErrorTip } from '@/www/shared/prompts'

interface Outcome {
  code: number
}

/**
 * Each operation has a queue of its own, so the answer to a new name can't settle a waiting change
 * of password.
 */
const names = answersInTurn<Outcome>()
const passwords = answersInTurn<Outcome>()
const replies = answersInTurn<CodeAndData<PersonalAutoReply>>()

/** Where the answers for the personal settings arrive. */
export const JSPersonalSet = publish('JSPersonalSet', {
  changeNameSuccess: names.arrive,
  changePasswordSuccess: passwords.arrive,
  loadAutoreplySuccess: replies.arrive,

  /** No answer comes when the agent chose no picture, so nobody waits for it. */
  changeAvatarSuccess(address: string | null): void {
    // With null the header keeps its picture, and an error is shown in place of the success.
    if (address === null) return showErrorTip(Main_MultiLang.getLngStr('string34'))
    agentStatus.setAvatar(address)
    showDone()
  },
})

export const changeAvatar = () => api.send('hostMain', 'changeAvatar', 'JSPersonalSet.changeAvatarSuccess')

/**
 * The callback is named as text, so it has to change together with the member of JSPersonalSet.
 */
export const changeName = (name: string) =>
  names.after(() => api.send('hostMain', 'changeName', 'JSPersonalSet.changeNameSuccess', name))

export const changePassword = (current: string, next: string) =>
  passwords.after(() =>
    api.send('hostMain', 'changePassword', 'JSPersonalSet.changePasswordSuccess', current, next),
  )

export const loadAutoReplies = () =>
  replies.after(() => api.send('hostMain', 'loadPersonalAutoReply', 'JSPersonalSet.loadAutoreplySuccess'))
