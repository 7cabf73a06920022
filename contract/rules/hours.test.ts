/*
 * Checks opening hours in both stored forms, times per day and one list for marked days, by asking
 * `isWithin` about moments of a fixed week. Those moments carry no time zone and are read as local
 * time, as `isWithin` does, so the results don't depend on where the tests run.
 */
import { describe, expect, it } from 'vitest'
import { hoursOfDays, hoursOfMarkedDays, isWithin } from './hours'

/** Of a week whose Sunday is the first of March. */
const at = (day: number, time: string) => new Date(`2026-03-0${day + 1}T${time}`)
/**
 * Numbered as `getDay` does; `at` adds 1 to get the date.
 */
const [sunday, monday, tuesday, saturday] = [0, 1, 2, 6]

describe('hours of the week', () => {
  it.each([
    [monday, '08:59:59', false],
    [monday, '09:00:00', true],
    [monday, '12:00:00', false],
    [tuesday, '09:00:00', false],
    // Sunday's night shift ends on Monday, Saturday's on Sunday.
    [sunday, '22:30:00', true],
    [monday, '01:59:00', true],
    [monday, '02:00:00', false],
    [sunday, '01:00:00', true],
    [saturday, '01:00:00', false],
    [tuesday, '23:59:30', true],
  ])('on day %i at %s: %s', (day, time, expected) => {
    // Sunday's shift runs from minute 1320 to 1560. Monday 01:59 counts as 119 + 1440 = 1559 and
    // is inside, 02:00 is not. An end of 23:59 becomes 1440, which keeps 23:59:30 open, and "no
    // time" adds no stretch.
    const hours = hoursOfDays([
      { week: monday, times: ['09:00 - 12:00'] },
      { week: sunday, times: ['22:00 ~ 02:00', 'no time'] },
      { week: saturday, times: ['22:00 - 02:00'] },
      { week: tuesday, times: ['20:00 - 23:59'] },
    ])
    expect(isWithin(hours, at(day, time))).toBe(expected)
  })

  it('takes one list of times for all marked days, with Sunday as the seventh', () => {
    const times = [{ starttime: '09:00', endtime: '18:00' }]
    const open = (marked: string) =>
      [sunday, monday, tuesday].map((day) => isWithin(hoursOfMarkedDays(marked, times), at(day, '10:00')))
    // The 7 becomes 0 by the remainder, which is Sunday.
    expect([open('1,7'), open('')]).toEqual([
      [true, true, false],
      [true, true, true],
    ])
  })
})
