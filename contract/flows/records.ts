import { z } from 'zod'
import { isCostly } from '../costlyJson'
import { numeric, text } from '../schemas'

/** The drawing and the nodes of a flow travel as texts; a flow of hundreds of nodes takes a megabyte. */
const drawn = text(8_000_000).refine((given) => !isCostly(given))

export const flowId = z.object({ id: numeric })
export const drawnFlow = z.object({ flow_info: drawn, flow_data: drawn })
/** Another flow has this name, or the flow can't go because it is used. */
export const FLOW_REFUSED = 1016

/** The drawing of a flow, and when somebody saved it last. */
export interface StoredDrawing {
  flow_info: string
  updatetime: string
}

/** A flow in its list. */
export interface FlowRow {
  id: number
  name: string
  /** The agent who changed it last. */
  updateby: number
  updatetime: string
}

/** What a new flow can begin with. */
export interface FlowTemplate {
  id: number
  /** Key of the scene that it belongs to, and the scene's name. */
  group: string
  groupname: string
  name: string
  /** Picture, below the service's address. */
  icon: string
  describe: string
  bgcolor?: string
}
