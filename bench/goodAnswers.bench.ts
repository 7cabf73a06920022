import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { keptBack, open, unlikeAll } from './asked'
import type { Trade } from './asked/trade'
import { tryTrade, type Outcome } from './asked/trying'
import { openAt } from './liveCompany'
import type { Measurement } from './measure'

/** What customers of several trades get who ask in their own words. */
export default async function (): Promise<Measurement[]> {
  const folder = mkdtempSync(join(tmpdir(), 'good-answers-'))
  const service = openAt(folder)
  const measure = (name: string, trades: readonly Trade[], atLeast?: number): Measurement[] => {
    const tried = trades.flatMap((trade) => tryTrade(service.office, trade))
    const known = tried.filter(({ entry }) => entry !== undefined)
    const unknown = tried.filter(({ entry }) => entry === undefined)
    const part = (of: typeof tried, ...outcomes: Outcome[]) =>
      (100 * of.filter(({ outcome }) => outcomes.includes(outcome)).length) / of.length
    return [
      {
        name: `${name}: answered or offered`,
        value: part(known, 'answered', 'offered'),
        unit: '%',
        atLeast,
      },
      { name: '  of these answered at once', value: part(known, 'answered'), unit: '%' },
      { name: '  the answer to something else', value: part(known, 'wrong'), unit: '%', atMost: 3.3 },
      { name: '  other questions offered', value: part(known, 'others'), unit: '%' },
      { name: '  not understood', value: part(known, 'unknown'), unit: '%' },
      {
        name: `  ${unknown.length} questions that no entry knows: told so`,
        value: part(unknown, 'unknown'),
        unit: '%',
      },
    ]
  }
  const found = [
    ...measure('Questions', open, 90),
    ...measure('Questions kept back', keptBack, 90),
    ...measure('Questions to companies unlike these', unlikeAll),
  ]
  service.close()
  rmSync(folder, { recursive: true, force: true })
  return found
}
