/*
 * Runs every format check against values it must accept and values it must refuse. The table is
 * keyed by the names of the checks, and one parameterised test walks through it; `positiveToFixed`
 * has its own test because it takes a second argument.
 */
import { expect, it } from 'vitest'
import { _util } from '.'

const { validate } = _util

type Check = Exclude<keyof typeof validate, 'equal' | 'positiveToFixed'>

const cases: Record<Exclude<Check, 'required'>, [passes: unknown[], fails: unknown[]]> = {
  mobile: [[13800000000], ['12800000000', '138000000001']],
  fixedPhone: [
    ['010-12345678', '0755-1234567-123'],
    ['010-123456', '01012345678'],
  ],
  centerPhone1: [['400-123-4567', '400-123-4567-12', '4001234567', '400-1234-567'], ['400-1234567']],
  centerPhone2: [['800-123-4567'], ['400-123-4567']],
  phone: [['13800000000', '800-123-4567', '010-12345678'], ['12345678']],
  email: [
    ['a.b@c.com.cn', 'ab_c-d@x_y.museum', 'ab@c.photography', 'ab@例子.公司', 'ab@c.xn--55qx5d'],
    ['a@b.cn', 'a..b@c.cn', 'ab@c.d.com.cn', 'ab@c', 'ab@c.cn ', 'ab.@c.cn', 'ab@c.cn谢谢'],
  ],
  qq: [['12345'], ['01234', '12345678901']],
  age: [
    [1, '99', '120'],
    [0, '05', '121'],
  ],
  IDcard: [
    ['110101199003077758', '11010119900307775X', '110101900307775'],
    ['110101199013077758', '11010119900307775x'],
  ],
  url: [
    [
      'https://x.cn/a/b?c=1&d=2#e',
      'ftp://me:pw@x.com:21/',
      'http://10.0.0.255',
      'http://a-b.c.museum',
      'https://x.technology/a',
      'https://例子.公司/a',
      'https://xn--fsqu00a.xn--55qx5d',
    ],
    [
      'HTTP://x.cn',
      'https://x.cn?a=1',
      'http://0.1.1.1',
      'http://x.cn//a',
      'http://x.cn/(a)',
      'x.cn',
      'http://x.cn谢谢',
    ],
  ],
  number: [
    ['-0.5', 3, '+10'],
    ['01', '.5', '1.'],
  ],
  integer: [
    ['-12', 7],
    [0, '1.0'],
  ],
  positiveInteger: [['+12'], [0, '-1']],
  positive: [
    ['0.0', 12, '1.25'],
    [0, '-1', '00.1'],
  ],
  isLetter: [['aZ'], ['a1', '', undefined]],
  isNumberOrLetter: [['a1'], ['a_1']],
  isNumber: [['012'], ['1.2', '']],
  isSign: [['中a1'], ['中 a']],
  isChars: [['a.b', '|'], ['a-b']],
  verifyPassword: [
    ['abcdef1!', '12345密码a'],
    ['abcdefg1', 'abc1!', '1234567!'],
  ],
  isIP: [['004.1.1.255'], ['256.1.1.1', '1.1.1', '', null]],
  isDomain: [
    ['*.x-y.com', 'a.cn', 'a.construction', '*.例子.公司', 'xn--fsqu00a.xn--55qx5d'],
    ['localhost', '-a.cn', 'a.c', 'a.cn/'],
  ],
}

// `Object.entries` widens the keys to string; the cast brings back the names that index
// `validate`.
it.each(Object.entries(cases) as [Exclude<Check, 'required'>, [unknown[], unknown[]]][])(
  '%s passes what fits and nothing else',
  (name, [passes, fails]) => {
    // Collecting the wrongly judged values, rather than asserting one by one, makes a failure list
    // all of them.
    expect(passes.filter((value) => !validate[name](value))).toEqual([])
    expect(fails.filter((value) => validate[name](value))).toEqual([])
  },
)

it('wants as many decimals as asked for, or none', () => {
  // The arrow function matters: passed directly, `filter` would hand over the index as the number
  // of decimals. Two are the default, so 1.5 and 1.255 both fail.
  expect(['12', '0.25', '1.5', '1.255', '0'].filter((value) => validate.positiveToFixed(value))).toEqual([
    '12',
    '0.25',
  ])
  expect(validate.positiveToFixed(1.5, 1)).toBe(true)
})
