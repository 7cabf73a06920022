/*
 * Connects the general flow designer to automations: which nodes there are, how a flow or a
 * template is loaded, what must be set before saving and how it is stored. Loading gives undefined
 * on failure. `check` looks for a node that still lacks settings, and `save` adds or updates
 * depending on whether there is an id, turning an error code into a refusal.
 */
import { triggersIn } from '@/contract/flows/automations'
import type { NodeData } from '@/contract/flows/document'
import { branchesIn } from '@/contract/flows/branches'
import { FIXED_EDGE } from '@/contract/flows/startPair'
import { settingsOf } from '@/contract/flows/shapes'
import { Main_MultiLang } from '@/www/i18n/main'
import { Automation_MultiLang } from '@/www/i18n/main/automation'
import { api } from '@/www/common/requests/api'
import type { FlowKinds } from '@/www/shared/flow/kinds'
import { flowRefusal, type FlowSource } from '@/www/shared/flow/openFlow'
import { drafts } from './automations'
import { blankAutomation } from './blank'
import { automationKinds, automationPalette } from './kinds'

const { getLngStr } = Automation_MultiLang

/** These do nothing until somebody has set them up. */
const needSettings = ['message', 'assignagent', 'delaywaiting', 'addcustomertags', 'adddialoguetags']

/**
 * Triggers and conditions are judged by the entries in their lists, so a trigger node whose list
 * is empty is unset even though its settings hold a key. For the types in `needSettings` one
 * stored key is enough, and other types always pass.
 */
function isSet(data: NodeData): boolean {
  const settings = settingsOf(data)
  if (data.type === 'trigger') return triggersIn(settings).length > 0
  if (data.type === 'condition') return branchesIn(settings).length > 0
  return !needSettings.includes(data.type) || Object.keys(settings).length > 0
}

/** Where the designer of automations gets them and puts them; `askName` is the screen's own. */
export function automationSource(askName: FlowSource['askName']): FlowSource {
  // One set of kinds serves the palette, the designer and the titles in `check`.
  const kinds: FlowKinds = automationKinds()
  return {
    kinds,
    palette: automationPalette(kinds),
    fixedEdge: FIXED_EDGE,
    drafts,
    blank: blankAutomation,
    askName,

    async load(id) {
      const { error_code, data } = await api.invoke('hostAutomation', 'post flow/get', { id })
      return error_code === 0 ? data : undefined
    },

    async loadTemplate(id) {
      // Read at the time of the call, so the template is asked for in the language then in use.
      const { lng } = Main_MultiLang
      const { error_code, data } = await api.invoke('hostAutomation', 'post templet/get', { id, lng })
      return error_code === 0 ? data : undefined
    },

    check(drawing) {
      // Only the first unset node in the drawing's order is told; the next one turns up when
      // `check` runs again. The node's id goes along with the text.
      const unset = [...drawing.nodes.values()].find(({ data }) => !isSet(data))
      return unset && { text: getLngStr('node_index_14', kinds[unset.data.type]!.title), node: unset.id }
    },

    async save({ id, name, ...drawn }) {
      // An update leaves the name out; only a new automation sends it.
      const { error_code, data } = id
        ? await api.invoke('hostAutomation', 'post flow/update', { id, ...drawn })
        : await api.invoke('hostAutomation', 'post add', { name, ...drawn })
      // After an update the known id is returned, and only a new automation takes its id from the
      // answer.
      if (error_code === 0) return { id: id || data!.model.id }
      return flowRefusal(id, error_code, getLngStr('index_12'))
    },
  }
}
