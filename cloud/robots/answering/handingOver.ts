import { usualSkills } from '@/contract/robots'
import { contactsTold } from '@/cloud/crm/customers/contacts'
import type { Store } from '@/cloud/ground/store/store'
import { readSetting } from '@/cloud/ground/settings/records'
import type { Next, TransferRule } from './answer'
import type { Memory } from './memory'
import { saysWord } from '@/cloud/language/words/tokens'
import { isUpset } from '@/cloud/language/words/upset'
import { asksForPerson, clausesOf } from '@/cloud/language/words/wishes'

/** What people write who want somebody else, are upset or tell how to reach them. */
const signs = {
  requestmanual: asksForPerson,
  emotionexcited: (asked: string) => isUpset(asked, clausesOf(asked)),
  leftcontact: (asked: string) => {
    const { phone, weixin } = contactsTold(asked)
    return Boolean(phone ?? weixin)
  },
} as const

/** How an AI employee hands over by itself, where it does. */
export function transferSkill(store: Store, robotid: number) {
  const skill = { ...usualSkills.transfer, ...readSetting(store, 'skills_config', robotid).transfer }
  return skill.enabled ? skill : undefined
}

/** A keyword of the company's that leads to a person. */
function keywordIn(store: Store, robotid: number, asked: string): TransferRule | undefined {
  const { keywords } = readSetting(store, 'reception_transfer', robotid)
  return keywords.find(({ keyword, mode, state }) => state && saysWord(asked, keyword, mode === 1))
}

/**
 * To whom a message leads by itself: by a keyword, or by a sign at which a person shall go on; `isMeant`: somebody needs one,
 * in whatever words. Who only left a number goes on with a flow that asked for it: `canWait`.
 */
export function handoverIn(
  store: Store,
  robotid: number,
  asked: string,
  isMeant = false,
): { next: Next; canWait?: boolean } | undefined {
  const rule = keywordIn(store, robotid, asked)
  if (rule) return { next: { to: 'agents', reason: 1, rule } }
  const skill = transferSkill(store, robotid)
  if (!skill) return undefined
  const shown = Object.entries(signs).find(
    ([sign, isShown]) => skill[sign as keyof typeof signs] && isShown(asked),
  )
  if (!shown && !(isMeant && skill.requestmanual)) return undefined
  return { next: { to: 'agents', reason: 2, rule: skill }, canWait: shown?.[0] === 'leftcontact' }
}

/** Where a conversation goes that waited to be handed over, once its flow asks nothing more. */
export function handoverDue(store: Store, robotid: number, { isPromised, flow }: Memory): Next | undefined {
  const rule = isPromised && flow?.at === undefined ? transferSkill(store, robotid) : undefined
  return rule && { to: 'agents', reason: 2, rule }
}
