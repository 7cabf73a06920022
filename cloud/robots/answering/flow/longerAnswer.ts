import { likenessOf } from '@/cloud/language/words/meaning/likenessOf'
import { declines } from '@/cloud/language/words/agreeing'
import { asksNumber, asksYesOrNo, mayAsk } from '@/cloud/language/words/asking'
import { asksForKind, isAsked } from '@/cloud/language/words/resembling'
import { anyOf, pattern, whole } from '@/cloud/language/words/wording'
import { hasForm, takenBy } from './answerIn'
import { questionOf, takesAny, type FlowNode } from './flowNodes'
import type { Told } from './otherAnswer'

const opening = String.raw`(?:(?:对了|[哦噢啊]|另外|然后|那|等一?下|oh|and|wait|ok(?:ay)?|please)[\s,，]*)*`
const wish = `(?:${anyOf`
  (?:can|could) (?:i|we|you)
  i['’]?(?:d| would) like(?: to)?|(?:i|we) (?:want|need)(?: to)?
  add|have|get|do
`} )*`
const added = '(?<added>.+?)'
const please = '(?:,? please)?'
const more = [
  `我?(?:还(?:想要|需要|[要想得有加])|再(?:帮我|给我)?(?:[加来要](?!不)|(?=[补洗修订做租送]))|也要|加上)(?:一下)?${added}(?:吧|谢谢|行吗|可以吗)?`,
  '(?<added>.{1,12}?)也(?:要|想|需要).{0,4}',
  `(?:also|i also (?:want|need|have))(?:,? ${wish})${added}${please}`,
  `${wish}${added},? (?:too|as well|also)${please}`,
  `(?:please )?add ${added}${please}`,
].map((wording) => whole(String.raw`${opening}${wording}[\s。.!！~～]*`))

/** Who writes more than that tells something else as well. */
const LONGEST = 40

/** Most messages have none of these, and need no closer look. */
const sign = pattern('[还再也加]|also|add|too|as well')

/** What somebody wants beside what they have told: "还要补物理", "also add a helmet please". */
export function additionIn(text: string): string | undefined {
  if (text.length > LONGEST || !sign.test(text)) return undefined
  const said = text.trim()
  const found = more.map((wording) => wording.exec(said)?.groups?.added).find(Boolean)
  return found && !mayAsk(found) ? found : undefined
}

/** So near an addition must come to a question that takes any text, and so much nearer than to the others. */
const LEAST = 0.2
const APART = 0.08

/** How surely something is added to the answer of a question. */
function fitOf(node: FlowNode, said: string, text: string, added: string, { around }: Told): number {
  const question = questionOf(node)
  if (takenBy(node, added, around) === undefined) return -Infinity
  // Nobody has two names or numbers.
  if (!takesAny(node)) return hasForm(node, around) && !asksNumber(question) ? Infinity : -Infinity
  if (node.type !== 'custom-questions' || asksForKind(question) || asksYesOrNo(question)) return -Infinity
  return likenessOf(text, question) + likenessOf(added, said)
}

/**
 * The answer to which something is added, and both together. While a question is open it must have no use for the message: `isLeft`,
 * or it asks for a day, say, and gets none.
 */
export function longerAnswerIn(told: Told, isLeft: boolean): { node: FlowNode; meant: string } | undefined {
  const { text, steps = [], known, waiting } = told
  const added = additionIn(text)
  const question = questionOf(waiting)
  if (!added || !(isLeft || (asksForKind(question) && !isAsked(text, question)))) return undefined
  const [best, next] = steps
    .flatMap(({ id, said }) => {
      const node = known.get(id)
      return node && said !== undefined ? { node, said, fit: fitOf(node, said, text, added, told) } : []
    })
    .toSorted((one, other) => other.fit - one.fit)
  if (!best || best.fit < LEAST || best.fit - APART < (next?.fit ?? -Infinity)) return undefined
  const { node, said } = best
  const isChinese = /\p{Script=Han}/u.test(added)
  return { node, meant: declines(said) ? added : `${said}${isChinese ? '，' : ', '}${added}` }
}
