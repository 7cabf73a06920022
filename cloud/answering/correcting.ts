import { simplified } from './simplified'

/** Who says this takes back what they have just told, before they tell it again or behind that. */
const mistake = String.raw`(?:我|刚才|刚刚)*[打写说输填选记弄搞点按]错(?:了|(?=[\s,，]))|\b(?:i mean(?:t)?|oops|my (?:bad|mistake)|no,? (?:wait|sorry)|(?:sorry|wait|oh),? no)(?!\p{L})`
const sure = [
  mistake,
  String.raw`不对(?![吗吧劲])|^错了|不是(?=[\s,，])|不是[^\s,，]{1,12}[\s,，]+(?:而?是|要)|更正(?:一下)?`,
  String.raw`(?:抱歉|不好意思|对不起)[\s,，]*(?:应该)?是|(?:我?想|能不能|能|可以|帮我)?[改换](?:一下)?[成为到]`,
  String.raw`\b(?:make (?:it|that)|scratch that|correction|(?:can|could) (?:i|we|you) (?:change|make) (?:it|that)(?: to)?|change (?:it|that) to|not [^\s,]+(?: [^\s,]+)?,(?: but)?)(?!\p{L})`,
].join('|')
const takingBack = new RegExp(sure, 'iu')

const gap = String.raw`[\s,，.。:：!！;；…]`
const excuse = String.raw`抱歉|不好意思|对不起|\b(?:sorry|actually)(?!\p{L})`
const opening = String.raw`[哦噢喔啊呃额]|哎呀|等一?下|等等|\b(?:oh|um|wait|hang on|no(?=\s*[,.!]))(?!\p{L})`
const before = new RegExp(
  String.raw`^${gap}*(?:(?:${sure}|${excuse}|${opening})${gap}*)+(?:(?:我?(?:应该)?(?:是|要)|(?:it['’]?s|it is|that['’]?s)(?!\p{L}))\s*)?`,
  'iu',
)
const behind = new RegExp(String.raw`((?:${gap}+(?:${mistake}|${excuse}))*)[吧吗呀啊?？]*${gap}*$`, 'iu')

/** Who writes more than that tells something else as well. */
const LONGEST = 60

/** What somebody says instead of what they told before; `isSure` where they can't mean anything else. */
export function correctionIn(text: string): { meant: string; isSure: boolean } | undefined {
  if (text.length > LONGEST) return undefined
  const said = simplified(text)
  const from = before.exec(said)?.[0].length ?? 0
  const end = behind.exec(said.slice(from))!
  const meant = text.slice(from, from + end.index)
  return meant && (from || end[1]) ? { meant, isSure: takingBack.test(said) } : undefined
}
