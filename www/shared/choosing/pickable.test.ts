/*
 * Fills the shared config with two groups and two agents and checks the offer made from them.
 */
import { expect, it } from 'vitest'
import { JSConfig } from '@/www/shared/config/config'
import { offerAgents } from './pickable'

it('offers an agent in each group that the agent belongs to', () => {
  const agent = { operatorname: '', avatar: '', groupid: 1 }
  JSConfig.GroupList = [
    { id: 1, name: 'East' },
    { id: 2, name: 'West' },
  ]
  JSConfig.OperatorList = [
    { ...agent, id: 7, groupids: [1, 2] },
    { ...agent, id: 8 },
  ]
  const { groups, all } = offerAgents()
  // Agent 8 has no `groupids` and falls back to its `groupid` 1.
  expect(groups.map(({ members }) => members.map(({ oid }) => oid))).toEqual([['7', '8'], ['7']])
  expect(all).toHaveLength(2)
})
