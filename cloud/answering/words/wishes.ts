import { usualSkills } from '@/contract/robots'
import { contactsTold } from '../../customers/contacts'
import { withoutAccents } from '../../languages/accents'
import type { Store } from '../../store/store'
import { readSetting } from '../../settings/records'
import { meansPerson } from './meansPerson'
import { wishesPerson } from './plainWishes'
import { isUpset } from './upset'

/** A text as it is compared, in the clauses of which it consists. */
const clausesOf = (asked: string) =>
  asked
    .normalize('NFKC')
    .toLowerCase()
    .replaceAll('’', "'")
    .split(/[,，。.!?;；、~\n]+/)
    .map((clause) => clause.trim())

/** What people put around a wish, longer words first. */
const around =
  /怎么才能|怎么|怎麼|怎样|怎樣|如何|有人(?!工)|能不能|咨询|諮詢|可不可以|有没有|有沒有|我们|我們|你们|你們|可以|想要|需要|麻烦|麻煩|直接|现在|現在|马上|馬上|立刻|快点|快點|一下|谢谢|謝謝|还是|還是|你好|您好|我|你|您|请|請|帮|幫|给|給|能|想|要|就|快|先|有|来|來|在线|在線|在|哪[里裡儿]?|个|個|位|一|吧|啊|呀|呢|吗|嗎|嘛|么|麼|行|好|了|那|\s/g

/** "人工" is part of many other words, so that it counts as the whole wish only. */
const chineseWish =
  /^(?:是(?:人工|真人|活人)(?:机器人|機器人)?|(?:是[机機]器人)?(?:[转轉][接到]?|接[通入]?|切[换換]到?|[换換]成?|找|叫|[让讓]|呼叫|[联聯][系繫絡]|和|跟)?(?:人工|真人|活人)*(?:客服|服[务務]|坐席|座席)?(?:人[员員])?(?:[说說][话話]|聊|[沟溝]通)?)$/
const chinesePerson = /人工|真人|活人|客服/
/** Whoever it is that shall come. */
const chineseAnybody =
  /^(?:是[机機]器人|(?:[换換]|找|叫|和|跟)人|(?:[转轉][接到]?|找|叫|[让讓]|[联聯][系繫絡]|和|跟)(?:[经經]理|主管|[领領][导導]|老板|老闆|店[长長]|[负負][责責]人|[专專][员員]|[顾顧][问問])(?:[处處]理|[说說][话話]|聊|[沟溝]通)?|(?:找|和|跟)人(?:[说說][话話]|聊|[沟溝]通))$/

/** Only a person can call. */
const wantsCall =
  /^(?:回[电電][话話]?|(?:please )?(?:(?:can|could|would) (?:you|some(?:one|body)) )?(?:please )?(?:call me|give me a call)(?: back)?(?: please)?)$/

const chineseAsking =
  /(?<!不用|不要|不想|不需要|别|別)(?:[转轉]接?[到给給]?(?:人工|客服)|找个?(?:人工|真人)(?!模特|[实實]拍)|(?:人工|真人)(?:客服|坐席|座席))(?!费|費|.{0,4}(?:几[点點]|幾點|[时時][间間]|上班|[电電][话話]))|(?:不要|不想[跟和要]|[别別][让讓])[机機]器人|^(?:人呢|[来來][个個]人)$/

const who =
  '(?:(?:a|an|the|some|any|your|real|live|actual|human|customer|service|support|care) )*(?:person|human|people|agent|representative|rep|operator|someone|somebody|anyone|advis[eo]r|manager|supervisor|customer (?:service|support))'
const englishAsking = new RegExp(
  `(?<!n[o']t (?:want|need) to )\\b(?:(?:talk|speak|chat)(?:ing)? (?:to|with)|(?:connect|transfer|switch|put|pass) me (?:through |over )?(?:to|with)|(?:get|give) me) (?:${who}|support)\\b` +
    `|^(?:i (?:want|need|would like) |i'd like |(?:call|contact|reach) )?${who}(?: please| now)*$` +
    '|\\b(?:real (?:person|human)|live agent|human (?:agent|operator|representative|support)|are you (?:an? )?(?:human|bot|robot|ai|real(?: person| human)?$)|help from an? (?:human|person)|no more (?:ro)?bots?)\\b|^live chat$',
)

const vietnameseWho =
  '(?:(?:mot|1) )?(?:nhan vien|tu van vien|tong dai vien|nguoi (?:that|tu van|ho tro)|quan ly)'
const vietnameseAsking = new RegExp(
  '(?<!khong (?:can |muon )?)\\b(?:gap|(?:noi chuyen|noi|chat|tro chuyen|trao doi|ket noi)(?: truc tiep)?(?: voi)?|chuyen(?: cho| sang| den| qua)?)' +
    ` ${vietnameseWho}\\b(?! (?:giao|lap dat|ky thuat))|^${vietnameseWho}(?: dau| oi)?$`,
)

const isForPerson = (clause: string) => {
  const wish = clause.replace(around, '')
  return (
    (chinesePerson.test(wish) && chineseWish.test(wish)) ||
    chineseAnybody.test(wish) ||
    wantsCall.test(wish) ||
    wantsCall.test(clause) ||
    chineseAsking.test(clause) ||
    englishAsking.test(clause) ||
    vietnameseAsking.test(withoutAccents(clause))
  )
}

/** Whether somebody writes that they want to be served by a person. */
export const asksForPerson = (asked: string): boolean =>
  clausesOf(asked).some(isForPerson) || wishesPerson(asked)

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
