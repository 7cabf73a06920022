/*
 * Changes who is signed in and who has a line, and restarts the service. A colleague's window
 * stands for being signed in, hasLine for being connected; Company.present needs both, and the
 * acts of agents draw from it. So each act here has to keep these two fields in step with what it
 * tells the desk.
 */
import { signOut } from '@/cloud/company/agents/signIn'
import type { Act } from './act'
import type { Chance } from './chance'
import type { Company } from './company'
import { questions, says } from './visitorActs'

/** Agents and the service come and go. */
export const comings: Record<string, Act> = {
  signOut(company, chance) {
    const colleague = chance.of(company.present)
    if (!colleague) return
    // This calls the imported function; a method's name isn't in scope inside its own body.
    signOut(company.desk.office, colleague.window.id)
    company.staff.find(({ name }) => name === colleague.name)!.window = undefined
    return `${colleague.name} signs out`
  },
  /** The last one out closes the shop. */
  goHome({ desk, staff }) {
    // Unlike company.present this takes in those who lost their line. It is a list of its own, so
    // its length still counts them after their windows are cleared.
    const present = staff.filter(({ window }) => window)
    for (const colleague of present) {
      signOut(desk.office, colleague.window!.id)
      colleague.window = undefined
    }
    return present.length > 0 && 'everybody signs out'
  },
  /** At lunch, in a meeting, and back again. */
  async changeAll({ present }, chance) {
    const status = chance.of([1, 1, 3, 3, 4])!
    for (const { window } of present) await window.call('hostMain', 'changeStatus', status, 0)
    return present.length > 0 && `all set status ${status}`
  },
  async signIn({ desk, staff }, chance) {
    const colleague = chance.of(staff.filter(({ window }) => !window))
    if (!colleague) return
    colleague.window = await desk.open(colleague.name, colleague.password)
    colleague.hasLine = true
    await colleague.window.call('hostMain', 'ready', {})
    return `${colleague.name} signs in`
  },
  loseLine({ staff }, chance) {
    const colleague = chance.of(staff.filter(({ window, hasLine }) => window && hasLine))
    if (!colleague) return
    // The window stays, so the colleague is still signed in and findLine can pick them later.
    colleague.hasLine = false
    colleague.window!.loseLine()
    return `${colleague.name} loses the line`
  },
  findLine({ staff }, chance) {
    const colleague = chance.of(staff.filter(({ window, hasLine }) => window && !hasLine))
    if (!colleague) return
    colleague.hasLine = true
    colleague.window!.findLine()
    return `${colleague.name} has a line again`
  },
  async writeInCrash(company, chance, id) {
    // The question is written first, so that the service dies right after it.
    const told = says(company, chance.of(company.guests)!, id, chance.of(questions)!)
    return `${told}, and ${await restart(company, chance, true)}`
  },
  restart: (company, chance) => restart(company, chance, false),
  crash: (company, chance) => restart(company, chance, true),
}

/** Most windows are back at once. */
async function restart(company: Company, chance: Chance, died: boolean): Promise<string> {
  const { staff } = company
  await company.restart(chance.of([0.1, 1, 30])!, died)
  for (const colleague of staff) {
    // Whoever had no line before the restart gets none by it. Of the others about four in five are
    // back at once; the rest stay signed in without a line until findLine or another act changes
    // that.
    if (!colleague.window || !colleague.hasLine) continue
    colleague.hasLine = chance.is(0.8)
    if (colleague.hasLine) colleague.window.findLine()
  }
  const back = staff.filter(({ window, hasLine }) => window && hasLine).map(({ name }) => name)
  return `the service ${died ? 'dies and ' : ''}starts anew; back are ${back.join(', ') || 'nobody'}`
}
