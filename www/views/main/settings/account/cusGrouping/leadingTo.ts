/*
 * Tells in one text which settings and Baidu plans send conversations to a group, for the question
 * before it is deleted. Three settings are read in one request, filtered by the group's id and
 * gathered under the pages they belong to; the plans are asked for after that.
 */
import { settingIn, type SettingName } from '@/contract/settings'
import { Main_MultiLang } from '@/www/i18n/main'
import { Channels_MultiLang } from '@/www/i18n/main/channels'
import { Settings_MultiLang } from '@/www/i18n/main/settings'
import { Settings_distribution_MultiLang } from '@/www/i18n/main/settings/dialogue/distribution'
import { api } from '@/www/common/requests/api'
import { inBrackets } from '@/www/common/util/wordGap'
import { loadPlans, plans } from '@/www/views/main/channels/Baidu/plans'
import { checkPermissions } from '@/www/shared/config/permissions'

const joined = (names: readonly string[]) => names.join(Main_MultiLang.getLngStr('brace'))

const wanted: { paramname: SettingName }[] = [
  { paramname: 'allotcustom' },
  { paramname: 'allotdlytrans' },
  { paramname: 'callotform' },
]

/** The consultation plans of Baidu whose visitors the group serves. */
async function plansLeadingTo(id: number): Promise<string[]> {
  // Without the right no request goes out, and a failed load counts as no plans.
  if (!checkPermissions('k47') || !(await loadPlans().catch(() => false))) return []
  return (plans.rows ?? []).filter(({ groups }) => groups.some(({ gid }) => gid === id)).map(({ url }) => url)
}

/**
 * The settings in force that lead conversations to a group, by their pages: "Pre-chat Form (Sales)". None for whoever may not see
 * them.
 */
export async function settingsLeadingTo(id: number): Promise<string> {
  const answer = await api.invoke('hostMain', 'getSystemSettings', wanted).catch(() => undefined)
  // A rejected request and a refusal both end here with an empty text, and the plans aren't asked
  // for either.
  if (answer?.code !== 0) return ''
  const records = answer.data.data
  const custom = settingIn(records, 'allotcustom')
  const delayed = settingIn(records, 'allotdlytrans')
  const question = settingIn(records, 'callotform')
  // A target with a positive `oid` is an agent's, not the group's: `{ gid: 5, oid: 9 }` doesn't
  // count for group 5, `{ gid: 5, oid: -1 }` does.
  const rules = custom.rules.filter(({ targets }) => targets.some(({ gid, oid }) => oid <= 0 && gid === id))
  const isDelayed = delayed.enable && delayed.rules.some(({ gid }) => gid === id)
  const answers = question?.items.filter(({ gid, oid }) => !oid && gid === id) ?? []
  // Each row begins with its page, followed by the names found; a row with the page alone is
  // dropped at the end.
  const pages = [
    [
      Settings_MultiLang.getLngStr('menu_distribution'),
      ...(custom.enable ? rules.map(({ name }) => name) : []),
      ...(isDelayed ? [Settings_distribution_MultiLang.getLngStr('distribution_22')] : []),
    ],
    [
      Settings_MultiLang.getLngStr('menu_consform'),
      ...(question?.enable ? answers.map(({ label }) => label.default) : []),
    ],
    [Channels_MultiLang.getLngStr('channel_4'), ...(await plansLeadingTo(id))],
  ]
  return joined(pages.flatMap(([page, ...names]) => (names.length ? page + inBrackets(joined(names)) : [])))
}
