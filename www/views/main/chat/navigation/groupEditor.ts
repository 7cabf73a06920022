/*
 * Holds the group that an agent is writing, and saves or deletes groups. Adding and editing both
 * fill the one shared editor with a copy, so the stored groups stay untouched until saving
 * succeeds. Saving cleans the name and the rules, hands the whole list to the store and closes the
 * editor only if that worked. Where the saved or deleted group is the one on display, the list of
 * conversations is then loaded anew.
 */
import { reactive } from 'vue'
import type { Id } from '@/contract/sharedConfig'
import { Main_MultiLang } from '@/www/i18n/main'
import { Chat_MultiLang } from '@/www/i18n/main/chat'
import { getGuid } from '@/www/common/util/text'
import { findById } from '@/www/common/ids'
import { JSConfig } from '@/www/shared/config/config'
import { changesOf } from '@/www/shared/dialogs/unsaved'
import { palette } from '@/www/shared/fields/palette'
import { showConfirm, showErrorTip, showFailed } from '@/www/shared/prompts'
import { chooseList, reloadSession } from '../list/reload'
import { customGroups, MOST_GROUPS, storeCustomGroups, type CustomGroup } from './customGroups'
import { navBar } from './navBar'

export const MOST_RULES = 5

/** 0 channel, 1 customer tag, 2 receiving agent, 3 conversation tag, 4 day of creation. */
export type RuleType = 0 | 1 | 2 | 3 | 4
export const ruleTypes: readonly RuleType[] = [0, 1, 2, 3, 4]

/**
 * The key tells rows apart while they are edited, as several may share a type; it is made afresh
 * on opening and never stored.
 */
export interface RuleRow {
  readonly key: string
  readonly ruleType: RuleType
  option: '0' | '1'
  /** Ids joined by commas, or two days joined by " ~ ". */
  value: string
  /** The groups of the chosen agents. */
  other: string
}

/** A group while it is written. */
export const groupEditor = reactive({
  open: false,
  /** Empty for a new group. */
  id: '',
  name: '',
  iconcolor: palette[0]!,
  rules: [] as RuleRow[],
  // Stands in until a group is opened, when a real comparison takes its place.
  isChanged: (): boolean => false,

  add(): void {
    if (customGroups.value.length >= MOST_GROUPS) return showErrorTip(Chat_MultiLang.getLngStr('group_most'))
    begin({ id: '', name: '', iconcolor: palette[0]!, rules: [] })
  },

  edit({ id, name, iconcolor, rules }: CustomGroup): void {
    const rows = rules.map(({ ruleType, option, value, other = '' }): RuleRow => {
      // Stored types and options may be numbers or strings. Both 1 and "1" become "1", and a
      // missing option becomes "0", because it turns into NaN.
      const type = Number(ruleType) as RuleType
      return { key: getGuid(), ruleType: type, option: Number(option) === 1 ? '1' : '0', value, other }
    })
    begin({ id, name, iconcolor: iconcolor || palette[0]!, rules: rows })
  },

  addRule(ruleType: RuleType): void {
    // With five rules in place a further one is ignored without a message.
    if (groupEditor.rules.length < MOST_RULES)
      groupEditor.rules.push({ key: getGuid(), ruleType, option: '0', value: '', other: '' })
  },

  /** Keeps what was typed until it could be stored. */
  save(): void {
    // Blanks inside the name go too: " big  ones " is stored as "bigones".
    const name = groupEditor.name.replace(/\s/g, '')
    // Deleted ids have to go before the filter: a rule that held nothing else is then empty and
    // drops out, instead of being stored without effect.
    const rules = groupEditor.rules
      .map(withoutGone)
      .filter(({ value }) => value)
      .map(storedRule)
    if (!name) return showErrorTip(Chat_MultiLang.getLngStr('group_namemissing'))
    if (!rules.length) return showErrorTip(Chat_MultiLang.getLngStr('group_rulemissing'))
    const { id, iconcolor } = groupEditor
    const group: CustomGroup = { id: id || getGuid(), name, iconcolor: iconcolor.toLowerCase(), rules }
    // A changed group keeps its place in the list, a new one goes to the end.
    const groups = id
      ? customGroups.value.map((other) => (other.id === id ? group : other))
      : [...customGroups.value, group]
    // Returns before the editor closes, so a failed attempt loses nothing.
    if (!storeCustomGroups(groups)) return showFailed()
    groupEditor.open = false
    // The rules decide which conversations are listed, so only the group on display needs a
    // reload.
    if (isActive(group)) void reloadSession()
  },
})

function begin(group: Pick<typeof groupEditor, 'id' | 'name' | 'iconcolor' | 'rules'>): void {
  Object.assign(groupEditor, group, { open: true })
  // The comparison reads the editor's own fields, so they must hold the new group before it is set
  // up.
  groupEditor.isChanged = changesOf(() => [groupEditor.name, groupEditor.iconcolor, groupEditor.rules])
}

/** What its row doesn't show any more: tags and agents that were deleted since. */
function withoutGone(rule: RuleRow): RuleRow {
  const { CustomerTagList, OperatorList, SessionTagList } = JSConfig
  // The position in this array is the rule type. Channels and days have no list here, so their
  // values pass unchanged, as do those whose list is not configured.
  const list = [undefined, CustomerTagList, OperatorList, SessionTagList][rule.ruleType]
  if (!list) return rule
  // With "4,5" and only 5 left, this gives "5"; with "4" alone it gives an empty value. The result
  // goes into a copy, so the row in the editor keeps its ids.
  const there = rule.value.split(',').filter((id) => findById<{ id: Id }>(list, id))
  return { ...rule, value: there.join(',') }
}

/**
 * Picks the fields one by one to leave the row's key behind. A rule by day has no choice of option
 * and gets 0.
 */
const storedRule = ({ ruleType, option, value, other }: RuleRow): CustomGroup['rules'][number] => ({
  ruleType: String(ruleType),
  option: ruleType === 4 ? 0 : option,
  value,
  other,
})

const isActive = ({ id }: CustomGroup) => navBar.type === 'diy' && navBar.groupid === id

export function deleteGroup(group: CustomGroup): void {
  showConfirm(Main_MultiLang.getLngStr('string13'), Chat_MultiLang.getLngStr('group_deleteask'), () => {
    // The list is read only after the agent has agreed, so groups changed while the question stood
    // open are kept.
    if (!storeCustomGroups(customGroups.value.filter(({ id }) => id !== group.id))) return showFailed()
    // A deleted group can't stay selected, so the view falls back to the agent's own
    // conversations.
    if (isActive(group)) void chooseList('myChat')
  })
}
