/*
 * Holds typed texts against what the two parsers make of them, undefined where they refuse. The
 * full-width colon in "9：5" passes because the text is normalized before it is matched.
 */
import { expect, it } from 'vitest'
import { typedMoment, typedTime } from './typedTime'

it.each([
  ['17:45', '17:45'],
  ['1745', '17:45'],
  ['930', '09:30'],
  ['9', '09:00'],
  ['9：5', '09:05'],
  ['8.15', '08:15'],
  ['24:00', '00:00'],
  ['1745:00', '17:45'],
  ['930:00', '09:30'],
  ['17:45:00', '17:45'],
  ['25:99', undefined],
  ['25:99:00', undefined],
  ['17:60', undefined],
  ['12345', undefined],
  ['noon', undefined],
])('reads %s as %s', (typed, time) => expect(typedTime(typed)).toBe(time))

// A moment refuses 24:00, which alone reads as 00:00, since `exactTime` turns down what starts
// with 24. 30 February rolls over into March, so its month no longer matches.
it.each([
  ['2027-01-21 930', '2027-01-21 09:30:00'],
  ['2027/1/5 17:45', '2027-01-05 17:45:00'],
  ['2027-01-21 23:59:59', '2027-01-21 23:59:59'],
  ['2027-01-21 1745:59:59', '2027-01-21 17:45:00'],
  ['2027-01-21', '2027-01-21 00:00:00'],
  ['2027-01-21 25:99', undefined],
  ['2027-01-21 24:00', undefined],
  ['2027-01-21 17:45:75', '2027-01-21 17:45:00'],
  ['2027-02-30 09:00', undefined],
  ['1745', undefined],
])('reads the moment %s as %s', (typed, moment) => expect(typedMoment(typed)).toBe(moment))
