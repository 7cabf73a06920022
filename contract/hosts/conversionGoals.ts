import { z } from 'zod'
import { errorCodeAndData } from '../answers'
import { dayRange, goalInput, type Goal, type GoalCount } from '../conversionGoals'
import { passed } from '../passing'
import { numeric } from '../schemas'

const right = 'k43'
const goal = z.object({ id: numeric })

/** Requests of `hostInteraction` for the pages that visitors shall reach. */
export const conversionGoals = {
  'post cvtarget/list': passed({
    takes: [dayRange],
    answers: errorCodeAndData<{ list: Goal[]; statistics: GoalCount[] }>(),
    right,
  }),
  'post cvtarget/statistics/search': passed({
    takes: [dayRange],
    answers: errorCodeAndData<{ statistics: GoalCount[] }>(),
    right,
  }),
  'post cvtarget/add': passed({ takes: [goalInput], answers: errorCodeAndData<Goal>(), right }),
  'post cvtarget/update': passed({ takes: [goalInput.extend(goal.shape)], right }),
  'post cvtarget/enable': passed({
    takes: [goal.extend({ state: numeric.pipe(z.literal([0, 1])) })],
    right,
  }),
  'post cvtarget/delete': passed({ takes: [goal], right }),
}
