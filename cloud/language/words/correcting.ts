import { anyOf, anyWord, pattern, whole } from './wording'

const gap = String.raw`[\s,，.。:：!！;；…]`
/** "我刚才" */
export const lately = '(?:我|刚才|刚刚){0,3}'

/** "打错", "写错" */
export const mistaken = '[打写说讲输填选记弄搞点按算数看发给留]错'
export const excuse = anyOf`抱歉|不好意思|对不起|${anyWord`sorry|actually`}`
export const musing = anyOf`[哦噢喔啊呃额]|${anyWord`oh|um|hm+`}`
/** Said before something else than what they have told, without a meaning of its own. */
const opening = anyOf`
  ${musing}|哎呀|对了|等一?下|等等|还是
  ${anyWord`wait|hang on|no(?=\s*[,.!])`}
`

const change = String.raw`(?:我?想|能不能|能|可以|帮我)?[改换](?:一下)?(?:[成为到]|(?=\d|[周明后下]|星期))`

/** Who says this takes back what they have just told, before they tell it again or behind that. */
const mistake = anyOf`
  ${lately}${mistaken}(?:了|(?=[\s,，]))
  ${anyWord`i mean(?:t)?|oops|wrong(?=\s*[,.!:])|my (?:bad|mistake)|no,? (?:wait|sorry)|(?:sorry|wait|oh),? no`}
`
const sure = anyOf`
  ${mistake}
  不对(?![吗吧劲])|^错了|不是(?=[\s,，])|更正(?:一下)?
  (?:抱歉|不好意思|对不起)[\s,，]*(?:应该)?是|${change}
  ${anyWord`
    make (?:it|that)|scratch that|correction|change (?:it|that) to
    (?:can|could) (?:i|we|you) (?:change|make) (?:it|that)(?: to)?
  `}
`
const takingBack = pattern(sure)

/** "It's …" */
const being = String.raw`(?:${anyOf`
  我?(?:应该)?(?:是|要|叫)
  (?:it['’]?s|it is|that['’]?s)(?: an?)?(?!\p{L})
`}\s*)?`
const before = pattern(`^${gap}*(?:(?:${sure}|${excuse}|${opening})${gap}*)+${being}`)
const better = anyWord`instead|(?:is|would be|works|suits me) better(?: for me)?`
const behind = pattern(
  `((?:${gap}+(?:${mistake}|${excuse}|改一?下|${better}))*)` +
    String.raw`(?:行不行|好不好|(?:行|好|可以)(?=吗))?[吧吗呀啊?？]*${gap}*$`,
)
const leading = pattern(`^${being}`)
const onlyMusing = whole(`(?:${musing}|${gap})+`)

const wrong = `${mistaken}了|错了|不对(?![吗吧劲])|有误`
const unfit = '不行|有事|没空|没时间|不在家?|要?开会|加班|[来赶]不[了及上]'
const about = '(?<about>.{1,40}?)'
const meant = '(?<meant>.+)'
const wish = String.raw`(?:(?:can|could) (?:i|we|you) |please |i want to |i['’]d like to )*`

const written = (wordings: readonly string[]) => wordings.map((wording) => whole(wording))

/** How people name what they take back: "地址写错了，是…", "the day is wrong, the 13th", "change the day to Friday". */
const namings = written([
  `${about}${gap}*(?:${wrong})${gap}*(?:${change}${gap}*)?${being}${meant}`,
  String.raw`${about}${gap}*\b(?:(?:(?:is|was|are) (?:wrong|incorrect)|no wait)${gap}+|it should(?: be| say| have been) )${being}${meant}`,
  `${wish}(?:change|move) ${about} to ${meant}`,
  `wrong ${about}${gap}+${being}${meant}`,
])
/** These can tell something else, where they don't name what was told: "周五不行，换成周六", "5号改6号", "not 3 but 4". */
const likeNamings = written([
  `${about}${gap}*(?:(?:${unfit})${gap}+(?:${change}${gap}*)?|${change}${gap}*)${being}${meant}`,
  `${about} (?:does|wo)n['’]?t work${gap}+${meant}`,
  String.raw`不是(?<about>[^\s,，]{1,12}?)(?:[\s,，]+(?:而?是|要)?|而?是)${meant}`,
  `not (?<about>[^,]{1,20}?)(?:,(?: but)?| but) ${meant}`,
  String.raw`(?<meant>.+?)[\s,，]+(?:不是|not |instead of )(?<about>[^,，]+)`,
])

/** Who writes more than that tells something else as well. */
const LONGEST = 60

export interface Correction {
  meant: string
  /** What they call wrong, where they do. */
  about?: string
  /** They can't mean anything else. */
  isSure: boolean
  /** They only say "oh", as if they thought about their answer. */
  isMusing?: boolean
  /** Nothing says that they correct themselves, but the open question can't be meant. */
  isGuess?: boolean
}

/** What somebody says instead of what they told before. */
export function correctionIn(text: string): Correction | undefined {
  if (text.length > LONGEST) return undefined
  const from = before.exec(text)?.[0].length ?? 0
  const end = behind.exec(text.slice(from))!
  const to = from + end.index
  const rest = text.slice(from, to)
  for (const wording of [...namings, ...likeNamings]) {
    const { about, meant } = wording.exec(rest)?.groups ?? {}
    if (meant) return { meant, about, isSure: from > 0 || namings.includes(wording) }
  }
  if (!rest || !(from || end[1])) return undefined
  const isMusing = !end[1] && onlyMusing.test(text.slice(0, from))
  return { meant: rest.replace(leading, ''), isSure: takingBack.test(text), isMusing }
}

/** Whether a text that holds a number takes back the one before: "Wrong number, it's …", or an excuse with nothing but the number. */
export const isOtherNumber = (text: string): boolean =>
  takingBack.test(text) || /^\P{L}+$/u.test(correctionIn(text)?.meant ?? '')
