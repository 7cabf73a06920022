import { nodesIn, type AutomationNode, type StartSettings, type Trigger } from '@/contract/flows/automations'
import { flowsOf } from '../flows/flows'
import type { Office } from '../../office'

export const flows = flowsOf('automation')

export interface Automation {
  version: string
  start: StartSettings
  triggers: readonly Trigger[]
  nodes: ReadonlyMap<string, AutomationNode>
}

/** Read anew only when it was drawn anew: every message of a visitor asks for all of them. */
const known = new Map<number, Automation>()

function read(office: Pick<Office, 'store'>, id: number): Automation {
  const { version, flow_data } = flows.one(office, id)
  const list = nodesIn(flow_data)
  const settingsOf = (type: string) => list.find((node) => node.type === type)?.data ?? {}
  const { triggers = [] } = settingsOf('trigger') as { triggers?: Trigger[] }
  return {
    version,
    start: settingsOf('start'),
    triggers,
    nodes: new Map(list.map((node) => [node.id, node])),
  }
}

/** The automations that are switched on, by their ids. */
export function automationsInUse(office: Pick<Office, 'store'>): Map<number, Automation> {
  const inUse = flows.inUse(office).map(({ id, version }): [number, Automation] => {
    const before = known.get(id)
    return [id, before?.version === version ? before : read(office, id)]
  })
  known.clear()
  for (const [id, automation] of inUse) known.set(id, automation)
  return new Map(inUse)
}
