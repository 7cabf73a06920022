import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { openAt } from './liveCompany'
import type { Measurement } from './measure'
import { haveTalks, type Outcome } from './talked/having'

/** Companies with a price list beside their entries, and the share of messages that must find something and may hear something else. */
const languages = {
  Chinese: {
    atLeast: 84,
    atMost: 4,
    companies: [
      'honey',
      'curtains',
      'phoneRepair',
      'bakery',
      'petHotel',
      'pottery',
      'laundry',
      'carMats',
      'filmLab',
      'privateCinema',
      'yogurt',
    ],
  },
  English: {
    atLeast: 84,
    atMost: 4,
    companies: [
      'sheds',
      'cheese',
      'kayaks',
      'toolHire',
      'tailor',
      'barber',
      'bikes',
      'caravans',
      'photoBooth',
      'turf',
    ],
  },
  Vietnamese: {
    atLeast: 77,
    atMost: 8,
    companies: ['plants', 'aodai', 'spa', 'homestay', 'birdsNest', 'campingGear', 'foodCarts'],
  },
}

/** What customers get in whole talks, of which much hangs on what was said before. */
export default async function (): Promise<Measurement[]> {
  const folder = mkdtempSync(join(tmpdir(), 'good-talks-'))
  const service = openAt(folder)
  const found = Object.entries(languages).flatMap(
    ([language, { atLeast, atMost, companies }]): Measurement[] => {
      const heard = companies.flatMap((name) => haveTalks(service.office, name))
      const part = (...outcomes: Outcome[]) =>
        (100 * heard.filter(({ outcome }) => outcomes.includes(outcome)).length) / heard.length
      return [
        {
          name: `Messages of ${language} talks: answered or offered`,
          value: part('served', 'offered'),
          unit: '%',
          atLeast,
        },
        { name: '  of these answered at once', value: part('served'), unit: '%' },
        { name: '  told something else', value: part('wrong'), unit: '%', atMost },
      ]
    },
  )
  service.close()
  rmSync(folder, { recursive: true, force: true })
  return found
}
