import { expect, it } from 'vitest'
import { draw, play, shortest } from './play'

/**
 * Days of a company as chance has them. A day that breaks a rule is told with the fewest steps that break it. Many of them:
 *
 *     SEEDS=1-500 STEPS=300 npx vitest run --project=service cloud/testing/simulation
 */
const [first = 1, last = first + 4] = (process.env.SEEDS ?? '').split('-').filter(Boolean).map(Number)
const steps = Number(process.env.STEPS ?? 150)

const LONGEST = 600_000

it.each(Array.from({ length: last - first + 1 }, (_one, place) => first + place))(
  'keeps its promises on day %i',
  async (seed) => {
    const day = draw(seed, steps)
    const broken = await play(day)
    expect(broken && (await shortest(day, broken)).story.join('\n')).toBeUndefined()
  },
  LONGEST,
)
