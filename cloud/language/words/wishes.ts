import { withoutAccents } from '@/contract/text/accents'
import { wishesPerson } from './plainWishes'
import { remembered } from './remembered'
import { anyOf, anyWord, pattern, whole } from './wording'

/** A text as it is compared, in the clauses of which it consists. */
export const clausesOf = (asked: string): string[] =>
  asked
    .normalize('NFKC')
    .toLowerCase()
    .replaceAll('’', "'")
    .split(/[,，。.!?;；、~\n]+/)
    .map((clause) => clause.trim())

/** What people put around a wish, longer words first. */
const around = pattern(
  anyOf`
    怎么才能|怎[么样]|如何|有人(?!工)|能不能|咨询|可不可以|有没有|我们|你们|可以|想要|需要|麻烦|直接|现在|马上|立刻|快点|一下
    谢谢|还是|[你您]好|[我你您请帮给能想要就快先有来]|在线|在|哪[里儿]?|[个位一吧啊呀呢吗嘛么行好了那]|\s
  `,
  'g',
)

const bring = '(?:转[接到]?|找|叫|让|联[系络]|和|跟)'
const talk = '(?:说话|聊|沟通)'
const robot = '机器人'

/** "人工" is part of many other words, so that it counts as the whole wish only. */
const wish = whole(anyOf`
  是(?:人工|真人|活人)(?:${robot})?
  (?:是${robot})?(?:${bring}|接[通入]?|切换到?|换成?|呼叫)?(?:人工|真人|活人)*(?:客服|服务|[坐座]席)?(?:人员)?${talk}?
`)
const person = /人工|真人|活人|客服/

/** Whoever it is that shall come. */
const anybody = whole(anyOf`
  是${robot}|(?:换|找|叫|和|跟)人|(?:找|和|跟)人${talk}
  ${bring}(?:经理|主管|领导|老板|店长|负责人|专员|顾问)(?:处理|${talk})?
`)

/** Only a person can call. */
const call = whole(anyOf`
  回电话?
  (?:please )?(?:(?:can|could|would) (?:you|some(?:one|body)) )?(?:please )?(?:call me|give me a call)(?: back)?(?: please)?
`)

const chinese = pattern(anyOf`
  (?<!不用|不要|不想|不需要|别)${anyOf`
    转接?[到给]?(?:人工|客服)|找个?(?:人工|真人)(?!模特|实拍)|(?:人工|真人)(?:客服|[坐座]席)
  `}(?!费|.{0,4}(?:几点|时间|上班|电话))
  (?:不要|不想[跟和要]|别让)${robot}|^(?:人呢|来个人)$
`)

const who = anyOf`
  (?:(?:a|an|the|some|any|your|real|live|actual|human|customer|service|support|care) )*${anyOf`
    person|human|people|agent|representative|rep|operator|someone|somebody|anyone|advis[eo]r|manager|supervisor
    customer (?:service|support)
  `}
`
const english = pattern(anyOf`
  (?<!n[o']t (?:want|need) to )${anyWord`${anyOf`
    (?:talk|speak|chat)(?:ing)? (?:to|with)
    (?:connect|transfer|switch|put|pass) me (?:through |over )?(?:to|with)
    (?:get|give) me
  `} (?:${who}|support)`}
  ^(?:i (?:want|need|would like) |i'd like |(?:call|contact|reach) )?${who}(?: please| now)*$
  ${anyWord`
    real (?:person|human)|live agent|human (?:agent|operator|representative|support)|help from an? (?:human|person)
    are you (?:an? )?(?:human|bot|robot|ai|real(?: person| human)?$)|no more (?:ro)?bots?
  `}
  ^live chat$
`)

const vietnameseWho = anyOf`(?:(?:mot|1) )?(?:nhan vien|tu van vien|tong dai vien|nguoi (?:that|tu van|ho tro)|quan ly)`
/** Without marks. */
const vietnamese = pattern(anyOf`
  (?<!khong (?:can |muon )?)\b${anyOf`
    gap|(?:noi chuyen|noi|chat|tro chuyen|trao doi|ket noi)(?: truc tiep)?(?: voi)?|chuyen(?: cho| sang| den| qua)?
  `} ${vietnameseWho}\b(?! (?:giao|lap dat|ky thuat))
  ^${vietnameseWho}(?: dau| oi)?$
`)

function isForPerson(clause: string): boolean {
  const rest = clause.replace(around, '')
  return (
    (person.test(rest) && wish.test(rest)) ||
    anybody.test(rest) ||
    call.test(rest) ||
    call.test(clause) ||
    chinese.test(clause) ||
    english.test(clause) ||
    vietnamese.test(withoutAccents(clause))
  )
}

/** Whether somebody writes that they want to be served by a person. */
export const asksForPerson = remembered((asked) => clausesOf(asked).some(isForPerson) || wishesPerson(asked))
