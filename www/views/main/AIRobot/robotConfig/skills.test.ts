/*
 * Checks what happens to skills whose agents or group chat have changed since they were chosen:
 * `openSkills` has to drop agents who no longer fit, and `checkSkills` has to refuse a deleted
 * channel.
 */
import { expect, it } from 'vitest'
import type { GroupBot } from '@/contract/groupBot'
import { RobotConfig_MultiLang } from '@/www/i18n/main/AIRobot/robotConfig'
import { JSConfig } from '@/www/shared/config/config'
import { checkSkills, openSkills } from './skills'

it('hands over to the agents who are still in the group for which they were chosen', () => {
  Object.assign(JSConfig, {
    OperatorList: [1, 2].map((id) => ({ id, groupid: 7, operatorname: `Agent ${id}` })),
  })
  // Agent 2 was chosen in group 8 but is in 7 now, and agent 3 isn't in the list at all, so only
  // agent 1 remains.
  const chosen = [
    { oid: '1', gid: '7' },
    { oid: '2', gid: '8' },
    { oid: '3', gid: '7' },
  ]
  const transfer = { allot: 1, targets: JSON.stringify(chosen) } as const
  expect(openSkills({ transfer, cluepush: {}, autoask: {} }).agents).toEqual(['1'])
})

it('asks for another group chat once the chosen one was deleted', async () => {
  await RobotConfig_MultiLang.load('cn')
  const channel = { id: 4, channeltype: 3, name: 'Sales' } as GroupBot
  const cluepush = { enabled: 1, fields: [{ name: 'mobile', label: '手机' }], channel } as const
  const skills = openSkills({
    transfer: { enabled: 0 },
    cluepush: { ...cluepush, fields: [...cluepush.fields] },
    autoask: {},
  })
  // Passes both with an unknown list of robots and with one that still has the channel.
  expect([undefined, [channel]].map((bots) => checkSkills(skills, bots))).toEqual([undefined, undefined])
  expect(checkSkills(skills, [{ ...channel, id: 5 }])).toEqual({ field: 'channel', text: '请选择推送渠道' })
})
