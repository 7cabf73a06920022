import type { UploadedFile } from '@/contract/answers'
import type { Refusal } from '@/www/shared/settings/editBlock'

/** What a form knows of a material; a new one has no id. */
export interface MaterialDraft {
  id?: number
  title: string
  /** 0: in none. */
  groupid: number
  file?: Partial<UploadedFile> & Pick<UploadedFile, 'url'>
  /** What is stored of the file that is there. */
  kept?: string
}

/** A whole one, to be stored. */
export type SavedDraft = MaterialDraft & Required<Pick<MaterialDraft, 'file'>>

/** How the pictures of an account are stored. */
export interface PictureStore {
  save: (draft: SavedDraft) => Promise<boolean | Refusal>
  /** A new file brings its name along. */
  takesName?: boolean
  /** Told when a picture is saved without a name. */
  noName?: string
}
