/*
 * Puts one list through each form a name can take: alone, with a line of its own, cut short, or
 * numbered.
 */
import { expect, it } from 'vitest'
import { tellApart } from './tellApart'

it('tells nodes of one name apart by what only their cards say, or by their number', () => {
  const node = (name: string, ...lines: string[]) => ({ name, lines: [name, ...lines] })
  const nodes = [
    node('Say', 'Text', 'Hello'),
    node('Wait', 'Hello'),
    node('Say', 'Text', 'Good morning to everybody who came so early'),
    node('Say', 'Text'),
  ]
  // The cut keeps 30 characters, with the space after "who"; "Say 3" counts only the nodes called
  // Say.
  expect(tellApart(nodes)).toEqual(['Say · Hello', 'Wait', 'Say · Good morning to everybody who …', 'Say 3'])
})
