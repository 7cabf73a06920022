import { expect, it } from 'vitest'
import { placeOn } from './windowPlaces'

const screen = { left: 0, top: 0, width: 1440, height: 900 }
const plan = { width: 1000, height: 600 }

it.each([
  ['in the middle at first', plan, undefined, { left: 220, top: 170, width: 1000, height: 600 }],
  [
    'where the agent left it',
    plan,
    { left: 10, top: 100, width: 700, height: 500 },
    { left: 10, top: 100, width: 700, height: 500 },
  ],
  [
    'back onto a smaller screen',
    plan,
    { left: 2000, top: -50, width: 1600, height: 500 },
    { left: 0, top: 40, width: 1440, height: 500 },
  ],
])('stands %s', (_when, wanted, kept, place) => {
  expect(placeOn(screen, wanted, kept && { ...kept, maximised: false })).toEqual({
    ...place,
    maximised: false,
  })
})

it('is maximised when it wants the whole screen or was left so', () => {
  expect(placeOn(screen, { width: 1440, height: 900 }).maximised).toBe(true)
  expect(placeOn(screen, plan, { ...screen, maximised: true }).maximised).toBe(true)
})
