import { simplified } from './simplified'

const gap = String.raw`[\s,，.。:：!！;；…]`
const mistaken = '[打写说输填选记弄搞点按]错'
const change = String.raw`(?:我?想|能不能|能|可以|帮我)?[改换](?:一下)?[成为到]`

/** Who says this takes back what they have just told, before they tell it again or behind that. */
const mistake = String.raw`(?:我|刚才|刚刚)*${mistaken}(?:了|(?=[\s,，]))|\b(?:i mean(?:t)?|oops|my (?:bad|mistake)|no,? (?:wait|sorry)|(?:sorry|wait|oh),? no)(?!\p{L})`
const sure = [
  mistake,
  String.raw`不对(?![吗吧劲])|^错了|不是(?=[\s,，])|不是[^\s,，]{1,12}[\s,，]+(?:而?是|要)|更正(?:一下)?`,
  String.raw`(?:抱歉|不好意思|对不起)[\s,，]*(?:应该)?是|${change}`,
  String.raw`\b(?:make (?:it|that)|scratch that|correction|(?:can|could) (?:i|we|you) (?:change|make) (?:it|that)(?: to)?|change (?:it|that) to|not [^\s,]+(?: [^\s,]+)?,(?: but)?)(?!\p{L})`,
].join('|')
const takingBack = new RegExp(sure, 'iu')

const excuse = String.raw`抱歉|不好意思|对不起|\b(?:sorry|actually)(?!\p{L})`
const opening = String.raw`[哦噢喔啊呃额]|哎呀|等一?下|等等|\b(?:oh|um|wait|hang on|no(?=\s*[,.!]))(?!\p{L})`
const being = String.raw`(?:(?:我?(?:应该)?(?:是|要)|(?:it['’]?s|it is|that['’]?s)(?!\p{L}))\s*)?`
const before = new RegExp(String.raw`^${gap}*(?:(?:${sure}|${excuse}|${opening})${gap}*)+${being}`, 'iu')
const behind = new RegExp(String.raw`((?:${gap}+(?:${mistake}|${excuse}))*)[吧吗呀啊?？]*${gap}*$`, 'iu')

/** What is wrong can stand before what is right: "地址写错了，是…", "周五改成周六", "the day is wrong, it's Saturday". */
const amid = [
  String.raw`(?:${mistaken}了|错了|不对(?![吗吧劲])|有误|不行)${gap}*(?:${change}${gap}*)?${being}`,
  String.raw`\b(?:(?:is|was|are) (?:wrong|incorrect)${gap}+|it should(?: be| say| have been) )${being}`,
  String.raw`${change}${gap}*`,
].map((between) => new RegExp(String.raw`^(?<about>[^?？。]{1,40}?)${gap}*(?:${between})(?<meant>.+)$`, 'iu'))
const moved =
  /^(?:(?:can|could) (?:i|we|you) |please |i want to |i['’]d like to )*(?:change|move) (?<about>[^?]{1,40}?) to (?<meant>.+)$/iu

/** Who writes more than that tells something else as well. */
const LONGEST = 60

export interface Correction {
  meant: string
  /** What they call wrong, where they do. */
  about?: string
  /** They can't mean anything else. */
  isSure: boolean
}

/** What somebody says instead of what they told before. */
export function correctionIn(text: string): Correction | undefined {
  if (text.length > LONGEST) return undefined
  const said = simplified(text)
  const from = before.exec(said)?.[0].length ?? 0
  const end = behind.exec(said.slice(from))!
  const to = from + end.index
  const rest = said.slice(from, to)
  for (const wording of [...amid, moved]) {
    const { about, meant = '' } = wording.exec(rest)?.groups ?? {}
    const isSure = from > 0 || wording === amid[0] || wording === amid[1]
    if (about) return { meant: text.slice(to - meant.length, to), about, isSure }
  }
  const isThere = rest && (from || end[1])
  return isThere ? { meant: text.slice(from, to), isSure: takingBack.test(said) } : undefined
}

/** Whether a text that holds a number takes back the one before: "Wrong number, it's …", or an excuse with nothing but the number. */
export const isOtherNumber = (text: string): boolean =>
  takingBack.test(simplified(text)) || /^\P{L}+$/u.test(correctionIn(text)?.meant ?? '')
