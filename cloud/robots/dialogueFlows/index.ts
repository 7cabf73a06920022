/*
 * Answers the calls that list, read, change and delete the flows of the owner 'robots', and serves
 * templates with their pictures. Reading goes straight to the flows, while adding, redrawing,
 * renaming and deleting pass through one wrapper that does the work and the notices in a single
 * store write. The flowrefs of robots tie both sides together: they are counted for the list and
 * keep a flow from being deleted. Templates are drawn when asked for and come from no table.
 */
import { FLOW_REFUSED } from '@/contract/flows/records'
import { ServiceError } from '@/contract/serviceError'
import { answers, type Area } from '../../area'
import { showPictures } from '@/cloud/ground/drawnPictures'
import { flowsOf } from '../flows/flows'
import type { Desk } from '../../office'
import { listRobots } from '../aiEmployees/robots'
import { tellChanged } from '@/cloud/ground/settings/changedLists'
import { templatePictures } from './pictures'
import { drawTemplate, listTemplates } from './templates'

/** The company keeps no more. */
const MOST_FLOWS = 20

const flows = flowsOf('robots')

/** A change that the others see who have the list open, or choose among the flows for an AI employee. */
const changing = <Result>(desk: Desk, change: () => Result): Result =>
  desk.store.write(() => {
    // A change that throws leaves here, so a refused one is never announced.
    const result = change()
    tellChanged(desk, 'robots')
    tellChanged(desk, 'dialogueFlows')
    return result
  })

/**
 * Robots without a flow are skipped. With flowrefs '3', '3' and '5' the result is quote 2 for flow
 * 3 and 1 for flow 5; a flow that nobody uses has no entry.
 */
function countUses(desk: Desk): { flowrefs: number; quote: number }[] {
  const uses = new Map<number, number>()
  for (const { flowrefs } of listRobots(desk))
    if (flowrefs) uses.set(Number(flowrefs), (uses.get(Number(flowrefs)) ?? 0) + 1)
  return [...uses].map(([flowrefs, quote]) => ({ flowrefs, quote }))
}

/** The flows along which AI employees talk with visitors. */
export const dialogueFlows: Area = {
  routes: (http) => showPictures(http, templatePictures),
  answers: [
    answers('hostRobotFlow', {
      'get flow/list': (desk) => ({
        list: flows
          .all(desk)
          .map(({ id, name, updateby, updatetime }) => ({ id, name, updateby, updatetime })),
        quota: countUses(desk),
      }),

      'post flow/get'(desk, { id }) {
        const { name, flow_info, updatetime } = flows.one(desk, id)
        return { id, name, flow_info, updatetime }
      },

      'post flow/add': (desk, flow) =>
        changing(desk, () => {
          // Counted in the same write as the insert: at 19 one more fits, at 20 it is refused.
          if (flows.all(desk).length >= MOST_FLOWS) throw new ServiceError('param_error')
          return { id: flows.add(desk, flow) }
        }),

      'post flow/update': (desk, { id, ...drawn }) => changing(desk, () => flows.redraw(desk, id, drawn)),
      'post flow/rename': (desk, { id, name }) => changing(desk, () => flows.rename(desk, id, name)),
      'post flow/del': (desk, { id }) =>
        changing(desk, () => {
          // flowrefs is text, so the id has to become text too; compared as a number it would
          // never match, and a flow in use could be deleted.
          if (listRobots(desk).some(({ flowrefs }) => flowrefs === String(id)))
            throw new ServiceError(FLOW_REFUSED)
          flows.remove(desk, id)
        }),

      'get templet/list': (_desk, { lng }) => JSON.stringify(listTemplates(lng)),
      'post templet/get': (_desk, { id, lng }) => drawTemplate(id, lng),
    }),
  ],
}
