import { expect, it } from 'vitest'
import { wholeAddress } from './links'

it.each([
  ['shop.example/sofa', 'https://shop.example/sofa'],
  ['//shop.example', 'https://shop.example'],
  ['localhost:80/sofa', 'https://localhost:80/sofa'],
  ['http://shop.example', 'http://shop.example'],
  ['javascript:alert(1)', 'javascript:alert(1)'],
  ['', ''],
])('makes a link of %s', (typed, address) => expect(wholeAddress(typed)).toBe(address))
