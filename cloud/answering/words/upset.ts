/*
 * Judges anger from fixed word patterns, clause by clause, and then once more from the message as
 * a whole. One clause is enough: swearing and insults with 垃圾 count at once, while scolding counts
 * only if the same clause isn't put as a question, so a polite clause doesn't excuse its
 * neighbour. If no clause tells, a run of exclamation marks without a friendly word decides. The
 * clauses have to arrive trimmed and cut from the same text, since several patterns are tied to
 * the start or end of a clause.
 */
import { asksSomething } from './asking'

/** Nobody says this in a good mood, not even as a question. */
const swearing =
  /傻[逼b叉]|煞笔|他妈(?!妈)|^妈的$|尼玛|卧槽|^滚(?:[开蛋吧]|$)|去死|王八蛋|混蛋|狗屁|有病吧|什么(?:态度|玩意|破)|^(?:你们|这)?(?:是|都)*什么垃圾|什麼(?:態度|破)|搞什么(?:鬼|啊|$)|到底(?:管不管|退不退|行不行|什么时候)|耍我|当猴耍|当我(?:傻|好欺负)|听不懂人话|这(?:是|算|叫)?什么(?:服务|公司|质量)|就这(?:服务|态度|水平|质量)|\b(?:wtf|f+u+c+k\w*|bullshit|bastards?|assholes?|shame on you|how dare you|what kind of (?:company|service|people|shop) (?:is this|are you)|are you (?:even listening|kidding|joking|serious))\b/i

/** Who is angry says this too, but who asks about it only wants to know something. */
const scolding = new RegExp(
  [
    '投诉|投訴|(?:我[就要会]?|去)报警|我[就要會]?報警|起诉你|告你们|法院见|找律师|消协|工商局|12315|差评|曝光你',
    '骗子|騙子|骗人|騙人|[骗騙][钱錢我]|被[骗騙坑]|坑[人钱我]|黑店|黑心|奸商|无良|忽悠[我人谁]|敷衍|欺负人|不要脸|没良心',
    '[太真]差(?!异|別|别)|这么差|太[烂爛坑]|太(?:过分|過分|离谱|恶心|失望|慢了吧)|[气氣烦煩]死[我人了]|忍无可忍|忍無可忍|不可理喻|受够|态度(?:很|极|这么)?(?:差|恶劣)',
    '没人(?:[管理]我|联系我|回[我复]|处理|接电话)|第[二三四五六七八九几]次了.{0,4}[还没又]|浪费我(?:的)?时间|不负责任|[太真]不(?:靠谱|像话|专业)|等了.{1,8}(?:没人|没见)|(?:说话|说了)不算|言而无信|推来推去|踢皮球|糊弄|[就要去]曝光|给(?:我)?(?:一)?个(?:说法|解释|交代)|很生气|[还退]我(?:的)?(?:血汗)?钱|再也不(?:来|买|用)',
    String.raw`\b(?:${[
      'ridiculous|unacceptable|furious|outrageous|disgusting|disgraceful?|pathetic|appalling|infuriating|incompetent',
      'scam(?:med|mers?)?|rip(?:ped)?[ -]?(?:me )?off|thieves|lied to me|stole my money|complain(?:t|ing)?|sue you|report you|go(?:ing)? to the police|call(?:ing)? the police',
      "(?:you(?: \\w+)? are|you're|this is|that is|that's|your service is) (?:\\w+ )?(?:useless|rubbish|garbage|trash|terrible|awful|horrible|crap|liars?|idiots?|a joke|a fraud)",
      '(?:terrible|awful|horrible|worst|useless|shit(?:ty)?|crap(?:py)?|lousy) (?:\\w+ )?(?:service|company|support|experience|shop|store|bot)',
      "fed up(?: with (?:you|this)|$)|sick of (?:you|waiting|this$)|pissed off|(?:i'm|i am|im) (?:\\w+ )?(?:angry|annoyed|frustrated|livid|pissed|upset)",
      'waste of (?:my )?(?:time|money)|wasting my time|never again$|(?:nobody|no one) (?:is |ever |even )?(?:help(?:s|ing) me|answer(?:s|ed|ing)|repl(?:ies|ied)|respond(?:s|ed)|pick(?:s|ed) up|call(?:s|ed) (?:me )?back|cares)|taking forever|(?:third|fourth|fifth|tenth) time (?:i|that|now)|unbelievable',
      'give me (?:back )?my money(?: back)?|i want my money back',
    ].join('|')})(?!\w)`,
  ].join('|'),
  'i',
)
/**
 * Spares scolding words only: "is this a scam" holds "scam" but begins with "is", so it passes as
 * a question. "what a scam" is an outcry, and is kept from passing on the word of `asksSomething`.
 * That check heeds case, so clauses must come in lower case.
 */
const isPolite = (clause: string) =>
  (asksSomething(clause) && !/^what an? /.test(clause)) ||
  /如何|可以|会不会|是不是|找谁|咋|能不能|能否|[请請][问問]|^(?:can|could|may|do|does|is|are|who)\b/i.test(
    clause,
  )

/** Not what is to be thrown away. */
const rubbish =
  /^垃圾$|(?:太|真|好|[这這那]么|什么|就是|[简簡]直|全是|都是|你[们們]?|客服|公司|平台|服[务務]|[质質]量|[态態]度)[的是]?垃圾(?!桶|袋|箱|[车車]|分|[处處]|回收)|垃圾(?:公司|客服|服[务務]|平台|[产產]品|[东東]西|[质質]量|[软軟]件|玩意|店|商家|系[统統]|[态態]度|[机機]器人)/
/**
 * Has to be tested on the whole message, because `clausesOf` splits at these marks and leaves none
 * in a clause. Two in a row are not enough.
 */
const loud = /[!！]{3,}/
/**
 * Outweighs loudness alone, wherever it stands in the message: "thanks!!!" is no anger, but
 * "great, what a scam!!!" still is, through its second clause.
 */
const pleased =
  /谢|謝|好的|好好|太好|收到|加油|恭喜|棒|赞|讚|喜欢|喜歡|漂亮|厉害|厲害|你好|您好|哇|哈|开心|開心|期待|快乐|快樂|\b(?:thanks?|thx|thank|great|love|lovely|wow|yay|hi|hello|hey|awesome|perfect|nice|cool|good|happy|amazing)\b/i

/** Whether somebody is angry, as far as words tell. */
export const isUpset = (asked: string, clauses: readonly string[]): boolean =>
  clauses.some(
    (clause) => swearing.test(clause) || rubbish.test(clause) || (scolding.test(clause) && !isPolite(clause)),
  ) ||
  (loud.test(asked) && !pleased.test(asked))
