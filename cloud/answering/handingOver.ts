import { usualSkills } from '@/contract/robots'
import { contactsTold } from '../customers/contacts'
import type { Store } from '../store/store'
import { readSetting } from '../settings/records'
import type { Next, TransferRule } from './answer'
import type { Memory } from './memory'
import { saysWord } from './words/tokens'
import { meansPerson } from './words/meansPerson'
import { isUpset } from './words/upset'
import { asksForPerson, clausesOf } from './words/wishes'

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

/** Where the conversation goes when a visitor shows a sign by which an AI employee hands over, and which one that is. */
export function wantsPerson(store: Store, robotid: number, asked: string) {
  const skill = transferSkill(store, robotid)
  const shown = (Object.keys(signs) as (keyof typeof signs)[]).find(
    (sign) => skill?.[sign] && signs[sign](asked),
  )
  if (skill && shown) return { skill, sign: shown }
  const meant = skill?.requestmanual ? meansPerson(asked) : 0
  return skill && meant ? { skill, sign: meant === 1 ? 'requestmanual' : 'meantmanual' } : undefined
}

/** A keyword of the company's that leads to a person. */
function keywordIn(store: Store, robotid: number, asked: string): TransferRule | undefined {
  const { keywords } = readSetting(store, 'reception_transfer', robotid)
  return keywords.find(({ keyword, mode, state }) => state && saysWord(asked, keyword, mode === 1))
}

/**
 * To whom a message leads by itself: by a keyword, or by a sign at which a person shall go on. Who only left a number goes on
 * with a flow that asked for it: `canWait`. A wish that was heard by its meaning alone gives way to an answer: `isGuessed`.
 */
export function handoverIn(
  store: Store,
  robotid: number,
  asked: string,
): { next: Next; canWait?: boolean; isGuessed?: boolean } | undefined {
  const rule = keywordIn(store, robotid, asked)
  if (rule) return { next: { to: 'agents', reason: 1, rule } }
  const wish = wantsPerson(store, robotid, asked)
  return (
    wish && {
      next: { to: 'agents', reason: 2, rule: wish.skill },
      canWait: wish.sign === 'leftcontact',
      isGuessed: wish.sign === 'meantmanual',
    }
  )
}

/** Where a conversation goes that waited to be handed over, once its flow asks nothing more. */
export function handoverDue(store: Store, robotid: number, { isPromised, flow }: Memory): Next | undefined {
  const rule = isPromised && flow?.at === undefined ? transferSkill(store, robotid) : undefined
  return rule && { to: 'agents', reason: 2, rule }
}
