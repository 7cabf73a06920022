/** What visitors are called in each language who don't tell their name, before the first digits of their id. */
const words =
  '访客|訪客|Visitor|Visitante|Besucher|Khách|Pengunjung|Ziyaretçi|Посетитель|訪問者|방문자|দর্শক|ผู้เยี่ยมชม'

const UNNAMED = new RegExp(`^(?:${words}) ([\\dA-F]{4})$`)
const SOUGHT = new RegExp(`^(?:${words}) ?([\\dA-F]{1,4})$`, 'i')

/** A visitor's name as agents read it: only they see what stands for one that was never told, each in their own language. */
export function readableName(name: string, text: (key: 'unnamed', digits: string) => string): string {
  const [, digits] = UNNAMED.exec(name) ?? []
  return digits ? text('unnamed', digits) : name
}

/** What to look for in names: whoever types "访客 6D77" finds the visitor that is kept as "Visitor 6D77". */
export const soughtName = (typed: string): string => SOUGHT.exec(typed.trim())?.[1] ?? typed
