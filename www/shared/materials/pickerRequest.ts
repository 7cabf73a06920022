import { shallowRef } from 'vue'
import type { PictureStore } from './materialDraft'
import type { LibraryPlace, MaterialSource } from './materialLibrary'

/** A material as the picker shows it. */
export interface OfferedMaterial<Chosen = unknown> {
  id: number
  title: string
  updatetime: number
  /** What whoever asked gets. */
  chosen: Chosen
}

/** What is chosen from, and how the picker speaks of it. */
export interface MaterialOffer<Chosen = unknown> {
  /** Sounds and videos stand below each other, all else beside each other. */
  form: 'picture' | 'film' | 'sound' | 'video' | 'card' | 'article'
  source: MaterialSource<OfferedMaterial<Chosen>>
  /** Takes new pictures, so that nobody has to leave what they are writing to add one. */
  store?: PictureStore
  /** What was chosen stays so while the agent looks at other groups, pages and searches. */
  keepsChoice?: boolean
  /** Where the picker was closed: the next time it opens there, with the same choice. */
  left?: { place: LibraryPlace; chosen: readonly OfferedMaterial<Chosen>[] }
  /** Read once the picker's texts are there. */
  texts(): { title: string; search: string; missing: string; note?: string }
}

interface MaterialRequest {
  offer: MaterialOffer
  several: boolean
  /** Takes what was chosen; nothing when the picker was closed. */
  answer(chosen: unknown[]): void
}

/** What the picker is open for; `PickerLayer.vue` shows it. */
export const materialRequest = shallowRef<MaterialRequest>()

/** Opens the picker and gives what was chosen there, nothing when it was closed. */
export function choose<Chosen>(offer: MaterialOffer<Chosen>, several = false): Promise<Chosen[]> {
  // Whoever asked before gets nothing.
  materialRequest.value?.answer([])
  return new Promise((resolve) => {
    const answer = (chosen: unknown[]) => {
      materialRequest.value = undefined
      resolve(chosen as Chosen[])
    }
    materialRequest.value = { offer, several, answer }
  })
}
