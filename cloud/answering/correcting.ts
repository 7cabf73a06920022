import { simplified } from './simplified'

const gap = String.raw`[\s,，.。:：!！;；…]`
const mistaken = '[打写说输填选记弄搞点按]错'
const change = String.raw`(?:我?想|能不能|能|可以|帮我)?[改换](?:一下)?[成为到]`

/** Who says this takes back what they have just told, before they tell it again or behind that. */
const mistake = String.raw`(?:我|刚才|刚刚)*${mistaken}(?:了|(?=[\s,，]))|\b(?:i mean(?:t)?|oops|my (?:bad|mistake)|no,? (?:wait|sorry)|(?:sorry|wait|oh),? no)(?!\p{L})`
const sure = [
  mistake,
  String.raw`不对(?![吗吧劲])|^错了|不是(?=[\s,，])|更正(?:一下)?`,
  String.raw`(?:抱歉|不好意思|对不起)[\s,，]*(?:应该)?是|${change}`,
  String.raw`\b(?:make (?:it|that)|scratch that|correction|(?:can|could) (?:i|we|you) (?:change|make) (?:it|that)(?: to)?|change (?:it|that) to)(?!\p{L})`,
].join('|')
const takingBack = new RegExp(sure, 'iu')

const excuse = String.raw`抱歉|不好意思|对不起|\b(?:sorry|actually)(?!\p{L})`
const musing = String.raw`[哦噢喔啊呃额]|\b(?:oh|um)(?!\p{L})`
const opening = String.raw`${musing}|哎呀|等一?下|等等|\b(?:wait|hang on|no(?=\s*[,.!]))(?!\p{L})`
const being = String.raw`(?:(?:我?(?:应该)?(?:是|要)|(?:it['’]?s|it is|that['’]?s)(?!\p{L}))\s*)?`
const before = new RegExp(String.raw`^${gap}*(?:(?:${sure}|${excuse}|${opening})${gap}*)+${being}`, 'iu')
const behind = new RegExp(String.raw`((?:${gap}+(?:${mistake}|${excuse}))*)[吧吗呀啊?？]*${gap}*$`, 'iu')
const onlyMusing = new RegExp(`^(?:${musing}|${gap})+$`, 'iu')

const unfit = '不行|有事|没空|来不了'
/** How people name what is wrong before they tell what is right, and whether that is all they can mean. */
const namings = (
  [
    // "地址写错了，是…"
    [
      String.raw`(?<about>.{1,40}?)${gap}*(?:${mistaken}了|错了|不对(?![吗吧劲])|有误)${gap}*(?:${change}${gap}*)?${being}`,
      true,
    ],
    // "The day is wrong, it's Saturday", "wrong day, it should be Saturday"
    [
      String.raw`(?<about>.{1,40}?)${gap}*\b(?:(?:(?:is|was|are) (?:wrong|incorrect)|no wait)${gap}+|it should(?: be| say| have been) )${being}`,
      true,
    ],
    [
      String.raw`(?:(?:can|could) (?:i|we|you) |please |i want to |i['’]d like to )*(?:change|move) (?<about>.{1,40}?) to `,
      true,
    ],
    // "周五不行，换成周六", "5号改6号"
    [
      String.raw`(?<about>.{1,40}?)${gap}*(?:(?:${unfit})${gap}+(?:${change}${gap}*)?|${change}${gap}*|[改换](?=\d))${being}`,
      false,
    ],
    [String.raw`(?<about>.{1,40}?) (?:does|wo)n['’]?t work${gap}+`, false],
    [String.raw`不是(?<about>[^\s,，]{1,12}?)(?:[\s,，]+(?:而?是|要)?|而?是)`, false],
    [String.raw`not (?<about>[^,]{1,20}?)(?:,(?: but)?| but) `, false],
  ] as const
).map(([wording, isSure]) => ({ wording: new RegExp(`^${wording}(?<meant>.+)$`, 'iu'), isSure }))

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
}

/** What somebody says instead of what they told before. */
export function correctionIn(text: string): Correction | undefined {
  if (text.length > LONGEST) return undefined
  const said = simplified(text)
  const from = before.exec(said)?.[0].length ?? 0
  const end = behind.exec(said.slice(from))!
  const to = from + end.index
  const rest = said.slice(from, to)
  for (const { wording, isSure } of namings) {
    const { about, meant = '' } = wording.exec(rest)?.groups ?? {}
    if (about) return { meant: text.slice(to - meant.length, to), about, isSure: isSure || from > 0 }
  }
  if (!rest || !(from || end[1])) return undefined
  const isMusing = !end[1] && onlyMusing.test(said.slice(0, from))
  return { meant: text.slice(from, to), isSure: takingBack.test(said), isMusing }
}

/** Whether a text that holds a number takes back the one before: "Wrong number, it's …", or an excuse with nothing but the number. */
export const isOtherNumber = (text: string): boolean =>
  takingBack.test(simplified(text)) || /^\P{L}+$/u.test(correctionIn(text)?.meant ?? '')
