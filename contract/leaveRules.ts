import { accessway } from './enums'
import type { Actor } from './conversationRights'
import type { LeaveSession } from './leaveMessages'
import type { Session } from './session'

/** How many pictures visitors can add to what they leave, and how many bytes each may have. */
export const MOST_PICTURES = 3
export const LARGEST_PICTURE = 6 * 1024 * 1024

const { web, bdbcp, mp, wxopen, wework, douyin, weibo, applet, app, kuaishou } = accessway

const HOUR = 3_600_000
const LONGEST = 48
/** Other channels than those that end a conversation after two days, and an hour more. */
const limited: readonly number[] = [mp, wxopen, wework, douyin, weibo, applet, app, kuaishou]

/** On the company's own pages nobody is there any more who could read an answer: agents write notes alone. */
export const takesNotesOnly = (channel: number): boolean => channel === web

type Answered = Pick<Session, 'accessway' | 'chatoperatorids' | 'status' | 'createtime' | 'heardtime'> &
  Pick<LeaveSession, 'operatorids'>

/**
 * Why an agent can't answer a left message, if so: notes are always taken, and whoever has to handle it may answer it. Page
 * and service both ask here.
 */
export function refusalOfAnswer(
  { accessway: channel, chatoperatorids, operatorids, status, createtime, heardtime }: Answered,
  agent: Actor,
  now: number,
): 'forbidden' | 'gone' | 'late' | undefined {
  const knows = `${chatoperatorids},${operatorids}`.split(',').includes(String(agent.id))
  if (channel !== accessway.colleague && chatoperatorids && !knows && !agent.may('k6')) return 'forbidden'
  if ((channel === web || channel === bdbcp) && status <= 0) return 'gone'
  const seconds = Math.floor((heardtime || createtime) / 1_000)
  const hours = Math.floor(Math.abs(now - seconds * 1_000) / HOUR)
  return limited.includes(channel) && hours > LONGEST ? 'late' : undefined
}
