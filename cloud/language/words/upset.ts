/*
 * Tells an angry message from a calm one by two readings of it. The first goes through the clauses
 * one at a time: some wordings settle it at once, while others count only where the same clause
 * doesn't ask something, so a question in one clause never excuses a scolding in the next.
 * Vietnamese has its own pairs of patterns for this. The second reading takes the whole message
 * and looks for a run of exclamation marks without a happy word. Patterns with ^ and $ mean the
 * ends of a clause, so they rely on the caller to pass clauses without marks around them.
 */
import { withBareLetters, withoutAccents } from '@/contract/text/accents'
import { asksSomething } from './asking'
import { anyOf, anyWord, pattern } from './wording'

/** Nobody says this in a good mood, not even as a question. */
const swearing = pattern(anyOf`
  傻[逼b叉]|煞笔|他妈(?!妈)|^妈的$|尼玛|卧槽|^滚(?:[开蛋吧]|$)|去死|王八蛋|混蛋|狗屁|有病吧
  什么(?:态度|玩意|破)|^(?:你们|这)?(?:是|都)*什么垃圾|搞什么(?:鬼|啊|$)|这(?:是|算|叫)?什么(?:服务|公司|质量)
  就这(?:服务|态度|水平|质量)|到底(?:管不管|退不退|行不行|什么时候)
  耍我|当猴耍|当我(?:傻|好欺负)|听不懂人话
  ${anyWord`
    wtf|f+u+c+k\w*|bullshit|bastards?|assholes?|shame on you|how dare you
    what kind of (?:company|service|people|shop) (?:is this|are you)
    are you (?:even listening|kidding|joking|serious)
  `}
`)

