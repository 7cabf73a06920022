import { usualDelimiters, type ChunkSettings } from '@/contract/knowledge'
import type { Flag } from '@/contract/sharedConfig'
import type { Together } from '@/www/shared/settings/mergedEdit'

/** How a document is cut, as its form holds it. */
export interface ChunkDraft {
  mode: Flag
  cleansRuns: boolean
  cleansHeads: boolean
  /** At line breaks (0) or delimiters (1). */
  method: Flag
  /** The usual delimiters (0) or the agent's own (1). */
  kind: Flag
  usual: string[]
  own: string[]
  merges: boolean
  longest: string
  overlap: string
}

const usual = () => ({
  cleansRuns: true,
  cleansHeads: true,
  method: 0 as const,
  kind: 0 as const,
  usual: [...usualDelimiters],
  own: [''],
  merges: true,
})

export const newChunkDraft = (): ChunkDraft => ({ mode: 0, ...usual(), longest: '600', overlap: '10' })

/** All of them say nothing of a document that is cut by itself, and half of the delimiters would be others. */
export const chunkTogether: Together<ChunkDraft> = [
  ['kind', 'usual', 'own'],
  ['mode', 'cleansRuns', 'cleansHeads', 'method', 'kind', 'usual', 'own', 'merges', 'longest', 'overlap'],
]

/** Shows stored settings in the form; numbers that they lack stay as they are. */
export function showSettings(draft: ChunkDraft, stored: string): void {
  const settings = JSON.parse(stored) as Record<keyof ChunkSettings, string | number | undefined>
  const is = (field: keyof ChunkSettings, value: 0 | 1) => Number(settings[field] ?? NaN) === value
  if (!is('mode', 1)) return void Object.assign(draft, { mode: 0 }, usual())
  const listed = JSON.parse(String(settings.delimiter || '[]')) as string[]
  const kind = is('delimitertype', 1) ? 1 : 0
  Object.assign(draft, {
    mode: 1,
    cleansRuns: is('removewhitespace', 1),
    cleansHeads: is('removeheadersfooters', 1),
    method: is('segmentmethod', 1) ? 1 : 0,
    kind,
    usual: kind === 0 ? listed : [],
    own: kind === 1 && listed.length ? listed : [''],
    merges: is('segmentmerge', 0),
    longest: String(settings.maxsegmentlength ?? draft.longest),
    overlap: String(settings.overlappercent ?? draft.overlap),
  } satisfies ChunkDraft)
}

/** The settings as they are stored; nothing while there is no delimiter to cut at. */
export function settingsOf(draft: ChunkDraft): ChunkSettings | undefined {
  if (draft.mode === 0) return { mode: 0 }
  const cleaning = {
    mode: 1,
    removewhitespace: draft.cleansRuns ? 1 : 0,
    removeheadersfooters: draft.cleansHeads ? 1 : 0,
    segmentmethod: draft.method,
  } as const
  if (draft.method === 0) return cleaning
  const listed =
    draft.kind === 0
      ? usualDelimiters.filter((delimiter) => draft.usual.includes(delimiter))
      : draft.own.filter(Boolean)
  if (!listed.length) return undefined
  return {
    ...cleaning,
    delimitertype: draft.kind,
    delimiter: JSON.stringify(listed),
    segmentmerge: draft.merges ? 0 : 1,
    maxsegmentlength: draft.longest,
    overlappercent: draft.overlap,
  }
}

/** A typed number within its limits; an empty field stays empty. */
export const limited = (typed: string, least: number, most: number): string =>
  typed.trim() === '' ? '' : String(Math.min(most, Math.max(least, Math.trunc(Number(typed) || 0))))
