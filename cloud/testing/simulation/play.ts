import { vi } from 'vitest'
import { msgType } from '@/contract/enums'
import { ServiceError } from '@/contract/serviceError'
import { timeText } from '@/contract/text/timeText'
import type { MessageRow } from '@/cloud/conversations/chat/schema'
import type { Act } from './act'
import { acts, often } from './acts'
import { Chance } from './chance'
import { Company } from './company'
import { nightly, rules } from './rules'

/** Something that happens, and how long nothing does after it. Its own number decides what chance has a say in. */
export interface Step {
  id: number
  act: string
  number: number
  minutes: number
}

/** What has happened until a rule was broken. */
export interface Broken {
  rule: string
  story: string[]
}

const nameOf = new Map(Object.entries(msgType).map(([name, code]) => [code as number, name]))

/** The end of the conversation of which a broken rule tells. */
function lastWords({ desk, guests }: Company, wrong: string): string[] {
  const guest = guests.find(({ id }) => new RegExp(`\\b${id}\\b`).test(wrong))
  const newest = 'SELECT * FROM messages WHERE visitorid = ? ORDER BY id DESC LIMIT 12'
  const rows = desk.office.store.statement(newest).all(guest?.id ?? '') as MessageRow[]
  return rows.reverse().map((row) => {
    const time = timeText(new Date(row.createtime)).slice(11)
    return `  | ${time} ${nameOf.get(row.msgtype)} ${row.clientmsgid} ${row.content.slice(0, 100)}`
  })
}

const pauses = [0, 0, 0, 0, 0.1, 0.3, 0.5, 1, 1, 2, 3, 5, 12]

export function draw(seed: number, count: number): Step[] {
  const chance = new Chance(seed)
  const names = Object.keys(acts).flatMap((name) => Array<string>(often[name] ?? 1).fill(name))
  const steps: Step[] = []
  while (steps.length < count) {
    const act = chance.of(names)!
    const minutes = chance.is(0.01) ? chance.of([60, 900, 20_000])! : chance.of(pauses)!
    const number = chance.below(2 ** 31)
    steps.push({ id: steps.length, act, number, minutes })
  }
  return steps
}

/** These tell of a mistake, not of what can't be done just now. */
const mistakes: readonly string[] = ['server_error', 'param_error', 'format_error']

/** Goes the steps until a rule is broken. */
export async function play(steps: readonly Step[]): Promise<Broken | undefined> {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] })
  const random = vi.spyOn(Math, 'random')
  random.mockImplementation(new Chance(0).next)
  const company = await Company.open()
  const story: string[] = []
  const broken = (all = rules) => {
    for (const [name, rule] of Object.entries(all)) {
      const wrong = rule(company)
      if (wrong) return { rule: name, story: [...story, `${name}: ${wrong}`, ...lastWords(company, wrong)] }
    }
    return undefined
  }
  try {
    for (const { id, act, number, minutes } of steps) {
      const chance = new Chance(number)
      random.mockImplementation(chance.next)
      company.isCalm = false
      // People take their time, and no two things happen at once.
      company.desk.clock.pass(0.03)
      const time = timeText(company.desk.clock.now()).slice(11)
      try {
        const told = await (acts as Record<string, Act>)[act]!(company, chance, `c${id}`)
        if (told) story.push(`${time} ${String(told)}`)
      } catch (error) {
        if (!(error instanceof ServiceError) || mistakes.includes(error.message))
          return { rule: act, story: [...story, `${time} ${act}: ${String((error as Error).stack)}`] }
      }
      await company.hear()
      const wrong = broken()
      if (wrong) return wrong
      await company.pass(minutes)
      if (minutes) story.push(`… ${minutes} minutes later`)
      const late = broken()
      if (late) return late
    }
    return broken(nightly)
  } finally {
    await new Promise(setImmediate) // The service still sends its news.
    company.desk.close()
    random.mockRestore()
    vi.useRealTimers()
  }
}

/** Leaves out what the broken rule doesn't need. */
export async function shortest(steps: readonly Step[], broken: Broken): Promise<Broken> {
  let [rest, shown] = [steps, broken]
  for (let size = Math.ceil(steps.length / 2); size; size = size > 1 ? Math.ceil(size / 2) : 0) {
    for (let place = rest.length - size; place > -size; place -= size) {
      const fewer = rest.filter((_step, at) => at < place || at >= place + size)
      const again = await play(fewer)
      if (again?.rule === broken.rule) [rest, shown] = [fewer, again]
    }
  }
  return shown
}
