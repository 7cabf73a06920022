/*
 * Declares the requests for managing agents and their groups. Three reads deliver the lists,
 * together or separately, and the changes go through one helper that gives them the same callback
 * position, answer form and right. A change answers without data, so new contents come from a
 * further read.
 */
import { z } from 'zod'
import {
  changedAgent,
  newAgent,
  newGroup,
  newPassword,
  renamedGroup,
  type AgentGroup,
  type AgentRecord,
  type StaffLists,
} from '../agents'
import { errorCodeAndData } from '../answers'
import { sent } from '../operation'
import { id } from '../schemas'

/**
 * Enough to name an agent or a group; which of the two the `id` means depends on the request.
 */
const one = z.object({ id })

/** Everything here needs the right to manage accounts. */
const asked = <const Takes extends readonly z.ZodType[] = [], Data = void>(...takes: Takes) =>
  sent({ callback: 'last', takes, answers: errorCodeAndData<Data>(), right: 'k50' })

/**
 * The reads are written out because they carry a data type. `asked` infers `Takes` from its
 * arguments, and TypeScript cannot infer one type argument while another is given, so `Data` stays
 * `void` in the calls below.
 */
export const hostOperators = {
  operatorsReady: sent({ callback: 'last', answers: errorCodeAndData<StaffLists>(), right: 'k50' }),
  oprsGetOperators: sent({
    callback: 'last',
    takes: [z.object({})],
    answers: errorCodeAndData<AgentRecord[]>(),
    right: 'k50',
  }),
  oprsGetGroups: sent({
    callback: 'last',
    answers: errorCodeAndData<{ groups: AgentGroup[] }>(),
    right: 'k50',
  }),

  oprsAddOperator: asked(newAgent),
  oprsUpdateOperator: asked(changedAgent),
  oprsDelOperator: asked(one),
  oprsForceLogout: asked(one),
  oprsUpdatePwd: asked(newPassword),

  oprsAddGroup: asked(newGroup),
  oprsUpdateGroup: asked(renamedGroup),
  oprsDelGroup: asked(one),
}
