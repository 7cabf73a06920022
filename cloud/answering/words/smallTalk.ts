import { contactsIn, phoneIn } from '@/contract/contacts'
import { contentType } from '@/contract/enums'
import type { Message, MessageContents } from '@/contract/message'
import { languageCode } from '@/contract/visitorLanguages'
import { languageIn } from '../../languages/detect'
import { visitorText } from '../../visitor/texts'

type Kind = 'greeting' | 'goodbye' | 'solved' | 'thanks' | 'agreed' | 'answer' | 'contact'

/**
 * What people say who ask nothing. A message can hold several; the later kinds here are what it comes down to, unless one of
 * the first kind is the answer to what was asked.
 */
const phrases: [kind: Kind, chinese: RegExp, others: RegExp][] = [
  [
    'answer',
    /那好吧|那好|那行|那就好|是的|是|[对對]的|[对對]|(?:[请請])?稍等(?:一下|片刻)?|等一下|等等|[太真好]棒/g,
    /\b(?:yes|yeah|yep|cool|nice|awesome|one moment|just a moment|hold on|vâng|dạ(?=\W*$))(?![\p{L}\p{N}])/gu,
  ],
  [
    'greeting',
    /^[请請][问問][\s,.?!:…~，。]*$|(?:不好意思|抱歉)?打[扰擾](?:一下|你|您|了)*|(?:老[师師板闆]|[师師]傅|客服|[亲親]|美女|[帅帥]哥|同[学學])们?好|你好吗|你好嗎|你们好|你們好|大家好|你好|您好|早上好|上午好|中午好|下午好|晚上好|早安|哈[喽嘍囉]|嗨|在不在|在不|在吗|在嗎|在么|在嘛|有人在线吗|有人在線嗎|有人吗|有人嗎|有人在|在线吗|在線嗎|有人|(?:有[个個]?[问問][题題])?(?:想|要|[请請])?(?:(?:[问問]|[请請]教)(?:一下|下|[个個]?[问問][题題]|[点點]事)|[咨諮][询詢](?:一下|下|[个個]?[问問][题題])?)|有[个個]?[问問][题題]|(?:新年|新春|春[节節]|中秋|[节節]日|[圣聖][诞誕]|周末)快[乐樂]|早|在|こんにちは|こんばんは|おはよう(?:ございます)?|안녕(?:하세요|하십니까)?|(?:สวัสดี|(?:ขอ)?สอบถาม(?:หน่อย)?)(?:ครับ|ค่ะ|คะ)?/g,
    /\b(?:good (?:morning|afternoon|evening|day)|hell?o+|hi+|hey+|how are you(?: doing| today)?|(?:i have|got|just) an? (?:quick )?question|can you help(?: me)?|(?:i'?m |so )?sorry (?:to|for) (?:bother|disturb|trouble)(?:ing)?(?: you)?(?: again)?|i need help|is (?:anyone|anybody|someone|somebody) (?:there|here)|anyone there|(?:(?:are )?you )?still (?:there|here)|(?:are )?you there|happy new year|merry christmas|(?:xin )?ch[àa]o|a ?l[ôo]+|(?:shop|bạn|em|anh|chị|ad) [ơo]i|cho (?:mình|em|anh|chị|tôi) hỏi(?: (?:chút|tí|xíu))?|có ai không|hola|bonjour|hallo)(?![\p{L}\p{N}])/gu,
  ],
  [
    'agreed',
    /不用了|不用|[没沒]有?(?:其他|别的|別的)?(?:[问問][题題]|事)了|没有了|沒有了|没了|沒了|不需要了|好的|好滴|好嘞|好啊|好吧|好呀|好|行|可以了|可以|没问题|沒問題|不客气|不客氣|没事了|没事|沒事|知道了|明白了|明白|了解了|了解|收到|嗯+|哦+|噢|哈哈+|(?:再|先)?看看|先[这這][样樣]|就[这這][样樣]|承知しました|네|[👌👍👏🤝❤♥🌹🎉☺😀😁😂😃😄😆😉😊😍😘🙂🤗🥰]/gu,
    /\b(?:no,? (?:thanks|thank you)|(?:no,? )?(?:that'?s|that is) (?:all|it)(?: for now)?|nothing else|okey|good(?! ?(?:bye|night))|okay|ok+|alright|all right|got it|i see|understood|sure|fine|great|perfect|no problem|không(?: cần)?,? cảm ơn)(?![\p{L}\p{N}])/gu,
  ],
  [
    'thanks',
    /非常感谢|非常感謝|感谢|感謝|多谢|多謝|谢谢|謝謝|谢了|謝了|谢|謝|辛苦了|辛苦|麻烦了|麻煩了|麻烦你|🙏|ありがとう(?:ございます|ございました)?|감사합니다|고마워요|ขอบคุณ(?:ครับ|ค่ะ|คะ)?/g,
    /\b(?:(?:many )?thanks|thank (?:you|u)|thank|thx|tks|ty|3q|cheers|(?:much )?appreciated?(?: it)?|c[ảa]m [ơo]n|gracias|merci|danke)(?: (?:so|very) much| a lot)?(?![\p{L}\p{N}])/gu,
  ],
  [
    'solved',
    /(?:[问問][题題])?(?:(?:已经|已經|已|都)解[决決]了?|解[决決]了)(?!了?\s*\?)/g,
    /\b(?:(?:problem|issue) )?(?:(?:is|it'?s|has been) )?(?:re)?solved\b(?!\s*\?)/g,
  ],
  [
    'goodbye',
    /再见|再見|拜拜|拜|回头见|回頭見|(?:明天|后天|後天|到时候?|到時候?|周[一二三四五六日末])[见見]|下次见|下次見|晚安|^886?$/g,
    /\b(?:good ?bye|bye(?:[ -]?bye)?|see (?:you|ya)(?: (?:later|soon|then|tomorrow|(?:on )?[a-z]+day))?|good night|have a (?:nice|good) (?:day|evening|one)|t[ạa]m bi[ệe]t)(?![\p{L}\p{N}])/gu,
  ],
]
/** Said beside them without a meaning of its own. */
const fillers =
  /请问|請問|帮助|幫助|帮忙|幫忙|客服|老板|老闆|师傅|師傅|老师|老師|美女|帅哥|帥哥|亲|親|我|太|[暂暫][时時]|你们|你們|你|您|们|們|啊|呀|呢|哈|啦|哦|吧|嘛|了|的|(?<![\p{L}\p{N}])(?:dạ|ạ|nhé|nha|bạn|em|anh|chị|shop|ad|mình|nhiều|lắm)(?![\p{L}\p{N}])|\b(?:for|your|help|that|is|there|dear|sir|madam|mate|guys|buddy|everyone|all|team|you|and|then)\b|[^\p{L}\p{N}]/gu

const named = /我?叫\p{Script=Han}{2,3}(?!\p{L})|\bmy name is \p{L}+(?: \p{L}+)?/iu

/** What stands around a number that somebody leaves or corrects. */
const labels =
  /不[对對]|[写寫说說打输輸]?[错錯]了|[刚剛]才|[应應][该該]|更正|抱歉|不好意思|联系我|加我|打我|回电|请|請|我|的|是|这|這|手机|手機|电话|電話|联系|聯繫|聯絡|方式|微信|邮箱|郵箱|号码|號碼|号|號|你好|您好|谢谢|謝謝|\b(?:my|the|phone|mobile|cell|telephone|tel|number|no|wechat|weixin|wx|vx|qq|email|mail|id|is|it's|it|here|this|at|me|call|on|sorry|wrong|actually|correct|correction)\b/g

/** A number as people write it at home. Nobody could be called by it from elsewhere, but it's no question either. */
const athome =
  /^\W*(?:\d{3,4}(?:[ -]|\) ?)\d{3,4}[ .-]?\d{4}|(?=(?:\D*\d){9,11}\D*$)0[1-9](?:\d{1,3}(?:[ -]\d{3,6}){1,2}|(?:[ .-]\d\d){4}))\W*$/

const LONGEST = 60

/** Whether somebody only tells how to reach them. */
function isContact(asked: string): boolean {
  const contacts = contactsIn(asked)
  const letters = asked.split('')
  for (const { from, to } of contacts) letters.fill(' ', from, to)
  const rest = letters.join('').normalize('NFKC').toLowerCase()
  const own = rest.replace(named, '').replace(labels, '')
  return contacts.length ? !/\p{L}/u.test(own) : athome.test(own)
}

/** The number of somebody who writes nothing else, as it is dialled at home: orders have numbers too, but not with a 0 before them. */
export const localNumberIn = (asked: string): string | undefined =>
  isContact(asked) && /^\D*0/.test(asked) ? phoneIn(asked) : undefined

/** What a message comes down to that is nothing but a greeting, thanks and the like, or the visitor's number. */
export function smallTalkIn(asked: string): Kind | undefined {
  const text = asked.normalize('NFKC').toLowerCase().trim()
  if (!text || text.length > LONGEST) return undefined
  if (isContact(asked)) return 'contact'
  let rest = text
  let found: Kind | undefined
  for (const [kind, ...wordings] of phrases)
    for (const wording of wordings) {
      const without = rest.replace(wording, ' ')
      if (without !== rest && found !== 'answer') found = kind
      rest = without
    }
  return rest.replace(fillers, '') ? undefined : found
}

const lines = {
  greeting: 'welcome',
  answer: 'talk_agreed',
  agreed: 'talk_agreed',
  solved: 'talk_agreed',
  thanks: 'talk_thanks',
  goodbye: 'talk_goodbye',
  contact: 'talk_contact',
} as const

/** What somebody has typed. */
export const textOf = ({ contenttype, content }: Message) =>
  contenttype === contentType.txt ? (JSON.parse(content) as MessageContents['txt']).content : ''

/** Whether a message tells what the visitor wants. */
export const isQuestion = (message: Message): boolean => !smallTalkIn(textOf(message))

/** Whether somebody says thanks, goodbye or that they need nothing more. */
export const isClosing = (asked: string): boolean =>
  ['agreed', 'thanks', 'solved', 'goodbye'].includes(smallTalkIn(asked) ?? '')

/** Whether somebody has to see to a message: to a "Hello?", a number and a "Yes" as well, but not to thanks. */
export const wantsAnswer = (message: Message): boolean => !isClosing(textOf(message))

/** Whether nobody owes the visitor a word any more. After thanks they can still wait for what an agent looks up. */
export const saysGoodbye = (message: Message): boolean =>
  ['solved', 'goodbye'].includes(smallTalkIn(textOf(message)) ?? '')

const OTHER_THAN_LATIN = /[^\P{L}\p{Script=Latin}]/u

/** The language in which a visitor writes, as far as that can be told: `lng`, unless the letters tell otherwise. */
export function languageOf(asked: string, lng = ''): string {
  const told = OTHER_THAN_LATIN.test(asked) ? languageIn(asked) : undefined
  // Short texts in traditional signs or in Japanese can look like simplified ones.
  return !told || (told === 'zh-CN' && ['big5', 'ja'].includes(lng)) ? lng : languageCode(told)
}

/** A short line in the visitor's language. */
export const lineFor = (kind: Kind, asked: string, lng?: string): string =>
  visitorText(lines[kind], languageOf(asked, lng))
