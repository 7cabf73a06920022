/*
 * Connects the catalogue, the prompts and the company's accounts to the calls of `hostRobotFlow`,
 * and brings along the migrations of their tables. The handlers hold little logic: they pass the
 * request on and shape the reply.
 */
import { ServiceError } from '@/contract/serviceError'
import { answers, type Area } from '../../area'
import { tellChanged } from '@/cloud/ground/settings/changedLists'
import { offered, platforms, usualModel } from './catalogue'
import { connections, keyOf, saveConnection, tryConnection } from './connections'
import { modelMigrations } from './schema'
import { listTemplates, promptOf } from './templates'
import { textsIn } from './texts'

/** The large models that write for AI employees, and what they are told. */
export const models: Area = {
  migrations: modelMigrations,
  answers: [
    answers('hostRobotFlow', {
      'get param/aiplatform/list'(desk, asked) {
        // A request without a language gets the Chinese prompts.
        const { knowledge, chat } = textsIn(asked?.lng ?? 'cn')
        const system = { ...usualModel, ragpmt: knowledge, chatpmt: chat }
        return { platforms, system, myservices: connections(desk) }
      },
      'get prompt/list': (_desk, { lng }) => JSON.stringify(listTemplates(lng)),
      'post prompt/get'(_desk, { id, lng }) {
        const prompt = promptOf(id, lng)
        // Only undefined counts as unknown; an empty prompt would be returned as it is.
        if (prompt === undefined) throw new ServiceError('data_error')
        return prompt
      },

      'get custom/list': (desk) => ({ list: connections(desk), services: offered }),
      'post custom/key': (desk, { id }) => ({ apikey: keyOf(desk, id) }),
      'post custom/save'(desk, given) {
        // Throws when the account is refused, so the change below is told only after a save that
        // went through.
        saveConnection(desk, given)
        tellChanged(desk, 'modelServices')
      },
      'post custom/test': (desk, given) => tryConnection(desk, given),
    }),
  ],
}
