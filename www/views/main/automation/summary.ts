/*
 * Turns a stored automation into short lines of words: whom it is for and what sets it off.
 * `summaryOf` finds the start and trigger nodes in the flow and hands their settings to
 * `targetPieces` and `triggerPieces`. Each line is a list of pieces whose `look` tells labels and
 * priority marks from the chosen values. Numbers in the settings are turned into words through the
 * same lists that offer the choices, so both use the same names.
 */
import {
  nodesIn,
  triggerRule,
  triggerType,
  type StartSettings,
  type Trigger,
} from '@/contract/flows/automations'
import { AIRobot_MultiLang } from '@/www/i18n/main/AIRobot'
import { Automation_MultiLang } from '@/www/i18n/main/automation'
import { DialogueFlow_MultiLang } from '@/www/i18n/main/AIRobot/dialogueFlow'
import { ruleWords } from '@/www/shared/conditions/matchRules'
import { keywordOptions, messageTypes, triggerKinds } from './node/trigger'

const { getLngStr } = Automation_MultiLang
const common = AIRobot_MultiLang.getLngStr

/** Words of a summary: what they are about stands back, what was chosen stands out. */
export interface Piece {
  text: string
  look?: 'label' | 'mark'
}

const label = (text: string): Piece => ({ text, look: 'label' })
const value = (text: string): Piece => ({ text })

/**
 * An absent mode counts as 0, which reads as any of the rules; 1 reads as all of them.
 */
const modeOf = (type: 0 | 1 = 0) => common(type ? 'rule_all' : 'rule_any')

/** Whom an automation is for, one entry for each rule. */
export function targetPieces({ kind, rules = {} }: StartSettings): Piece[][] {
  // Without a `kind` the rules are ignored, and a single line stands for the whole target.
  if (!kind) return [[value(getLngStr('node_index_16'))]]
  const lines = (rules.condtions ?? []).map((rule) => {
    // The channel and the value are joined by a space only when both are there, as `filter` drops
    // whichever is empty.
    const words = ruleWords(rule, getLngStr('node_index_23'))
    return [
      label(`${words.subject} ${words.operator}`),
      value([words.channel, words.value].filter(Boolean).join(' ')),
    ]
  })
  // The mode comes first, so two rules give three lines, and a target without rules still shows
  // the mode.
  return [[label(modeOf(rules.type))], ...lines]
}

/** How a trigger is set; those without settings have nothing to tell. `whole` tells its keywords or types too. */
export function settingPieces(trigger: Trigger, whole = false): Piece[] {
  // Settings that were never stored count as 0, so a message trigger with nothing but its type
  // still gets its full wording.
  const { limit = 0, rule = 0, timeout = 0 } = trigger
  switch (trigger.type) {
    case triggerType.message:
      // The rule is added to 14 to find its text: rule 0 takes `node_trigger_14` and rule 1 takes
      // `node_trigger_15`. The cast only satisfies the type of the key, so a new rule needs a text
      // at the matching number.
      return [
        label(getLngStr('node_trigger_10')),
        value(getLngStr(limit ? 'node_trigger_12' : 'node_trigger_11')),
        label(getLngStr('node_trigger_13')),
        value(getLngStr(`node_trigger_${14 + rule}` as 'node_trigger_14')),
        ...(whole ? matchPieces(trigger) : []),
      ]
    case triggerType.visitorSilent:
      return [
        value(getLngStr('visitor_silent', timeout)),
        label(getLngStr('node_trigger_23')),
        value(getLngStr(limit ? 'node_trigger_24' : 'node_trigger_12')),
      ]
    case triggerType.agentSilent:
      return [value(getLngStr('agent_silent', timeout))]
    default:
      return []
  }
}

function matchPieces({ rule, condition, values = [], types = [] }: Trigger): Piece[] {
  if (rule === triggerRule.keywords) {
    // An option that isn't in the list gets an empty label, while the keyword itself is still
    // shown.
    const nameOf = (option: number) => keywordOptions().find(({ id }) => id === option)?.name ?? ''
    const words = values.flatMap((keyword) => [label(nameOf(keyword.option)), value(keyword.value)])
    return [label(modeOf(condition)), ...words]
  }
  // A rule about neither keywords nor types has nothing to match, so it adds no pieces.
  if (rule !== triggerRule.types) return []
  // Filtering the known types puts the names in the order of `messageTypes`, whatever the order in
  // the trigger, and leaves out types that aren't listed.
  const names = messageTypes().filter(({ id }) => types.includes(id))
  return [value(names.map(({ name }) => name).join(','))]
}

/** What sets an automation off, in the order in which it is tried. */
export function triggerPieces(triggers: readonly Trigger[]): Piece[][] {
  const lines = triggers.map((trigger, place): Piece[] => {
    // A type that isn't in the list gives an empty line, which is filtered out below.
    const kind = triggerKinds().find(({ id }) => id === trigger.type)
    if (!kind) return []
    const settings = settingPieces(trigger)
    // Priorities count places in the stored list, before unknown triggers are dropped: if the
    // first of three is unknown, the other two show 2 and 3.
    const mark: Piece = { text: DialogueFlow_MultiLang.getLngStr('priority', place + 1), look: 'mark' }
    // Triggers without settings are told by their name instead, so no mark stands alone.
    return [mark, ...(settings.length ? settings : [value(kind.name)])]
  })
  const known = lines.filter((line) => line.length)
  return known.length ? known : [[label(DialogueFlow_MultiLang.getLngStr('not_set'))]]
}

/** Whom a stored automation is for, and what sets it off. */
export function summaryOf(flow_data: string): { targets: Piece[][]; triggers: Piece[][] } {
  const nodes = nodesIn(flow_data)
  // Takes the first node of a type. When there is none, the empty settings lead to the lines for
  // no `kind` and for no triggers.
  const settingsOf = (type: string) => nodes.find((node) => node.type === type)?.data ?? {}
  const { triggers = [] } = settingsOf('trigger') as { triggers?: Trigger[] }
  return { targets: targetPieces(settingsOf('start')), triggers: triggerPieces(triggers) }
}
