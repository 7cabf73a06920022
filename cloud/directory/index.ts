import type { Area } from '../area'
import type { Desk } from '../office'
import { directoryMigrations } from './schema'

function config({ store, address }: Desk) {
  const { query } = store
  const groups = (table: 'customer_tag_groups' | 'session_tag_groups' | 'evaluate_type_groups') =>
    store.all(query.selectFrom(table).selectAll().orderBy('seq').orderBy('id'))
  const tags = (table: 'customer_tags' | 'session_tags') =>
    store.all(query.selectFrom(table).selectAll().orderBy('seq').orderBy('id'))
  const robots = store.all(query.selectFrom('robots').selectAll().orderBy('id'))
  return {
    CustomerTagGroupList: groups('customer_tag_groups'),
    CustomerTagList: tags('customer_tags'),
    EvaluateTypeGroupList: groups('evaluate_type_groups'),
    EvaluateTypeList: store.all(query.selectFrom('evaluate_types').selectAll().orderBy('id')),
    RobotList: robots.map((robot) => ({ ...robot, avatar: robot.avatar && address + robot.avatar })),
    SessionTagGroupList: groups('session_tag_groups'),
    SessionTagList: tags('session_tags'),
  }
}

export const directory: Area = { migrations: directoryMigrations, config }
