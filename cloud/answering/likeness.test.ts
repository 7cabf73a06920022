import { expect, it } from 'vitest'
import { TextIndex } from './likeness'
import { questions } from './questions'

const index = new TextIndex(Object.keys(questions), { wordings: (question) => [question] })

it('finds the very question whatever its case, width and marks', () => {
  for (const question of Object.keys(questions))
    expect(index.search(` ${question.toUpperCase().replace('？', '?')} `)[0]).toEqual({
      entry: question,
      score: 1,
    })
  expect(index.search('？！')).toEqual([])
})

it('finds what visitors ask for in their own words', () => {
  const asked = Object.entries(questions).flatMap(([entry, wordings]) =>
    wordings.map((text) => ({ entry, text })),
  )
  const missed = asked.filter(({ entry, text }) => index.search(text)[0]?.entry !== entry)
  if (process.env.SHOW)
    console.log(
      asked.length,
      missed.map(({ entry, text }) => [entry, text, index.search(text, 2)]),
    )
  expect(missed.length).toBeLessThanOrEqual(1)
})
