import { shallowReactive } from 'vue'
import { enumErrorCode } from '@/contract/enums'
import { FLOW_REFUSED, type StoredDrawing } from '@/contract/flows/records'
import type { FlowDocument } from '@/contract/flows/document'
import { Main_MultiLang } from '@/www/i18n/main'
import { mayReplace } from '@/www/shared/dialogs/replacing'
import { isConfirmed, showErrorTip, showSuccessTip } from '@/www/shared/prompts'
import { joining } from '@/www/shared/settings/joining'
import type { FlowDrafts } from './drafts'
import { FlowDrawing } from './drawing'
import { joinedFlow } from './joinedFlow'
import type { FlowKinds, PaletteGroup } from './kinds'

/** How a designer gets its flows and where it puts them. */
export interface FlowSource {
  kinds: FlowKinds
  palette: readonly PaletteGroup[]
  fixedEdge?: string
  drafts: FlowDrafts
  blank: () => FlowDocument
  /** What is stored, nothing when it can't be had; an empty flow opens as a blank one. */
  load: (id: number) => Promise<StoredDrawing | undefined>
  loadTemplate: (id: number) => Promise<string | undefined>
  /** Names a flow before it is stored first; nothing when the agent thinks better of it. */
  askName: (name: string) => Promise<string | undefined>
  /** What is still missing, if anything is. */
  check: (drawing: FlowDrawing) => Missing | undefined
  /** Stores a flow, a new one with the id 0. */
  save: (flow: StoredFlow) => Promise<{ id: number } | FlowRefusal>
}

/** As a text for the agent, and the node that lacks it. */
export interface Missing {
  text: string
  node: string
}

/** Why a flow isn't stored: somebody has deleted it, or what to tell the agent. */
export type FlowRefusal = { isGone: true } | { error: string }

/** Reads the code of a refused `save`; `taken` says that a new flow needs another name. */
export function flowRefusal(id: number, code: number, taken: string): FlowRefusal {
  if (id && code === enumErrorCode.data_error) return { isGone: true }
  return { error: !id && code === FLOW_REFUSED ? taken : Main_MultiLang.getLngStr('save_failed') }
}

export interface StoredFlow {
  id: number
  name: string
  flow_info: string
  flow_data: string
}

export interface Opening {
  id?: number
  name: string
  template?: number
  /** What was drawn last time and never saved. */
  draft?: number
}

const refuse = (text: string) => {
  showErrorTip(text)
  return false
}

/** One opening of a flow in a designer; what comes late for another opening never reaches it. */
export class OpenFlow {
  readonly drawing: FlowDrawing
  readonly state = shallowReactive({
    id: 0,
    name: '',
    /** Nothing is saved that was never on the canvas. */
    phase: 'loading' as 'loading' | 'failed' | 'here',
    isSaving: false,
    /** It shows what was drawn last time and never saved. */
    isRestored: false,
  })
  /** The node that kept the flow from being saved. */
  unset?: string
  /** What was stored when this page last read or saved it. */
  private stored: StoredDrawing = { flow_info: '', updatetime: '' }
  /** What is drawn on: an earlier one, where a draft goes on. */
  private seen = this.stored
  /** Where it is kept until it is stored; those that were never saved have places of their own. */
  private draft: number

  constructor(
    readonly source: FlowSource,
    private readonly opening: Opening,
  ) {
    this.drawing = new FlowDrawing(source.kinds, source.fixedEdge)
    this.state.id = opening.id ?? 0
    this.state.name = opening.name
    this.draft = opening.id || (opening.draft ?? -Date.now())
  }

  async load(): Promise<void> {
    const { source, opening, state } = this
    state.phase = 'loading'
    const { id, template } = opening
    const begun = async () => {
      const flow_info = template ? await source.loadTemplate(template) : ''
      return flow_info === undefined ? undefined : { flow_info, updatetime: '' }
    }
    const stored = await (id ? source.load(id) : begun())
    if (stored === undefined) {
      state.phase = 'failed'
      showErrorTip(Main_MultiLang.getLngStr('string8'))
      return
    }
    this.stored = stored
    this.readStored()
    source.drafts.read()
    const draft = source.drafts.of(this.draft)
    if (draft) {
      this.drawing.draw(draft.flow)
      if (draft.seen !== undefined) this.seen = { flow_info: draft.seen, updatetime: draft.seentime ?? '' }
      Object.assign(state, { name: draft.name, isRestored: true })
    }
    state.phase = 'here'
  }

