import { expect, it } from 'vitest'
import { typedTime } from './typedTime'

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
