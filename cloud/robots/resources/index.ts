/*
 * Binds the operations on intents, entities, variables and word rules to the two hosts that may
 * call them, and hands over the migrations for their tables. The flow host gets just the reading
 * side, served by the same functions as the page operations, so both see the full list.
 */
import { answers, type Area } from '../../area'
import { resourcesOf } from './resources'
import { robotResourceMigrations } from './schema'
import { addWordRule, listWordRules, removeWordRule, updateWordRule } from './wordRules'

/**
 * Each call fixes the kind for a whole set of operations. An id of one kind is thus not found
 * through the operations of another.
 */
const intents = resourcesOf('intent')
const entities = resourcesOf('entity')
const variables = resourcesOf('variable')

/** What the flows of AI employees refer to, and the words that AI employees catch. */
export const robotResources: Area = {
  migrations: robotResourceMigrations,
  answers: [
    answers('hostRobot', {
      'post intent/page': intents.all,
      'post intent/add': intents.add,
      'post intent/update': intents.update,
      'post intent/del': intents.remove,
      'post entity/page': entities.all,
      'post entity/add': entities.add,
      'post entity/update': entities.update,
      'post entity/del': entities.remove,
      'post var/page': variables.all,
      'post var/add': variables.add,
      'post var/update': variables.update,
      'post var/del': variables.remove,
      'post sensitive/list': (desk) => ({ list: listWordRules(desk) }),
      'post sensitive/add': addWordRule,
      'post sensitive/update': updateWordRule,
      'post sensitive/del': removeWordRule,
    }),
    answers('hostRobotFlow', {
      'get intent/lite': intents.all,
      'get var/list': variables.all,
      'get entity/list': entities.all,
    }),
  ],
}
