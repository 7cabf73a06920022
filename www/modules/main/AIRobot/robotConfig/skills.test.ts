/*
 * Checks that openSkills drops handover targets whose stored group doesn't match the agent list.
 */
import { expect, it } from 'vitest'
import { JSConfig } from '@/www/shared/config/config'
import { openSkills } from './skills'

it('hands over to the agents who are still in the group for which they were chosen', () => {
  Object.assign(JSConfig, {
    OperatorList: [1, 2].map((id) => ({ id, groupid: 7, operatorname: `Agent ${id}` })),
  })
  // Agent 2 is in group 7, not 8, and agent 3 isn't in the list, so only 1 stays.
  const chosen = [
    { oid: '1', gid: '7' },
    { oid: '2', gid: '8' },
    { oid: '3', gid: '7' },
  ]
  const transfer = { allot: 1, targets: JSON.stringify(chosen) } as const
  expect(openSkills({ transfer, cluepush: {}, autoask: {} }).agents).toEqual(['1'])
})
