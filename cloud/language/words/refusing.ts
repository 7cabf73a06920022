import { asksSomething } from './asking'
import { END, plain, tokensOf } from './tokens'
import { anyOf, anyWord, pattern } from './wording'

const telling = '(?:say|tell|give|share|leave|answer|provide)'

/** Who says this keeps to themselves what they are asked for. */
const refusal = pattern(
  anyOf`
    不(?:太|大)?(?:想|愿意?|方便|便|能|会|肯|可以)?(?:说|讲|留|给|告诉|提供|透露|填写|填|写|回答)
    懒得(?:说|填写|填|写)|无可奉告|保密|拒绝|跳过
    ${anyWord`
      (?:rather|prefer) not(?: to)?(?: ${telling})?
      (?:don't|do not|won't|will not|not going to)(?: (?:want|like|wish) to| wanna)? ${telling}
      skip|none of your business
    `}
  `,
  'g',
)

/** Who says this has none, or wants to give none; where any text is an answer this is one. */
const lack = pattern(
  anyOf`
    没有|没|无|不知道|不清楚|不晓得|不记得|记不得|记不清|记不住|忘记|忘|想不起来|找不到|找不着|丢|不见
    不方便|不想|不愿意?
    ${anyWord`
      (?:don't|do not|didn't|haven't|can't|cannot|couldn't)(?: (?:have|got|know|remember|recall|find|want to))?
      no idea|not sure|no|none|nope|lost|forgot(?:ten)?|without|idk|n/a
    `}
  `,
  'g',
)

/** Said beside it without a meaning of its own. */
const fillers = pattern(
  anyOf`
    现在|目前|暂时|手上|手头|手边|真的|确实|抱歉|不好意思|对不起|这个|那个|这些
    [我你您们也还都就是了啊呀哦呢吧的把被它]
    ${anyWord`
      i|i'd|i'm|we|my|our|you|your|me|us|the|an?|any|it|one|that|this|them
      have|got|do|would|is|what|to|for|with me|on me
      sorry|really|actually|right now|now|at the moment|yet|still|please|thanks?
    `}
  `,
  'g',
)

const written = (text: string) =>
  plain(text)
    .replaceAll('’', "'")
    .replace(/\b(do|did|wo|ca|could|have)nt\b/g, "$1n't")

/** Whether a text says nothing but this, of whatever it was that was asked for. */
function saysOnly(words: RegExp, said: string, question: string): boolean {
  const text = written(said)
  const rest = text.replace(words, ' ')
  if (rest === text || asksSomething(said)) return false
  const asked = new Set(tokensOf(question))
  return tokensOf(rest.replace(fillers, ' ')).every((token) => asked.has(token) || token === END)
}

export const refusesToTell = (said: string, question = ''): boolean => saysOnly(refusal, said, question)

/** Whether somebody has no answer to a question, or gives none. */
export const hasNoAnswer = (said: string, question: string): boolean =>
  refusesToTell(said, question) || saysOnly(lack, said, question)
