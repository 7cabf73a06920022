import { ServiceError } from '@/contract/serviceError'
import { answers, type Area } from '../area'
import { platforms, system } from './catalogue'
import { listTemplates, promptOf } from './templates'

/** The large models that write for AI employees, and what they are told. */
export const models: Area = {
  answers: [
    answers('hostRobotFlow', {
      'get param/aiplatform/list': () => ({ platforms, system, myservices: [] }),
      'get prompt/list': (_desk, { lng }) => JSON.stringify(listTemplates(lng)),
      'post prompt/get'(_desk, { id, lng }) {
        const prompt = promptOf(id, lng)
        if (prompt === undefined) throw new ServiceError('data_error')
        return prompt
      },
    }),
  ],
}
