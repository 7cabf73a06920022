import { z } from 'zod'
import { errorCodeAndData } from './answers'
import { passed } from './passing'
import {
  entityForm,
  intentForm,
  resourceId,
  variableForm,
  wordRuleForm,
  type Entity,
  type Intent,
  type Variable,
  type WordRule,
} from './robotResources'
import { flag, numeric } from './schemas'

const right = 'k37'
const read = <Data>() => passed({ answers: errorCodeAndData<Data>(), right })
/** 1016: the company has the most it can have, 1017: the name is taken. */
const changes = <Form extends z.ZodType>(form: Form) => passed({ takes: [form], right })

/** What `hostRobot` passes on for the pages of resources. */
export const robotResourceRequests = {
  'post intent/page': read<Intent[]>(),
  'post intent/add': changes(intentForm),
  'post intent/update': changes(intentForm.and(resourceId)),
  'post intent/del': changes(resourceId),
  'post entity/page': read<Entity[]>(),
  'post entity/add': changes(entityForm),
  'post entity/update': changes(entityForm.and(resourceId)),
  'post entity/del': changes(resourceId),
  'post var/page': read<Variable[]>(),
  'post var/add': changes(variableForm),
  'post var/update': changes(variableForm.and(resourceId)),
  'post var/del': changes(resourceId),
  'post sensitive/list': read<{ list: WordRule[] }>(),
  'post sensitive/add': changes(wordRuleForm),
  /** The whole rule, or whether it is switched on. */
  'post sensitive/update': changes(
    z.union([wordRuleForm.and(resourceId), z.strictObject({ id: numeric, state: flag })]),
  ),
  'post sensitive/del': changes(resourceId),
}
