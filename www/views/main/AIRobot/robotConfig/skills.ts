import type { GroupBot } from '@/contract/groupBot'
import { usualSkills } from '@/contract/robots'
import type { SettingValue } from '@/contract/settings'
import { RobotConfig_MultiLang } from '@/www/i18n/main/AIRobot/robotConfig'
import { targetsOf, type Target } from '@/www/shared/choosing/targets'
import type { Refusal } from '@/www/shared/settings/editBlock'

type Stored = SettingValue<'skills_config'>

/** Who has moved to another group since isn't meant any more. */
const isInGroup = ({ oid, gid }: Target) => targetsOf([oid]).some((now) => now.gid === String(gid))

/** The skills as they are edited: every field is there, agents stand by their ids. */
export function openSkills({ transfer, cluepush, autoask }: Stored) {
  const handing = { ...usualSkills.transfer, ...transfer }
  const chosen = handing.allot ? (JSON.parse(handing.targets || '[]') as Target[]) : []
  return {
    transfer: { ...handing, isOwn: Boolean(handing.customscenes) },
    agents: chosen.filter(isInGroup).map(({ oid }) => String(oid)),
    cluepush: { ...usualSkills.cluepush, fields: [], ...cluepush },
    autoask: { ...usualSkills.autoask, ...autoask },
  }
}
export type Skills = ReturnType<typeof openSkills>

type Channel = NonNullable<Stored['cluepush']['channel']>

/** Whether the group robot that gets the leads was deleted meanwhile. */
export const isGone = ({ id }: Channel, bots?: readonly GroupBot[]): boolean =>
  !!bots && !bots.some((bot) => bot.id === id)

export function storeSkills({ transfer, agents, cluepush, autoask }: Skills): Stored {
  const { isOwn, ...handing } = transfer
  return {
    transfer: {
      ...handing,
      customscenes: isOwn ? handing.customscenes.trim() : '',
      ...(handing.allot && {
        targets: JSON.stringify(targetsOf(agents).map(({ oid, gid }) => ({ oid, gid }))),
      }),
    },
    cluepush,
    autoask,
  }
}

/** `bots` are the robots of group chats to which leads can go; without them nobody knows which were deleted. */
export function checkSkills(
  { transfer, agents, cluepush }: Skills,
  bots?: readonly GroupBot[],
): Refusal | undefined {
  const { getLngStr } = RobotConfig_MultiLang
  if (transfer.enabled) {
    if (transfer.isOwn && !transfer.customscenes.trim())
      return { field: 'customscenes', text: getLngStr('scene_missing') }
    if (transfer.allot && !targetsOf(agents).length)
      return { field: 'agents', text: getLngStr('agents_missing') }
  }
  if (!cluepush.enabled) return undefined
  if (!cluepush.fields.length) return { field: 'fields', text: getLngStr('lead_fields_missing') }
  const { channel } = cluepush
  return channel && !isGone(channel, bots)
    ? undefined
    : { field: 'channel', text: getLngStr('lead_group_missing') }
}
