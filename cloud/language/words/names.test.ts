import { expect, it } from 'vitest'
import { ownNameIn } from './names'

it.each([
  ['我叫唐欣，电话 13911112222，周末想看沙发', '唐欣'],
  ['你好我叫唐欣13911112222', '唐欣'],
  ['想退货，我的名字是王家明', '王家明'],
  ['姓名：唐欣\n电话：13911112222', '唐欣'],
  ['Hi, my name is Ann Lee and I want to return a chair', 'Ann Lee'],
  ['Em tên là Hải', 'Hải'],
  ['我叫快递明天来取'],
  ['我叫了师傅'],
  ['我的名字写错了'],
  ['我叫什么名字都行吗'],
  ['我是老客户'],
  ["I'm fine, thanks"],
  ['My name is misspelt on the invoice'],
])('hears in %j who introduces themselves', (said, name?: string) => {
  expect(ownNameIn(said)).toBe(name)
})
