import { computed } from 'vue'
import { channelCan } from '@/contract/channelRules'
import { mayReply } from '@/contract/conversationRights'
import { accessway, visitorStatus } from '@/contract/enums'
import { checkPermissions } from '@/www/shared/config/permissions'
import type { ReplyTab } from '@/www/shared/replyBox/replyBox'
import { actor, isOwn } from '../list/viewer'
import { isWithColleague, openChat } from '../openChat'

/** Why the open conversation takes no reply from the agent: the key of the text that tells it. */
export const refusal = computed<'string133' | 'string134' | undefined>(() => {
  const { current } = openChat
  if (!current || mayReply(current, actor())) return undefined
  return current.status === visitorStatus.chat ? 'string133' : 'string134'
})

const isRunning = computed(() => {
  const { current } = openChat
  return current?.status === visitorStatus.chat && current.accessway !== accessway.colleague
})

/** Under the name of the agent who serves the visitor, others may answer. */
const takesAnonym = () => isRunning.value && !isOwn(openChat.current!) && checkPermissions('k6')

/** For whom an answer can be meant. Between colleagues there is nobody from whom a note would be kept. */
export const replyTabs = computed<readonly ReplyTab[]>(() => {
  if (isWithColleague.value) return ['normal']
  return takesAnonym() ? ['normal', 'inside', 'anonym'] : ['normal', 'inside']
})

export const takesScore = isRunning

const withCards: readonly number[] = [accessway.douyin, accessway.kuaishou, accessway.xiaohongshu]
export const takesCards = computed(() => withCards.includes(openChat.current?.accessway ?? 0))

/** What only some channels take is offered there alone. */
export const takesFiles = computed(() => channelCan(openChat.current?.accessway ?? 0, 'file'))
export const takesVoice = computed(() => channelCan(openChat.current?.accessway ?? 0, 'voice'))
