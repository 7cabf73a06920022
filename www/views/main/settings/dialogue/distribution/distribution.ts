import { shallowReactive } from 'vue'
import type { CodeAndFields } from '@/contract/answers'
import type { DistributionPage, OrderedAgent } from '@/contract/distribution'
import type { WantedSetting } from '@/contract/settingRecords'
import type { Flag } from '@/contract/sharedConfig'
import { Settings_distribution_MultiLang } from '@/www/i18n/main/settings/dialogue/distribution'
import { answersInTurn } from '@/www/common/requests/answersInTurn'
import { api } from '@/www/common/requests/api'
import { isTight, placeNumber } from '@/www/shared/lists/sparseOrder'
import { useNamedSettings } from '@/www/shared/settings/namedSettings'
import { showDone, showFailed } from '@/www/shared/prompts'

const SUCCESS = 1
const isDone = ({ code }: { code: number }) => Number(code) === SUCCESS

const pages = answersInTurn<CodeAndFields<DistributionPage>>()
const saves = answersInTurn<{ code: number }>()
const moves = answersInTurn<{ code: number }>()

export const initCallback = pages.arrive
export const saveCallback = saves.arrive
export const updateOperatroSeqCallback = moves.arrive

export const MOST_DELAYS = 3

/** The agents in their order, the groups and the channel accounts, as this page read them last. */
export const company = shallowReactive<Omit<DistributionPage, 'params'>>({
  thirds: [],
  operators: [],
  groups: [],
})

type Params = DistributionPage['params']

async function read(wanted: WantedSetting[]): Promise<Params | undefined> {
  const answer = await pages.after(() => api.send('hostDistribution', 'distributionInit', wanted))
  if (!isDone(answer)) return undefined
  const { thirds = [], operators = [], groups = [], params = [] } = answer
  Object.assign(company, { thirds, operators, groups })
  return params
}

interface Switched {
  enable: Flag
  rules: unknown[]
}

/**
 * Without rules there is nothing that could be on. The switch is left alone while somebody edits those that a colleague has
 * deleted meanwhile: what they keep goes on.
 */
const offWithoutRules = <Setting extends Switched>(stored: Setting, edited?: Setting): Setting =>
  stored.rules.length || edited?.enable ? stored : { ...stored, enable: 0 }

/** Who gets new conversations, as the company settles it. */
export function useDistribution() {
  const settings = useNamedSettings({
    read,
    save: async (record) =>
      isDone(
        await saves.after(() => api.send('hostDistribution', 'distributionSaveSettings', [record as never])),
      ),
  })
  return {
    ...settings,
    rules: settings.block('allotcustom', { shown: offWithoutRules }),
    delays: settings.block('allotdlytrans', {
      shown: offWithoutRules,
      limits: [
        {
          field: 'rules',
          name: Settings_distribution_MultiLang.getLngStr('distribution_22'),
          most: MOST_DELAYS,
          of: ({ rules }) => rules,
        },
      ],
    }),
  }
}

/** An agent was dropped at a place; only that agent gets a new number. */
export async function moveAgent(dropped: readonly OrderedAgent[], at: number): Promise<void> {
  const operators = dropped.with(at, { ...dropped[at]!, seq: placeNumber(dropped, at) })
  company.operators = operators
  const { id, seq } = operators[at]!
  const place = { id, seq: Math.ceil(seq) }
  const answer = await moves.after(() => api.send('hostDistribution', 'distributionUpdateOperatorSeq', place))
  if (isDone(answer)) showDone()
  else showFailed()
  // The service has the order that holds, and gives new numbers where there is no more room between two.
  if (!isDone(answer) || isTight(operators, at)) await read([])
}
