import { triggerRule, triggerType, type Keyword, type Trigger } from '@/contract/flows/automations'
import { contentType } from '@/contract/enums'
import type { Message } from '@/contract/message'
import { meets } from '@/contract/rules/conditions'
import { readMatchRule, type MatchRule } from '@/contract/rules/matchRules'
import { saysKeyword } from '@/contract/text/accents'
import { textOf } from '@/cloud/language/words/smallTalk'
import { circumstancesOf } from '@/cloud/conversations/chat/visitors/circumstances'
import type { LiveSession } from '@/cloud/conversations/chat/liveSessions'
import type { Office } from '../../office'
import { automationsInUse, type Automation } from './inUse'
import { hasToSay } from './sending'

export const isMeant = (session: LiveSession, type: 0 | 1 = 0, rules: readonly MatchRule[] = []): boolean =>
  meets({ need: type ? 'all' : 'any', list: rules.map(readMatchRule) }, circumstancesOf(session))

interface Branches {
  branches?: { type: 0 | 1; rules: MatchRule[]; target?: string | null }[]
  defaulttarget?: string | null
}

export function branchFor(session: LiveSession, { branches = [], defaulttarget }: Branches) {
  const branch = branches.find(({ type, rules }) => isMeant(session, type, rules))
  return branch ? branch.target : defaulttarget
}

export const isFor = (session: LiveSession, { start }: Automation): boolean =>
  !start.kind || isMeant(session, start.rules?.type, start.rules?.condtions)

/** The trigger that a visitor sets off by writing this. */
export function triggerBy(
  triggers: readonly Trigger[],
  session: LiveSession,
  message: Message,
): Trigger | undefined {
  const isFirst = session.unserved !== 2 && session.vcount === 1
  return triggers.find(
    (trigger) =>
      trigger.type === triggerType.message && (isFirst || trigger.limit === 1) && isAbout(trigger, message),
  )
}

function isAbout({ rule, condition, values = [], types = [] }: Trigger, message: Message): boolean {
  if (rule === triggerRule.types) return types.includes(message.contenttype)
  if (rule !== triggerRule.keywords) return true
  if (message.contenttype !== contentType.txt) return false
  const text = textOf(message).trim().toLowerCase()
  const holds = ({ option, value }: Keyword) =>
    saysKeyword(text, value.toLowerCase(), option >= 2) === isWanted({ option })
  return condition ? values.every(holds) : values.some(holds)
}

/** The others ask for texts without the keyword, which are about anything. */
const isWanted = ({ option }: Pick<Keyword, 'option'>) => option % 2 === 0

/** Whether an automation answers a keyword in the message, so that nobody else does. */
export const isKeywordAnswered = (office: Office, session: LiveSession, message: Message): boolean =>
  [...automationsInUse(office).values()].some((automation) => {
    try {
      const trigger = triggerBy(automation.triggers, session, message)
      return isFor(session, automation) && answersBy(office, session, automation, trigger)
    } catch {
      // One with odd settings isn't set off either.
      return false
    }
  })

/** Whether what the trigger leads to is the answer to a keyword. */
export const answersBy = (
  office: Office,
  session: LiveSession,
  automation: Automation,
  { rule, values, target }: Partial<Trigger> = {},
): boolean =>
  rule === triggerRule.keywords && !!values?.some(isWanted) && speaksAt(office, session, automation, target)

/** Whether a way leads to a message, past tags and conditions. A card of another channel says nothing here. */
export function speaksAt(
  office: Office,
  session: LiveSession,
  { nodes }: Pick<Automation, 'nodes'>,
  from?: string | null,
): boolean {
  const passed = new Set<string>()
  let next = from
  for (let node = nodes.get(next ?? ''); node && !passed.has(node.id); node = nodes.get(next ?? '')) {
    if (node.type === 'message') return hasToSay(office, session, node.data)
    if (node.type === 'condition') next = branchFor(session, node.data)
    else if (node.type.startsWith('add')) next = node.target
    else return false
    passed.add(node.id)
  }
  return false
}
