/*
 * Pins down the date group of _util and the message times built on it. Each case runs with the
 * clock stopped at one moment in Shanghai, so defaults meaning "now" give fixed texts. Cases about
 * time zones replace the zone for themselves, and the clean-up after each case restores both clock
 * and environment.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { _util } from '.'
import { convertToLastMsgTime, convertToMsgTime, myVoiceLength } from './messageTime'

const { date } = _util
const SECONDS = 'YYYY-MM-DD hh:mm:ss'

beforeEach(() => {
  // The zone comes before the clock: a date-time text without a zone is read as local, so in the
  // other order the stopped moment would depend on the machine.
  vi.stubEnv('TZ', 'Asia/Shanghai')
  vi.useFakeTimers({ now: new Date('2024-03-05T08:09:10') })
})

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllEnvs()
})

describe('format', () => {
  it.each([
    [0, SECONDS, '2024-03-05 08:09:10'],
    [null, undefined, '2024-03-05'],
    ['2024-12-01T23:00:01.5', 'HH:mm WW', 'HH:00 日'],
    ['2024-12-01 00:30:00', 'YYYY_MM_DD hh', '2024_12_01 00'],
    ['?', 'YYYY-MM', 'NaN-NaN'],
  ])('writes %s as %s', (time, pattern, text) => expect(date.format(time, pattern)).toBe(text))

  it('takes a day alone as written, wherever the machine stands', () => {
    vi.stubEnv('TZ', 'America/New_York')
    // New York lies behind UTC, so reading the day as UTC midnight would show 4 March here. Only
    // timestamp keeps UTC midnight.
    expect(date.format('2024-03-05', SECONDS)).toBe('2024-03-05 00:00:00')
    expect(date.otherDate(1, '2024-03-05')).toBe('2024-03-06')
    expect(date.timestamp('2024-03-05')).toBe(Date.UTC(2024, 2, 5))
  })
})

it('knows the empty date of the service', () => {
  expect(['0001-01-01T00:00:00', '', null, '2024-01-01'].map(date.isNull)).toEqual([true, true, true, false])
})

it('measures distances either way round', () => {
  const start = '2024-03-01 10:00:00'
  const end = '2024-03-03 09:00:00'
  // The two times are 47 hours apart, and 47 / 24 is cut to 1 whole day.
  expect([date.howManyDays(start, end), date.howManyDays(end, start)]).toEqual([1, 1])
  expect(date.howManyHours(start, end)).toBe(47)
  expect(date.howManyMinutes(new Date(end), date.timestamp(start))).toBe(2820)
  expect(date.howManySeconds(1999, 0)).toBe(1)
  // Uncut, the distance would be 3,599,100 ms and give 0 hours; dropping the 900 ms first gives 1.
  expect(date.howManyHours(new Date(3_600_000), new Date(900))).toBe(1)
  expect(date.howManyMonths('2024-01-31', '2024-02-01')).toBe(1)
  // Unlike the distances above, this one has a direction: -47 hours become 0.
  expect(date.getInervalHour(new Date(end), new Date(start))).toBe(0)
  expect(date.getInervalHour(new Date(start), new Date(end))).toBe(47)
})

it('refuses other kinds of dates', () => {
  const wrong = true as never
  expect(() => date.howManyDays(wrong, 1)).toThrow('date1 must be string, timestamp or Date object')
  expect(() => date.howManySeconds(1, wrong)).toThrow('date2 must be string, timestamp or Date object')
})

describe('other dates', () => {
  // "0.5" adds twelve hours to 13:00 and so reaches the next day. 31 January plus a month first
  // overflows to 2 March, then is set back to 29 February. Sunday counts as day 7, so 10 March
  // goes six days back to Monday the 4th.
  it.each([
    ['otherDate', undefined, '2024-03-05', '2024-02-28'],
    ['otherDate', '0.5', '2024-03-05 13:00:00', '2024-03-06'],
    ['otherMonth', 1, '2024-01-31', '2024-02-29'],
    ['otherMonth', undefined, '2024-03-31', '2024-02-29'],
    ['startOfMonth', undefined, '2024-03-31', '2024-03-01'],
    ['startOfMonth', -1, '2024-03-31', '2024-02-01'],
    ['endOfMonth', 1, '2024-01-31', '2024-02-29'],
    ['startOfWeek', 0, '2024-03-10', '2024-03-04'],
    ['startOfWeek', 1, '2024-03-04', '2024-03-11'],
    ['endOfWeek', 0, '2024-03-04', '2024-03-10'],
  ] as const)('%s of %s from %s', (move, n, from, to) => expect(date[move](n, from)).toBe(to))

  it('lists every day once, also when clocks change', () => {
    vi.stubEnv('TZ', 'Europe/Berlin')
    // Berlin's 27 October 2024 has 25 hours, so steps of 24 hours would name it twice. The dates
    // are also given in reverse, and the list still ascends.
    expect(date.getDatesBetween('2024-10-28', '2024-10-26')).toEqual([
      '2024-10-26',
      '2024-10-27',
      '2024-10-28',
    ])
    // Two months apart makes three entries; February isn't skipped though the start is a 31st.
    expect(date.getDatesBetween('2024-01-31', '2024-03-01', 'YYYY-MM')).toEqual([
      '2024-01',
      '2024-02',
      '2024-03',
    ])
  })
})

it('shortens date-time texts', () => {
  expect(date.dateToMonthDay('2024-03-05T08:09:10')).toBe('03-05 08:09:10')
  expect(date.dateToShortTime('2024-03-05T08:09:10')).toBe('03-05 08:09')
})

it.each([
  ['2024-03-01T00:00:00', true],
  ['2024-03-31T23:59:59.999', true],
  ['2024-04-01T00:00:00', false],
])('finds %s in a range of days: %s', (time, inside) => {
  expect(date.isTimestampInRange(date.timestamp(time), '2024-03-01 ~ 2024-03-31')).toBe(inside)
  // One day without an end makes no range, so even midnight of that very day is outside.
  expect(date.isTimestampInRange(date.timestamp(time), '2024-03-01')).toBe(false)
})

describe('message times', () => {
  it.each([
    ['2024-03-05 07:00:00', '07:00', '07:00'],
    ['2024-03-04 23:59:00', '03-04', '2024-03-04 23:59:00'],
    ['2024-02-05 08:00:00', '02-05', '2024-02-05 08:00:00'],
    ['2023-03-05 08:00:00', '2023-03-05', '2023-03-05 08:00:00'],
    ['0001-01-01T00:00:00', '', ''],
    ['?', '', ''],
  ])('of %s', (time, inList, besideMessage) => {
    expect(convertToLastMsgTime(time)).toBe(inList)
    expect(convertToLastMsgTime(null, time)).toBe(inList)
    expect(convertToMsgTime(time)).toBe(besideMessage)
  })

  it('of nothing', () => {
    expect(convertToLastMsgTime(undefined)).toBe('')
    // No argument means now here, whereas the list above shows nothing for it.
    expect(convertToMsgTime()).toBe('08:09')
  })

  // Rounding up comes before splitting: 3599.5 becomes 3600 and carries into the hour, never
  // 00:59:60.
  it.each([
    [5, '00:00:05'],
    [75.2, '00:01:16'],
    [3599.5, '01:00:00'],
  ])('of a voice of %s seconds', (seconds, text) => expect(myVoiceLength(seconds)).toBe(text))
})
