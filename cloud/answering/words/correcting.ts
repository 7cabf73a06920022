import { simplified } from './simplified'

const gap = String.raw`[\s,，.。:：!！;；…]`
const mistaken = '[打写说讲输填选记弄搞点按算数看发]错'
const change = String.raw`(?:我?想|能不能|能|可以|帮我)?[改换](?:一下)?(?:[成为到]|(?=\d|[周明后下]|星期))`

/** Who says this takes back what they have just told, before they tell it again or behind that. */
const mistake = String.raw`(?:我|刚才|刚刚)*${mistaken}(?:了|(?=[\s,，]))|\b(?:i mean(?:t)?|oops|wrong(?=\s*[,.!:])|my (?:bad|mistake)|no,? (?:wait|sorry)|(?:sorry|wait|oh),? no)(?!\p{L})`
const sure = [
  mistake,
  String.raw`不对(?![吗吧劲])|^错了|不是(?=[\s,，])|更正(?:一下)?`,
  String.raw`(?:抱歉|不好意思|对不起)[\s,，]*(?:应该)?是|${change}`,
  String.raw`\b(?:make (?:it|that)|scratch that|correction|(?:can|could) (?:i|we|you) (?:change|make) (?:it|that)(?: to)?|change (?:it|that) to)(?!\p{L})`,
].join('|')
const takingBack = new RegExp(sure, 'iu')

const excuse = String.raw`抱歉|不好意思|对不起|\b(?:sorry|actually)(?!\p{L})`
const musing = String.raw`[哦噢喔啊呃额]|\b(?:oh|um|hm+)(?!\p{L})`
const opening = String.raw`${musing}|哎呀|对了|等一?下|等等|还是|\b(?:wait|hang on|no(?=\s*[,.!]))(?!\p{L})`
const being = String.raw`(?:(?:我?(?:应该)?(?:是|要|叫)|(?:it['’]?s|it is|that['’]?s)(?: an?)?(?!\p{L}))\s*)?`
const before = new RegExp(String.raw`^${gap}*(?:(?:${sure}|${excuse}|${opening})${gap}*)+${being}`, 'iu')
const behind = new RegExp(
  String.raw`((?:${gap}+(?:${mistake}|${excuse}|改一?下|(?:instead|(?:is|would be|works|suits me) better(?: for me)?)\b))*)(?:行不行|好不好|(?:行|好|可以)(?=吗))?[吧吗呀啊?？]*${gap}*$`,
  'iu',
)
const leading = new RegExp(`^${being}`, 'iu')
const onlyMusing = new RegExp(`^(?:${musing}|${gap})+$`, 'iu')

const wrong = String.raw`${mistaken}了|错了|不对(?![吗吧劲])|有误`
const unfit = '不行|有事|没空|没时间|不在家?|要?开会|加班|[来赶]不[了及上]'
const about = '(?<about>.{1,40}?)'
const meant = '(?<meant>.+)'
const wish = String.raw`(?:(?:can|could) (?:i|we|you) |please |i want to |i['’]d like to )*`

const written = (wordings: readonly string[]) => wordings.map((wording) => new RegExp(`^${wording}$`, 'diu'))

/** How people name what they take back: "地址写错了，是…", "the day is wrong, the 13th", "change the day to Friday". */
const namings = written([
  String.raw`${about}${gap}*(?:${wrong})${gap}*(?:${change}${gap}*)?${being}${meant}`,
  String.raw`${about}${gap}*\b(?:(?:(?:is|was|are) (?:wrong|incorrect)|no wait)${gap}+|it should(?: be| say| have been) )${being}${meant}`,
  String.raw`${wish}(?:change|move) ${about} to ${meant}`,
  String.raw`wrong ${about}${gap}+${being}${meant}`,
])
/** These can tell something else, where they don't name what was told: "周五不行，换成周六", "5号改6号", "not 3 but 4". */
const likeNamings = written([
  String.raw`${about}${gap}*(?:(?:${unfit})${gap}+(?:${change}${gap}*)?|${change}${gap}*)${being}${meant}`,
  String.raw`${about} (?:does|wo)n['’]?t work${gap}+${meant}`,
  String.raw`不是(?<about>[^\s,，]{1,12}?)(?:[\s,，]+(?:而?是|要)?|而?是)${meant}`,
  String.raw`not (?<about>[^,]{1,20}?)(?:,(?: but)?| but) ${meant}`,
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
  const said = simplified(text)
  const from = before.exec(said)?.[0].length ?? 0
  const end = behind.exec(said.slice(from))!
  const to = from + end.index
  const rest = said.slice(from, to)
  for (const wording of [...namings, ...likeNamings]) {
    const found = wording.exec(rest)
    const [start = 0, stop = 0] = found?.indices?.groups?.meant ?? []
    if (stop)
      return {
        meant: text.slice(from + start, from + stop),
        about: found?.groups?.about,
        isSure: from > 0 || namings.includes(wording),
      }
  }
  if (!rest || !(from || end[1])) return undefined
  const isMusing = !end[1] && onlyMusing.test(said.slice(0, from))
  const start = from + (leading.exec(rest)?.[0].length ?? 0)
  return { meant: text.slice(start, to), isSure: takingBack.test(said), isMusing }
}

/** Whether a text that holds a number takes back the one before: "Wrong number, it's …", or an excuse with nothing but the number. */
export const isOtherNumber = (text: string): boolean =>
  takingBack.test(simplified(text)) || /^\P{L}+$/u.test(correctionIn(text)?.meant ?? '')
