import { getGuid } from '../text/guid'
import { triggersIn, type MessageSettings } from './automations'
import { branchKeys, branchTargets, renewedBranches } from './branches'
import type { NodeSettings } from './document'
import { renewed } from './feedbacks'
import { settingsOf, type FlowShape } from './shapes'

type Branching = Pick<FlowShape, 'branches' | 'renew' | 'compile'>

interface OnlyBranch {
  /** The setting, and its value, that make the branch. */
  where: readonly [setting: string, value: number]
  /** Its key in nodes that have none of their own. */
  key: string
  /** Where its target stands once the node runs. */
  target: string
}

/** A node that has a branch beside its plain way only where its settings say so. */
function onlyBranch({ where: [setting, value], key, target: field }: OnlyBranch): Branching {
  const hasBranch = (settings: NodeSettings) => settings[setting] === value
  const keyOf = (settings: NodeSettings) => (settings.key as string | undefined) || key
  return {
    branches: (data) => (hasBranch(settingsOf(data)) ? [keyOf(settingsOf(data))] : []),
    renew: (settings) =>
      hasBranch(settings) ? { ...settings, key: `${key}-copy-${getGuid()}`, [field]: null } : settings,
    compile: (settings, target) =>
      hasBranch(settings) ? { ...settings, [field]: target(keyOf(settings)) } : settings,
  }
}

const triggerNode: Branching = {
  branches: (data) => triggersIn(settingsOf(data)).map(({ key }) => key),
  compile: (settings, target) => ({
    ...settings,
    triggers: triggersIn(settings).map((trigger) => ({ ...trigger, target: target(trigger.key) })),
  }),
}

const feedbacksIn = (settings: NodeSettings) => (settings as MessageSettings).feedbacks

const messageNode: Branching = {
  branches: (data) => (feedbacksIn(settingsOf(data)) ?? []).map(({ key }) => key),
  renew: (settings) => ({ ...settings, feedbacks: renewed(feedbacksIn(settings)) }),
  compile: (settings, target) => ({
    ...settings,
    feedbacks: feedbacksIn(settings)?.map((one) => ({ ...one, target: target(one.key) })),
  }),
}

const ASSIGN_BRANCH = 'assignagent-port-key'
export const newAssignKey = (): string => `${ASSIGN_BRANCH}-${getGuid()}`
const assignNode = onlyBranch({ where: ['other', 2], key: ASSIGN_BRANCH, target: 'othertarget' })

const DELAY_BRANCH = 'missDesignatedTime-port-key'
const delayNode = onlyBranch({ where: ['type', 1], key: DELAY_BRANCH, target: 'misstarget' })

/** For everybody whom no branch fits: each node has a key of its own for it. */
const DEFAULT_BRANCH = 'default-branch-port-key'
export const newDefaultKey = (): string => `${DEFAULT_BRANCH}-${getGuid()}`
const defaultKey = ({ key }: NodeSettings) => (key as string | undefined) || DEFAULT_BRANCH

const conditionNode: Branching = {
  branches: (data) => branchKeys(settingsOf(data), defaultKey(settingsOf(data))),
  renew: (settings) => ({
    ...settings,
    branches: renewedBranches(settings),
    key: `${DEFAULT_BRANCH}-copy-${getGuid()}`,
  }),
  compile: (settings, target) => ({
    ...settings,
    branches: branchTargets(settings, target),
    defaulttarget: target(defaultKey(settings)),
  }),
}

const step = { input: true, output: true }
const tags = { ...step, template: 'commonLabel-node-template' }

/** The nodes of automations as they are stored, for the designer, the ready ones and what runs them. */
export const automationShapes = {
  start: { template: 'start-node-template', input: false, output: true },
  trigger: { ...triggerNode, template: 'trigger-node-template', input: true, output: false },
  message: { ...step, ...messageNode, template: 'message-node-template' },
  invitescore: { ...step, template: 'invitescore-node-template' },
  addcustomertags: tags,
  adddialoguetags: tags,
  assignagent: { ...step, ...assignNode, template: 'assignagent-node-template' },
  delaywaiting: { ...step, ...delayNode, template: 'delaywaiting-node-template' },
  enddialogue: { ...step, template: 'enddialogue-node-template', output: false },
  condition: { ...step, ...conditionNode, template: 'condition-node-template', output: false },
} satisfies Record<string, FlowShape>

export type AutomationNodeType = keyof typeof automationShapes