/** Who is angry says this too, but who asks about it only wants to know something. */
const scolding = pattern(anyOf`
  投诉|(?:我[就要会]?|去)报警|起诉你|告你们|法院见|找律师|消协|工商局|12315|差评|[就要去]曝光|曝光你
  骗子|骗人|骗[钱我]|被[骗坑]|坑[人钱我]|黑店|黑心|奸商|无良|忽悠[我人谁]|敷衍|糊弄|欺负人|不要脸|没良心
  [太真]差(?!异|别)|这么差|太[烂坑]|太(?:过分|离谱|恶心|失望|慢了吧)|态度(?:很|极|这么)?(?:差|恶劣)|[太真]不(?:靠谱|像话|专业)
  [气烦]死[我人了]|忍无可忍|不可理喻|受够|很生气|不负责任|推来推去|踢皮球|言而无信|(?:说话|说了)不算
  没人(?:[管理]我|联系我|回[我复]|处理|接电话)|第[二三四五六七八九几]次了.{0,4}[还没又]|等了.{1,8}(?:没人|没见)|浪费我的?时间
  给我?一?个(?:说法|解释|交代)|[还退]我的?(?:血汗)?钱|再也不(?:来|买|用)
  ${anyWord`
    ridiculous|unacceptable|furious|outrageous|disgusting|disgraceful?|pathetic|appalling|infuriating|incompetent|unbelievable
    scam(?:med|mers?)?|rip(?:ped)?[ -]?(?:me )?off|thieves|lied to me|stole my money
    complain(?:t|ing)?|sue you|report you|go(?:ing)? to the police|call(?:ing)? the police
    (?:you(?: \w+)? are|you're|this is|that is|that's|your service is) (?:\w+ )?${anyOf`
      useless|rubbish|garbage|trash|terrible|awful|horrible|crap|liars?|idiots?|a joke|a fraud
    `}
    (?:terrible|awful|horrible|worst|useless|shit(?:ty)?|crap(?:py)?|lousy) (?:\w+ )?${anyOf`
      service|company|support|experience|shop|store|bot
    `}
    fed up(?: with (?:you|this)|$)|sick of (?:you|waiting|this$)|pissed off|never again$|taking forever
    (?:i'm|i am|im) (?:\w+ )?(?:angry|annoyed|frustrated|livid|pissed|upset)
    waste of (?:my )?(?:time|money)|wasting my time|(?:third|fourth|fifth|tenth) time (?:i|that|now)
    (?:nobody|no one) (?:is |ever |even )?${anyOf`
      help(?:s|ing) me|answer(?:s|ed|ing)|repl(?:ies|ied)|respond(?:s|ed)|pick(?:s|ed) up|call(?:s|ed) (?:me )?back|cares
    `}
    give me (?:back )?my money(?: back)?|i want my money back
  `}
`)

/**
 * The Chinese words count anywhere in a clause, the English ones only at its beginning: "is" and
 * "are" stand inside plain scolding too, as in "this is ridiculous".
 */
const asking = pattern(anyOf`
  如何|可以|会不会|是不是|找谁|咋|能不能|能否|请问
  ^${anyWord`can|could|may|do|does|is|are|who`}
`)
/**
 * "What a rip off" begins like a question but is an outcry, so that opening doesn't count as
 * asking.
 */
const isPolite = (clause: string) =>
  (asksSomething(clause) && !/^what an? /.test(clause)) || asking.test(clause)

/** Not what is to be thrown away. */
const rubbish = pattern(anyOf`
  ^垃圾$|垃圾(?:公司|客服|服务|平台|产品|东西|质量|软件|玩意|店|商家|系统|态度|机器人)
  (?:太|真|好|[这那]么|什么|就是|简直|全是|都是|你们?|客服|公司|平台|服务|质量|态度)[的是]?垃圾(?!桶|袋|箱|车|分|回收|处)
`)

/** Who writes any accents writes all: "tối giản" is plain, where "toi gian" can be somebody who is angry. */
function vietnamese(source: string): (clause: string) => boolean {
  // Both patterns come from one source, so new phrases need to be added only once, with their
  // accents. The lookarounds test for any letter, as \b takes accented letters for the end of a
  // word.
  const [written, bare] = [source, withoutAccents(source)].map((one) =>
    pattern(`(?<!\\p{L})${one}(?!\\p{L})`),
  )
  // "lam an kieu gi vay" is the same with bare letters, so the bare pattern reads it. A single
  // accent in the clause is enough to choose the written one.
  return (clause) => (withBareLetters(clause) === clause ? bare! : written!).test(clause)
}

/**
 * These count even in a clause that asks, since "làm ăn kiểu gì vậy" has the form of a question
 * itself.
 */
const swearsInVietnamese = vietnamese(anyOf`
  làm ăn (?:cái )?(?:kiểu|gì mà|gì kỳ)|(?:phục vụ|làm việc) kiểu gì (?:vậy|thế|đây|này)
  bực (?:mình|bội)|bức xúc|tức (?:điên|giận)|điên tiết|khốn nạn|vô trách nhiệm|không chấp nhận được$
`)
/**
 * Dropped where the clause asks: "khiếu nại ở đâu" only wants to know where to complain.
 */
const scoldsInVietnamese = vietnamese(anyOf`
  lừa đảo|bị lừa|lừa (?:khách|tiền)|ăn cướp|khiếu nại|tố cáo|bóc phốt|báo công an|(?:sẽ|đi) kiện
  (?:quá|rất|thật) (?:tệ|thất vọng)|(?:tệ|thất vọng) (?:quá|lắm|về)|tệ hại|(?:không|ko|chẳng|chả) (?:có )?ai (?:trả lời|nghe máy|giải quyết)
`)
/**
 * "không" is also a plain "not", so it makes a question only at the end of a clause, with or
 * without particles behind it. "không ai trả lời" stays a complaint.
 */
const asksInVietnamese = vietnamese(anyOf`
  (?:không|ko|hả)(?: (?:ạ|vậy|shop|em|anh|chị))*$|ở đâu|thế nào|làm sao|cho (?:em|mình|tôi) hỏi
`)

/**
 * Three marks in a row, of either width; two aren't enough.
 */
const loud = /[!！]{3,}/
/**
 * One such word anywhere in the message outweighs the marks, as in "谢谢！！！", but not swearing or
 * scolding.
 */
const pleased = pattern(anyOf`
  谢|好的|好好|太好|收到|加油|恭喜|棒|赞|喜欢|漂亮|厉害|[你您]好|哇|哈|开心|期待|快乐
  ${anyWord`thanks?|thx|great|love|lovely|wow|yay|hi|hello|hey|awesome|perfect|nice|cool|good|happy|amazing`}
`)

/** Whether somebody is angry, as far as words tell. */
export const isUpset = (asked: string, clauses: readonly string[]): boolean =>
  clauses.some(
    (clause) =>
      swearing.test(clause) ||
      rubbish.test(clause) ||
      (scolding.test(clause) && !isPolite(clause)) ||
      swearsInVietnamese(clause) ||
      (scoldsInVietnamese(clause) && !asksInVietnamese(clause)),
  ) ||
  (loud.test(asked) && !pleased.test(asked))
