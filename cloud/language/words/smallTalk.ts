import { contactsIn, phoneIn } from '@/contract/contacts'
import { contentType } from '@/contract/enums'
import type { Message, MessageContents } from '@/contract/message'
import { languageCode } from '@/contract/visitorLanguages'
import { foreignLanguageIn, languageIn, writesOtherLetters } from '../languages/detect'
import { visitorText } from '../languages/visitorTexts'
import { remembered } from './remembered'
import { weekday } from './times'
import { clausesOf } from './wishes'
import { anyOf, anyWord, pattern } from './wording'

type Kind = 'greeting' | 'goodbye' | 'solved' | 'thanks' | 'agreed' | 'answer' | 'contact'

const ending = '(?:ครับ|ค่ะ|คะ)?'

/**
 * What people say who ask nothing, longer wordings before those that begin like them. A message can hold several; the later kinds
 * here are what it comes down to, unless one of the first kind is the answer to what was asked.
 */
const phrases: Record<Exclude<Kind, 'contact'>, string> = {
  answer: anyOf`
    那好吧|那就?好|那行|是的?|对的?|请?稍等(?:一下|片刻)?|等一下|等等|[太真好]棒
    ${anyWord`yes|yeah|yep|cool|nice|awesome|one moment|just a moment|hold on|vâng|dạ(?=\W*$)`}
  `,
  greeting: anyOf`
    ^请问[\s,.?!:…~，。]*$
    (?:不好意思|抱歉)?打扰(?:一下|你|您|了)*
    (?:老[师板]|师傅|客服|亲|美女|帅哥|同学)们?好|你好吗|你们好|大家好|[你您]好|(?:[早晚]上|[上中下]午)好|早安|哈[喽嘍囉]|嗨
    在不在?|在[吗么嘛]|有人在线吗|有人[吗在]|在线吗|有人
    (?:有个?问题)?(?:想|要|请)?(?:(?:问|请教)(?:一下|下|个?问题|点事)|咨询(?:一下|下|个?问题)?)|有个?问题
    (?:新年|新春|春节|中秋|节日|圣诞|周末)快乐|早|在
    ${anyWord`
      good (?:morning|afternoon|evening|day)|hell?o+|hi+|hey+|how are you(?: doing| today)?
      (?:i have|got|just) an? (?:quick )?question|can you help(?: me)?|i need help
      (?:i'?m |so )?sorry (?:to|for) (?:bother|disturb|trouble)(?:ing)?(?: you)?(?: again)?
      is (?:anyone|anybody|someone|somebody) (?:there|here)|anyone there
      (?:(?:are )?you )?still (?:there|here)|(?:are )?you there
      happy new year|merry christmas|hola|bonjour|hallo
      (?:xin )?ch[àa]o|a ?l[ôo]+|(?:shop|bạn|em|anh|chị|ad) [ơo]i|c[óo] ai (?:ở đây |trực )?(?:kh[ôo]ng|ko|k|hông)
      cho (?:mình|em|anh|chị|tôi) hỏi(?: (?:chút|tí|xíu))?
    `}
    こんにちは|こんばんは|おはよう(?:ございます)?|안녕(?:하세요|하십니까)?
    (?:สวัสดี|(?:ขอ)?สอบถาม(?:หน่อย)?)${ending}
  `,
  agreed: anyOf`
    不用了?|没有?(?:其他|别的)?(?:问题|事)了|没有?了|不需要了|好[的滴嘞啊吧呀]?|行|可以了?|没问题|不客气|没事了?
    知道了|明白了?|了解了?|收到|[嗯哦]+|噢|哈哈+|(?:再|先)?看看|[先就]这样
    ${anyWord`
      no,? (?:thanks|thank you)|(?:no,? )?(?:that'?s|that is) (?:all|it)(?: for now)?|nothing else
      okey|good(?! ?(?:bye|night))|okay|ok+|alright|all right|got it|i see|understood
      sure|fine|great|perfect|no problem|không(?: cần)?,? cảm ơn
    `}
    承知しました|네|[👌👍👏🤝❤♥🌹🎉☺😀😁😂😃😄😆😉😊😍😘🙂🤗🥰]
  `,
  thanks: anyOf`
    非常感谢|感谢|多谢|谢谢|谢了?|辛苦了?|麻烦[了你]|🙏
    ${anyWord`
      (?:${anyOf`
        (?:many )?thanks|thank (?:you|u)|thank|thx|tks|ty|3q|cheers|(?:much )?appreciated?(?: it)?
        c[ảa]m [ơo]n|gracias|merci|danke
      `})(?: (?:so|very) much| a lot)?
    `}
    ありがとう(?:ございます|ございました)?|감사합니다|고마워요|ขอบคุณ${ending}
  `,
  solved: anyOf`
    (?:问题)?(?:(?:已经|已|都)解决了?|解决了)(?!了?\s*\?)
    ${anyWord`(?:(?:problem|issue) )?(?:(?:is|it'?s|has been) )?(?:re)?solved`}(?!\s*\?)
  `,
  goodbye: anyOf`
    再见|拜拜|拜|回头见|(?:[明后]天|到时候?|周${weekday}|下次)见|晚安|^886?$
    ${anyWord`
      good ?bye|bye(?:[ -]?bye)?|see (?:you|ya)(?: (?:later|soon|then|tomorrow|(?:on )?[a-z]+day))?
      good night|have a (?:nice|good) (?:day|evening|one)|t[ạa]m bi[ệe]t
    `}
  `,
}
const kinds = Object.entries(phrases).map(([kind, source]) => [kind as Kind, pattern(source, 'g')] as const)

/** Said beside them without a meaning of its own. */
const fillers = pattern(
  anyOf`
    请问|帮助|帮忙|客服|老[板师]|师傅|美女|帅哥|亲|[我太]|暂时|[你您]们?|们|[啊呀呢哈啦哦吧嘛了的]
    ${anyWord`for|your|help|that|is|there|dear|sir|madam|mate|guys|buddy|everyone|all|team|you|and|then`}
    (?<![\p{L}\p{N}])(?:dạ|ạ|nhé|nha|bạn|em|anh|chị|shop|ad|mình|nhiều|lắm)(?![\p{L}\p{N}])
    [^\p{L}\p{N}]
  `,
  'g',
)

const named = pattern(String.raw`我?叫\p{Script=Han}{2,3}(?!\p{L})|\bmy name is \p{L}+(?: \p{L}+)?`)

/** What stands around a number that somebody leaves or corrects. */
const labels = pattern(
  anyOf`
    不对|[写说打输]?错了|刚才|应该|更正|抱歉|不好意思|联系我|加我|打我|回电|请|[我的是这]
    手机|电话|座机|联[系络]|方式|微信|邮箱|号码?
    ${anyWord`
      my|the|phone|mobile|cell|telephone|tel|number|no|wechat|weixin|wx|vx|qq|email|mail|id
      is|it's|it|here|this|at|me|call|on|sorry|wrong|actually|correct|correction
      please|can|could|you|back|ring|text|reach|contact
    `}
    (?<![\p{L}\p{N}])(?:sđt|sdt|số|điện thoại|zalo|của|em|anh|chị|mình|tôi|là|đây|dạ|ạ|nhé|nha)(?![\p{L}\p{N}])
    (?<![\p{L}\p{N}])(?:gọi|lại|cho|qua|theo|giúp|vui lòng|liên hệ|shop|bạn)(?![\p{L}\p{N}])
    เบอร์|โทรศัพท์|โทร|ของ|ผม|ดิฉัน|ฉัน|คือ|นะ|ครับ|ค่ะ|คะ
  `,
  'g',
)

/** A number as people write it at home. Nobody could be called by it from elsewhere, but it's no question either. */
const athome =
  /^[^\p{L}\p{N}]*(?:\d{3,4}(?:[ -]|\) ?)\d{3,4}[ .-]?\d{4}|0[1-9](?=(?:\D*\d){7,9}\D*$)(?:\d{1,3}(?:[ .-]\d{3,6}){1,2}|(?:[ .-]\d\d){4}|\d{8,9}))[^\p{L}\p{N}]*$/u

const LONGEST = 60

/** Whether somebody only tells how to reach them, be it with a greeting or thanks. */
function isContact(asked: string): boolean {
  const contacts = contactsIn(asked)
  if (!contacts.length && !/\d/.test(asked.normalize('NFKC'))) return false
  const letters = asked.split('')
  for (const { from, to } of contacts) letters.fill(' ', from, to)
  const rest = letters.join('').normalize('NFKC').toLowerCase()
  const beside = rest.replace(named, '').replace(labels, '')
  const own = kinds.reduce((text, [, wording]) => text.replace(wording, ''), beside)
  return contacts.length ? !/\p{L}/u.test(own) : athome.test(own)
}

/** A number as it is dialled at home, behind words by which it is the visitor's own: orders and accounts have numbers as well. */
const ownNumber = pattern(
  String.raw`(?:${anyOf`
    我的?(?:联系)?(?:电话|座机)(?:号码?)?[是为]?
    ${anyWord`
      (?:call|ring|phone|text|reach|contact) me(?: \p{L}+){0,2} (?:on|at)
      my (?:(?:phone|mobile|cell|contact|telephone)(?: (?:number|no))?|number)(?:(?:'s| is)(?: now)?)?
    `}
    (?<![\p{L}\p{N}])(?:số điện thoại|sđt|sdt)(?: (?:của )?(?:em|anh|chị|mình|tôi))?(?: là)?
    (?<![\p{L}\p{N}])gọi (?:lại )?(?:cho )?(?:em|anh|chị|mình|tôi)(?: (?:theo |qua )?số)?
  `})[\s:]{0,3}(\(?0\d(?:[ ().-]{0,2}\d){7,9})(?!\d)`,
)

/** The number by which a visitor at home can be called, where they write nothing else or say that it is theirs. */
export function localNumberIn(asked: string): string | undefined {
  const own = isContact(asked) && /^\D*0/.test(asked) ? asked : ownNumber.exec(asked.normalize('NFKC'))?.[1]
  return own && phoneIn(own)
}

/** What a message comes down to that is nothing but a greeting, thanks and the like, or the visitor's number. */
export const smallTalkIn = remembered((asked: string): Kind | undefined => {
  const text = asked.normalize('NFKC').toLowerCase().trim()
  if (!text || text.length > LONGEST) return undefined
  if (isContact(asked)) return 'contact'
  let rest = text
  let found: Kind | undefined
  for (const [kind, wording] of kinds) {
    const without = rest.replace(wording, ' ')
    if (without !== rest && found !== 'answer') found = kind
    rest = without
  }
  return rest.replace(fillers, '') ? undefined : found
})

const lines = {
  greeting: 'welcome',
  answer: 'talk_agreed',
  agreed: 'talk_agreed',
  solved: 'talk_agreed',
  thanks: 'talk_thanks',
  goodbye: 'talk_goodbye',
  contact: 'talk_contact',
} as const

type Said = Pick<Message, 'content'> & { contenttype: number }

/** What somebody has typed. */
export const textOf = ({ contenttype, content }: Said) =>
  contenttype === contentType.txt ? (JSON.parse(content) as MessageContents['txt']).content : ''

/** Whether a message tells what the visitor wants. */
export const isQuestion = (message: Said): boolean => !smallTalkIn(textOf(message))

/** Whether somebody says thanks, goodbye or that they need nothing more. */
export const isClosing = (asked: string): boolean =>
  ['agreed', 'thanks', 'solved', 'goodbye'].includes(smallTalkIn(asked) ?? '')

/** Whether somebody has to see to a message: to a "Hello?", a number and a "Yes" as well, but not to thanks. */
export const wantsAnswer = (message: Said): boolean => !isClosing(textOf(message))

/** Whether nobody owes the visitor a word any more, whatever was said before. */
export const saysGoodbye = (message: Said): boolean =>
  ['solved', 'goodbye'].includes(smallTalkIn(textOf(message)) ?? '')

export const saysThanks = (message: Said): boolean => smallTalkIn(textOf(message)) === 'thanks'

/** What agents say who come back to it, or who want to know something. */
const unfinished = pattern(
  anyOf`
    [?？]|[吗么呢嘛]|是否|是不是|要不要|能不能|可不可以|哪|几[个位点号天人]
    稍[等后候]|等[一下会等]|待会|一会|回头|马上|尽快|立[即刻]|正在|查|核实|确认|问(?!题)|看[一看下]|联系(?!我)|答复|回[复电]|通知|安排|处理
    ${anyWord`
      wait|hold on|moment|minute|second|soon|shortly|later|check(?:ing)?|ask|look(?:ing)?|find out|back to you
      let (?:me|you)|will|i'?ll|we'?ll|going to|please|chờ|đợi|kiểm tra|sẽ|để em
    `}
  `,
)

/** Whether an agent's words leave something open, so that thanks for them aren't the end. */
export const leavesOpen = (text: string): boolean => unfinished.test(text)

/** What agents say last who look something up first, or leave the answer to somebody else. */
const puttingOff = pattern(
  anyOf`
    稍[等候]|等一下|等我|我.{0,4}(?:[查看问]|核实|确认)一?下
    同事.{0,2}(?:会|来|将|马上|稍后).{0,4}(?:帮|协助|接待|服务|处理|跟进|联系|解答|[回答]复)
    ${anyWord`
      (?:one|just a|wait a) (?:moment|minute|second|sec)|hold on
      (?:let me|i'll|i will) (?:just |quickly )?(?:check|look|ask|find out)
      colleagues?(?: \p{L}+)? (?:will|can) (?:help|assist|answer|reply|contact|call|take|look|get back|be with)
      (?:chờ|đợi) (?:em|mình|tôi|chút|một)|để (?:em|mình|tôi) (?:kiểm tra|xem|hỏi)
    `}
  `,
)

const says = (clause: string) => clause !== '' && clause !== 'please' && !isClosing(clause)

/** Whether an agent's words end with the answer still to come, but for a "please" or thanks. */
export const putsOff = (text: string): boolean => puttingOff.test(clausesOf(text).findLast(says) ?? '')

const OTHER_THAN_LATIN = /[^\P{L}\p{Script=Latin}]/u
/** Names and an "OK" are written in Latin letters everywhere, whole sentences aren't. */
const LATIN_SENTENCE = /^\P{L}*(?:\p{Script=Latin}+[^\p{L}\n]+){3}\p{Script=Latin}/u
/** Two words with Vietnamese tones: one can be the name of a place. */
const VIETNAMESE = /[Ạ-ỹ]\p{L}*\P{L}.*[Ạ-ỹ]/u
/** Below the code of a program or a quoted message people ask in their own language. */
const END = 200

/** The language in which a visitor writes, as far as that can be told: `lng`, unless the letters tell otherwise. */
export function languageOf(said: string, lng = ''): string {
  const asked = said.slice(-END)
  const isOther = OTHER_THAN_LATIN.test(asked) || VIETNAMESE.test(asked)
  const isSentence = writesOtherLetters(lng) && LATIN_SENTENCE.test(asked)
  const told = isOther ? languageIn(asked) : isSentence ? foreignLanguageIn(asked) : undefined
  // Short texts in traditional signs can look like simplified ones, and those in Japanese like both.
  const isLikely = (told === 'zh-CN' && lng === 'big5') || (told?.startsWith('zh') && lng === 'ja')
  return !told || isLikely ? lng : languageCode(told)
}

/** A short line in the visitor's language. */
export const lineFor = (kind: Kind, asked: string, lng?: string): string =>
  visitorText(lines[kind], languageOf(asked, lng))