  private readStored(): void {
    const { stored, source, drawing } = this
    this.seen = stored
    drawing.read(stored.flow_info ? (JSON.parse(stored.flow_info) as FlowDocument) : source.blank())
  }

  /** Goes back from what was drawn last time to what is stored. */
  discardDraft(): void {
    this.dropDraft()
    this.readStored()
    this.state.isRestored = false
  }

  /** Says whether it is stored. One that was deleted meanwhile can be kept as a new one. */
  async save(): Promise<boolean> {
    const outcome = await this.store()
    if (outcome !== 'gone') return outcome
    this.dropDraft()
    this.draft = -Date.now()
    this.state.id = 0
    return (await isConfirmed(Main_MultiLang.getLngStr('flow_gone'))) && this.save()
  }

  private async store(): Promise<boolean | 'gone'> {
    const { source, state } = this
    if (state.phase !== 'here' || state.isSaving) return false
    const name = state.id ? state.name : await source.askName(state.name)
    if (name === undefined) return false
    // Whoever has to draw on first isn't asked for it anew.
    state.name = name
    if (!this.isWhole()) return false
    state.isSaving = true
    try {
      return (await this.joined.read()) && (await this.joined.store(() => this.send(name)))
    } finally {
      state.isSaving = false
    }
  }

  private async send(name: string): Promise<boolean | 'gone'> {
    const { source, state, drawing } = this
    const flow_info = drawing.write()
    const flow_data = JSON.stringify(drawing.compiled())
    const stored = await source.save({ id: state.id, name, flow_info, flow_data })
    if ('isGone' in stored) return 'gone'
    if ('error' in stored) return refuse(stored.error)
    this.dropDraft()
    this.draft = stored.id
    Object.assign(state, { id: stored.id, name, isRestored: false })
    drawing.keep(flow_info)
    showSuccessTip(Main_MultiLang.getLngStr('save_successful'))
    // The service makes new tags of templates, and leaves out what was deleted since.
    const kept = await source.load(stored.id)
    this.stored = this.seen = kept?.flow_info ? kept : { flow_info, updatetime: '' }
    if (this.seen.flow_info !== flow_info && !drawing.isChanged) this.readStored()
    return true
  }

  private readonly joined = joining(async () => {
    const latest = this.state.id ? await this.source.load(this.state.id) : undefined
    return !latest || !this.isNewer(latest) || this.join(latest)
  })

  /** Takes over what a colleague has drawn elsewhere in the flow; says whether it can be saved then. */
  private async join(latest: StoredDrawing): Promise<boolean> {
    const { drawing, seen } = this
    const joined = joinedFlow(drawing.write(), seen.flow_info, latest.flow_info)
    if (!joined && !(await mayReplace(true))) return false
    if (joined) drawing.draw(joined)
    this.seen = latest
    return this.isWhole()
  }

  private isWhole(): boolean {
    const missing = this.source.check(this.drawing)
    this.unset = missing?.node
    return missing ? refuse(missing.text) : true
  }

  /** Colleagues can rename it while it is open. */
  followName(flows: readonly { id: number; name: string }[]): void {
    const { state } = this
    state.name = flows.find(({ id }) => id === state.id)?.name ?? state.name
  }

  /** Tags that are deleted go out of flows without anybody saving those. */
  private isNewer({ flow_info, updatetime }: StoredDrawing): boolean {
    return flow_info !== this.seen.flow_info && updatetime !== this.seen.updatetime
  }

  get isChanged(): boolean {
    return this.state.phase === 'here' && this.drawing.isChanged
  }

  /** What isn't stored yet outlives the designer. */
  keepDraft(): void {
    const { state, source, drawing, draft, seen } = this
    if (state.phase !== 'here') return
    if (!drawing.isChanged) return this.dropDraft()
    const flow = JSON.parse(drawing.write()) as FlowDocument
    source.drafts.keep({
      id: draft,
      name: state.name,
      flow,
      seen: seen.flow_info,
      seentime: seen.updatetime,
    })
  }

  dropDraft(): void {
    this.source.drafts.drop(this.draft)
  }
}
