import { body } from './body'
import { matters } from './matters'
import { money } from './money'
import { occasions } from './occasions'
import { orders } from './orders'
import { people } from './people'
import { plans } from './plans'
import { roads } from './roads'
import { things } from './things'
import { visits } from './visits'
import { words } from './words'

/** How customers put what they are after: each line has some ways to say it, and after ">" the topics that it leads to. */
export const sayings = [money, orders, people, visits, things, body, roads, words, plans, matters, occasions]
  .flatMap((text) => text.trim().split('\n'))
  .map((line) => {
    const [said = '', leads = ''] = line.split(' > ')
    return { said: said.split(', '), leads: leads.split(' ') }
  })
