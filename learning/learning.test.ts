/*
 * Learns from two tiny companies, a hotel and a campsite, and checks that questions to a third one
 * find the right entry and that wishes for a price are told apart. It also compares the slopes
 * that the model works out with slopes measured from the loss, and checks which line is named when
 * a company's text breaks the form.
 */
import { expect, it } from 'vitest'
import { chanceFrom } from './chance'
import { companyIn } from './companies'
import { exampleOf, frequentSigns } from './examples'
import { Model } from './model'
import { Prices } from './prices'
import { foundBy, startLearning } from './rounds'
import { showPart } from './showing'
import { talksWith } from './talks'

const hotel = `? 宠物 | Pets
= Small animals stay for £5.
- can i bring my dog
- travelling with a cat
? 付款 | Payment
= In cash or by card.
- where do i settle up
- do you want money now
! who won the match`

const campsite = `? 可以带宠物吗？ | Are pets welcome?
= Yes, on a lead.
- my dog comes too
- got a cat with me
? 如何付款？ | Methods of payment
= At the gate.
- settle up when we leave?
- money first?
! is it going to rain`

/**
 * Puts payment before pets, the reverse of the other two, so an entry's place can't give the
 * answer away.
 */
const stranger = `? 付款方式 | Payment terms
= Within a week.
- can we settle up later
? 宠物规定 | Rules about pets
= Only in the garden.
- is a dog alright`

it('understands the customers of a company that it never saw', () => {
  const learning = startLearning([companyIn(hotel, 'hotel'), companyIn(campsite, 'campsite')])
  for (let round = 0; round < 20; round++) learning.round(1)
  const example = learning.exampleOf(companyIn(stranger, 'stranger'))
  expect(foundBy(learning.model, [example]).first).toBe(1)
})

it('tells who wants a price of a list, in a company that it never saw', () => {
  const companies = Array.from({ length: 20 }, () => [
    companyIn(hotel, 'hotel'),
    companyIn(campsite, 'campsite'),
  ])
  const { wanted, others } = new Prices(companies.flat(), new Map()).heardBy([
    companyIn(stranger, 'stranger'),
  ])
  expect(wanted).toBeGreaterThan(0.8)
  expect(others).toBeLessThan(0.25)
})

it.each(['alone', 'in a talk'])('knows how the loss changes with each value, %s', (where) => {
  const companies = [companyIn(hotel, 'hotel')]
  const talks = talksWith(
    companies[0]!,
    'g do you have a dog\n1 can i bring him\n2 and money\n\n1 my cat\nx who won\np he bit me',
  )
  const frequent = frequentSigns(companies, 1000)
  const chance = chanceFrom(3)
  const counts = frequent.map(([, count]) => count)
  const model = new Model(counts, 8, 6, chance)
  const example = exampleOf(companies[0]!, new Map(frequent.map(([sign], row) => [sign, row])), talks)
  const asked = where === 'alone' ? example.asked : example.said
  const shown = showPart(example, asked, { drop: 0.2, sub: 0, single: 0 }, chance)
  // The outer layer starts with zeros, which hide what lies behind it.
  for (const at of model.outer.values.keys()) model.outer.values[at] = chance() - 0.5
  // The tones start with zeros as well, which would pass no slope on to what was understood.
  for (const at of model.tones.values.keys()) model.tones.values[at] = chance() - 0.5
  model.learnFrom(shown)
  const { vectors, weights, inner, innerShift, outer, outerShift, modes } = model
  const { share, tones, signTones, toneShift } = model
  const ofTalks = { share, tones, signTones, toneShift }
  const parts = Object.entries({ vectors, weights, inner, innerShift, outer, outerShift, modes, ...ofTalks })
  // Copied, as each later call of `learnFrom` adds to the same slopes, and without a step nothing
  // sets them back to zero.
  const told = parts.map(([, { slopes }]) => slopes.slice())
  for (const [which, [name, { values }]] of parts.entries())
    for (const [at, value] of values.entries()) {
      const lossAt = (moved: number) => {
        values[at] = moved
        return model.learnFrom(shown)
      }
      // Measured to both sides of the value: losses of 1.502 and 1.498 give 0.004 / 0.004, a slope
      // of 1.
      const measured = (lossAt(value + 0.002) - lossAt(value - 0.002)) / 0.004
      // Put back before the next value is moved, so that only one differs at a time.
      values[at] = value
      const off = Math.abs(measured - told[which]![at]!)
      // Allows 0.02 and 2 percent of what was measured: at a slope of 3 the difference must stay
      // below 0.08.
      expect(off, `${name} ${at}`).toBeLessThan(0.02 + Math.abs(measured) / 50)
    }
})

it.each([
  ['? 宠物 | Pets\n- my dog', 'a.txt:2'],
  ['? 宠物\n= Yes.', 'a.txt:1'],
  ['? 宠物 | Pets\n= Yes.\n? 付款 | Payment\n= Now.\n- money', 'a.txt:3'],
])('names the line that breaks the form: %j', (text, place) => {
  expect(() => companyIn(text, 'a.txt')).toThrow(place)
})
