/*
 * Joins the tables, requests and configuration for tags and evaluation types into one area.
 */
import { answers, type Area } from '../../area'
import type { Desk } from '../../office'
import { tagMigrations } from './schema'
import { readTags, sessionTagOperations, sharedSessionTags } from './sessionTags'

/**
 * Reads the lists from the store at each call. Groups with the same seq fall back on their id, so
 * their order stays fixed.
 */
function config(desk: Desk) {
  const { store } = desk
  const { query } = store
  return {
    EvaluateTypeGroupList: store.all(
      query.selectFrom('evaluate_type_groups').selectAll().orderBy('seq').orderBy('id'),
    ),
    EvaluateTypeList: store.all(query.selectFrom('evaluate_types').selectAll().orderBy('id')),
    ...sharedSessionTags(desk),
  }
}

export const tags: Area = {
  migrations: tagMigrations,
  answers: [sessionTagOperations, answers('hostAutomation', { 'post sesstiontags:init': readTags })],
  config,
}
