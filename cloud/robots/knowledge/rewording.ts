import { LONGEST_QUESTION, NO_MODEL } from '@/contract/knowledge'
import { ServiceError } from '@/contract/serviceError'
import { anyPlace, workAt } from '@/cloud/language/models/asking'
import { withoutAddedMarks } from '@/cloud/language/models/markdown'
import type { Office } from '../../office'

/** Where one of these words stands in a question, each of the others may. */
const alike: [there: RegExp, ...words: string[]][] = [
  [/怎么(?![样会])|如何|怎样/, '怎么', '如何', '怎样'],
  [/多少钱|什么价格/, '多少钱', '什么价格', '价格是多少'],
  [/什么时候|何时/, '什么时候', '何时', '哪天'],
  [/哪里|哪儿|什么地方/, '哪里', '哪儿', '什么地方'],
  [/为什么|为何/, '为什么', '为何'],
  [/能不能|可不可以|是否可以/, '能不能', '可不可以', '是否可以'],
  [/是不是/, '是否'],
  [/快递|物流/, '快递', '物流'],
  [/^how (?:do|can) i\b/i, 'How do I', 'How can I', 'How to', 'What is the way to'],
  [/^how much is\b/i, 'How much is', 'What is the price of'],
  [/^can i\b/i, 'Can I', 'May I', 'Is it possible to'],
  [/^where (?:do|can) i\b/i, 'Where do I', 'Where can I'],
  [/^do you (?:have|offer)\b/i, 'Do you have', 'Do you offer', 'Can I get'],
]

/** Other ways to ask a question in Chinese or English, by rules alone; often there are none. */
export function reworded(question: string, most: number): string[] {
  const asked = question.trim().replace(/[?？。.!！]+$/, '')
  const mark = /^[\x20-\x7e’]+$/.test(asked) ? '?' : ''
  const exchanged = alike.flatMap(([there, ...words]) =>
    there.test(asked) ? words.map((word) => asked.replace(there, word)) : [],
  )
  const found = new Set(exchanged.filter((text) => text !== asked).map((text) => text + mark))
  return [...found].filter((text) => text.length <= LONGEST_QUESTION).slice(0, most)
}

const instruction = (most: number) =>
  `把用户给出的内容改写成 ${most} 种顾客会用的不同说法，意思和语言不变。每行一种，不要编号，不要解释。`

/** What models put before a wording though they were told not to, if they make a list. */
const inList = /^[\s"“‘「『]*(?:[-•·]\s*|[(（]?\d+(?:[.、)）](?!\d)|\ufe0f?\u20e3)|[①-⑳])\s*/u
/** What can still stand around it. */
const aroundWording = /^[\s"'“”‘’「」『』*_`]+|[\s"'“”‘’「」『』*_`]+$/g
/** What they say about wordings, where it can't be told by its place. */
const aboutWordings =
  /[:：]$|^(?:好的|当然|没问题)[，,。！!]|^(?:以下|下面|以上)是|^希望(?:对|能帮|[这以]些|以上)|^如需|^祝[您你]|^(?:sure|certainly|of course)[,.!]|^here are\b|^(?:i )?hope th|^let me know\b/i

/** A list in the form that programs read. */
function jsonIn(said: string): string[] {
  try {
    const list: unknown = JSON.parse(/\[[^]*\]/.exec(said)?.[0] ?? '')
    return Array.isArray(list) ? list.filter((one) => typeof one === 'string') : []
  } catch {
    return []
  }
}

/** The wordings in what a model has said: its list, or the longest passage, whatever it says before and after. */
function wordingsIn(said: string): string[] {
  const json = jsonIn(said)
  if (json.length) return json.map((line) => line.trim())
  const passages = said.split(/\n\s*\n/).map((passage) => passage.split('\n'))
  const listed = passages.flat().filter((line) => inList.test(line))
  const longest = Math.max(...passages.map(({ length }) => length))
  const lines = listed.length > 1 ? listed : passages.filter(({ length }) => length === longest).flat()
  return lines.map((line) => line.replace(inList, '').replace(aroundWording, ''))
}

/** Other ways to say something, by a model where the company has one; by rules where it hasn't or the model fails. */
export async function otherWordings(office: Office, text: string, most: number): Promise<string[]> {
  const place = anyPlace(office)
  const byRules = reworded(text, most)
  if (!place && !byRules.length) throw new ServiceError(NO_MODEL)
  if (!place) return byRules
  try {
    const lines = wordingsIn(withoutAddedMarks(await workAt(place, instruction(most), text), text))
      .filter((line) => line && line !== text.trim() && !aboutWordings.test(line))
      .filter((line) => line.length <= LONGEST_QUESTION)
    return lines.length ? [...new Set(lines)].slice(0, most) : byRules
  } catch (error) {
    office.log.error('a model that words anew', error)
    return byRules
  }
}
