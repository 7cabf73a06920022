import { usualSkills } from '@/contract/robots'
import type { Store } from '../store/store'
import { readSetting } from '../settings/records'

/** What people write who want somebody else, are upset or tell how to reach them. */
const signs = {
  requestmanual:
    /转人工|人工(客服|服务|坐席)|找(个)?(人工|真人)|真人|轉人工|真人客服|\b(human|real person|live agent|(talk|speak) (to|with) (a |an |some)?(person|agent|human|somebody|someone|body))\b/i,
  emotionexcited:
    /投诉|投訴|垃圾|骗子|騙子|太差|气死|氣死|忍无可忍|什么破|[!！]{3,}|\b(ridiculous|unacceptable|furious|scam|complain(t)?|terrible service)\b/i,
  leftcontact:
    /(?<!\d)1[3-9]\d{9}(?!\d)|\+\d[\d ()-]{7,18}\d|(微信号?|wechat|vx|wx)\s*(是|id|[:：])?\s*[a-z][\w-]{5,19}/i,
} as const

/** How an AI employee hands over by itself, where it does. */
export function transferSkill(store: Store, robotid: number) {
  const skill = { ...usualSkills.transfer, ...readSetting(store, 'skills_config', robotid).transfer }
  return skill.enabled ? skill : undefined
}

/** Where the conversation goes when a visitor shows one of the signs by which an AI employee hands over. */
export function wantsPerson(store: Store, robotid: number, asked: string) {
  const skill = transferSkill(store, robotid)
  const isShown = (Object.keys(signs) as (keyof typeof signs)[]).some(
    (sign) => skill?.[sign] && signs[sign].test(asked),
  )
  return isShown ? skill : undefined
}
