/*
 * Gathers the lists that pages need as configuration: customer tags, evaluation types, robots and
 * the shared session tags. It also registers the tables of this area and the operations on session
 * tags.
 */
import type { Area } from '../area'
import type { Desk } from '../office'
import { directoryMigrations } from './schema'
import { sessionTagOperations, sharedSessionTags } from './sessionTags'

function config(desk: Desk) {
  const { store, address } = desk
  const { query } = store
  // Equal `seq` values are settled by id, so the order stays the same from one load to the next.
  const groups = (table: 'customer_tag_groups' | 'evaluate_type_groups') =>
    store.all(query.selectFrom(table).selectAll().orderBy('seq').orderBy('id'))
  const robots = store.all(query.selectFrom('robots').selectAll().orderBy('id'))
  // Robot avatars get the desk's address put before them; an empty one stays empty instead of
  // turning into the bare address.
  return {
    CustomerTagGroupList: groups('customer_tag_groups'),
    CustomerTagList: store.all(query.selectFrom('customer_tags').selectAll().orderBy('seq').orderBy('id')),
    EvaluateTypeGroupList: groups('evaluate_type_groups'),
    EvaluateTypeList: store.all(query.selectFrom('evaluate_types').selectAll().orderBy('id')),
    RobotList: robots.map((robot) => ({ ...robot, avatar: robot.avatar && address + robot.avatar })),
    ...sharedSessionTags(desk),
  }
}

export const directory: Area = {
  migrations: directoryMigrations,
  answers: [sessionTagOperations],
  config,
}
