import { remembered } from '../remembered'
import { likeness, meaningOf } from './learnt'
import { signsIn } from './signs'

const meaning = remembered((text) => meaningOf(signsIn(text)))

/** How alike two texts are by what they mean, up to 1. */
export const likenessOf = (one: string, other: string): number => likeness(meaning(one), meaning(other))
