/*
 * Tests which words `correctionIn` takes for the new answer, and which for the thing called wrong.
 */
import { expect, it } from 'vitest'
import { correctionIn } from './correcting'

// A row holds the text, what is meant and what it is about. `wrong floor, it’s the 4th` gives `the
// 4th` about `floor`. Rows with a text alone, such as `没错`, expect no correction.
it.each([
  ['写错了，十一层', '十一层'],
  ['13900001111，打错了', '13900001111'],
  ['北京 13912345678 打错了，是 13900139000', '13900139000', '北京 13912345678'],
  ['地址寫錯了，是和平路8號', '和平路8號', '地址'],
  ['不好意思周六有事，周日吧', '周日', '周六'],
  ['5号改6号', '6号', '5号'],
  ['不是周五是周六', '周六', '周五'],
  ['能换成周六吗', '周六'],
  ['sorry, I meant Saturday', 'Saturday'],
  ['the day is wrong, the 13th', 'the 13th', 'the day'],
  ['not 3 but 4', '4', '3'],
  ['Wrong, it is monday', 'monday'],
  ['wrong floor, it’s the 4th', 'the 4th', 'floor'],
  ['can you change my level to advanced', 'advanced', 'my level'],
  ['the 12th, not tomorrow', 'the 12th', 'tomorrow'],
  ['还是下周日吧', '下周日'],
  ['对了六个人，刚才算错了', '六个人'],
  ['it’s 41 Mill Lane, sorry', '41 Mill Lane'],
  ['周六送吧，改一下', '周六送吧'],
  ['电话打错了'],
  ['不是很急'],
  ['没错'],
  ['not sure yet'],
  ['I should be there at 5'],
])('hears in %j what somebody says instead', (said, meant?: string, about?: string) => {
  const correction = correctionIn(said)
  expect([correction?.meant, correction?.about]).toEqual([meant, about])
})
