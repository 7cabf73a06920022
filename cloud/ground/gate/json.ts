import { isCostly } from '@/contract/costlyJson'

/** Reads what others send. What would take too long is refused before it is parsed. */
export function readJson(text: string): unknown {
  if (isCostly(text)) throw new SyntaxError('The JSON is nested too deeply, or has too many values')
  return JSON.parse(text)
}
