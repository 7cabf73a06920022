import { expect, it } from 'vitest'
import { isPageAddress, wholeAddress } from './links'

it.each([
  ['shop.example/sofa', 'https://shop.example/sofa'],
  ['//shop.example', 'https://shop.example'],
  ['localhost:80/sofa', 'https://localhost:80/sofa'],
  ['http://shop.example', 'http://shop.example'],
  ['javascript:alert(1)', 'javascript:alert(1)'],
  ['', ''],
])('makes a link of %s', (typed, address) => expect(wholeAddress(typed)).toBe(address))

it('knows the addresses of real pages', () => {
  const pages = [
    'https://x.cn',
    'https://x.cn?a=1',
    'https://x.cn/@shop/产品(1):2',
    'http://10.0.0.255:80/#/a',
  ]
  // An IP address can't begin with 0, and "@" needs a host behind it.
  const others = ['x.cn', 'http://0.1.1.1', 'http://x.cn/a b', 'http://x.cn/<a>', 'http://x.cn@', 'https://']
  // Equality catches a page refused as well as another let through.
  expect([...pages, ...others].filter(isPageAddress)).toEqual(pages)
})
