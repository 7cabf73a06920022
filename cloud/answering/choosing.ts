import { contentType } from '@/contract/enums'
import type { MessageContents } from '@/contract/message'
import type { Memory } from './answer'
import type { Reply } from './replies'
import { plain } from './tokens'

const CHINESE = '零一二三四五六七八九十'
const ENGLISH = ['', 'first', 'second', 'third', 'fourth', 'fifth']
const NUMBER = new RegExp(
  `^(?:第|选第?|no\\.?|number|option|the|#)?\\s*(\\d{1,2}|[${CHINESE}]|${ENGLISH.slice(1).join('|')})` +
    '\\s*(?:个|号|条|项|one)?(?:问题|吧)?[.。、)!！]*$',
)

const valueOf = (number: string) =>
  Number(number) || Math.max(CHINESE.indexOf(number), ENGLISH.indexOf(number))

/** The questions of the list that replies end with. */
export function offeredIn(replies: readonly Reply[]): string[] | undefined {
  const last = replies.at(-1)
  if (last?.contenttype !== contentType.txtlist) return undefined
  return (last.content as MessageContents['txtlist']).list.map(({ text }) => text)
}

/** The question that a number means: one of those just offered, unless a flow waits for an answer. */
export function chosenBy({ offered, flow }: Memory, said: string): string | undefined {
  if (!offered || flow?.at !== undefined) return undefined
  const number = NUMBER.exec(plain(said).trim())?.[1]
  if (!number) return undefined
  return offered[valueOf(number) - 1]
}
