import type { UploadedFile } from '@/contract/answers'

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
