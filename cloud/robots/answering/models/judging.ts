import { z } from 'zod'
import { firstContact } from '@/contract/contacts'
import { choicesIn } from '@/contract/settings/customers'
import { askAt, type Said } from '@/cloud/language/models/asking'
import type { Office } from '../../../office'
import { readSetting } from '@/cloud/ground/settings/records'
import type { TransferRule } from '../answer'
import { missingLeads } from '../live/leads'
import { modelOf } from './model'
import { transferSkill } from '../handingOver'

/** What a model hears in a message, beside the answer to it. */
export interface Judgement {
  /** A person shall go on, found like this. */
  rule?: TransferRule
  /** They only left a number. */
  isContact?: boolean
  /** What the visitor tells of themselves, by the customer fields that take it. */
  told: Record<string, string>
}

/** In a test nobody is there of whom something could be known. */
interface Listening {
  robotid: number
  visitorid?: string
}

interface Matter {
  skill?: ReturnType<typeof transferSkill>
  scenes: readonly string[]
  fields: readonly { name: string; label: string; choices: readonly string[] }[]
}

const scenes = {
  emotionexcited: '访客情绪激动、愤怒或要投诉',
  requestmanual: '访客想让真人客服来接待',
  leftcontact: '访客留下了自己的手机号或微信号',
} as const

/** What is to be judged in the conversation; nothing without a skill that needs it. */
function matterOf(office: Office, { robotid, visitorid }: Listening): Matter | undefined {
  const skill = transferSkill(office.store, robotid)
  const usual = Object.entries(scenes).flatMap(([name, text]) =>
    skill?.[name as keyof typeof scenes] ? [text] : [],
  )
  const own = skill?.customscenes.trim().replace(/\s*\n\s*/g, '；')
  const known = readSetting(office.store, 'customerfields')
  const fields = (visitorid ? missingLeads(office, { visitorid, robotid }) : []).map((field) => ({
    ...field,
    choices: choicesIn(known.find((one) => one.field === field.name)?.fdata ?? ''),
  }))
  const matter = { skill, scenes: own ? [...usual, own] : usual, fields }
  return matter.scenes.length || fields.length ? matter : undefined
}

const instruction = ({ scenes: listed, fields }: Matter): string =>
  [
    '你在旁听一段客服对话，不回答访客，只判断访客的最后一条消息。只输出一个 JSON 对象，例如 {"scene":0,"details":{}}。',
    'scene：消息符合下列哪个场景，就填它的编号；都不符合填 0。',
    ...listed.map((scene, place) => `${place + 1}. ${scene}`),
    ...(fields.length
      ? [
          'details：访客在消息中明确说出的、关于自己的信息，照原文填写；没有就留空，不要猜测。只能使用下列键：',
        ]
      : []),
    ...fields.map(({ name, label, choices }) =>
      choices.length ? `${name}：${label}，只能是 ${choices.join('、')}` : `${name}：${label}`,
    ),
  ].join('\n')

const judged = z.object({
  scene: z.coerce.number().default(0),
  details: z.record(z.string(), z.union([z.string(), z.number()]).nullable()).default({}),
})

const digitsIn = (text: string) => text.normalize('NFKC').replace(/\D/g, '')

/** Whether customers wrote the digits of a number themselves, whatever stood between them. */
const hasNumber = (own: readonly string[], number: string) => {
  const digits = digitsIn(firstContact('phone', number) ?? number)
  return digits !== '' && digitsIn(own.join(' ')).includes(digits)
}

export const canJudge = (office: Office, talk: Listening): boolean =>
  modelOf(office, talk.robotid) !== undefined && matterOf(office, talk) !== undefined

/** Lets a model judge a message. Where it is slow, refuses or says something else, nothing was heard in it. */
export async function judge(
  office: Office,
  talk: Listening,
  asked: string,
  said: readonly Said[],
  signal: AbortSignal,
): Promise<Judgement> {
  const place = modelOf(office, talk.robotid)
  const matter = matterOf(office, talk)
  if (!place || !matter) return { told: {} }
  try {
    const messages = [
      { role: 'system' as const, content: instruction(matter) },
      ...said.slice(-4),
      { role: 'user' as const, content: asked },
    ]
    const answer = await askAt(place, messages, signal)
    // Some put it between signs of code or explain it.
    const { scene, details } = judged.parse(JSON.parse(/\{[^]*\}/.exec(answer)?.[0] ?? '{}'))
    const own = [...said.flatMap(({ role, content }) => (role === 'user' ? content : [])), asked]
    const told = matter.fields.flatMap(({ name }) => {
      const value = String(details[name] ?? '').trim()
      return value && (name !== 'phone' || hasNumber(own, value)) ? [[name, value]] : []
    })
    const heard = matter.scenes[scene - 1]
    return {
      rule: heard ? matter.skill : undefined,
      isContact: heard === scenes.leftcontact,
      told: Object.fromEntries(told) as Record<string, string>,
    }
  } catch (error) {
    office.log.error('judging a message', error)
    return { told: {} }
  }
}
