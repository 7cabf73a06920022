import type { UploadAnswer } from '@/contract/answers'
import type { WorkOrderFile } from '@/contract/workOrders'
import type { FormField } from './form'

type SystemControl = 'description' | 'priority' | 'assignedids' | 'ccids' | 'expiretime' | 'attachment'

/** The words of the form, which each screen has in a table of its own. */
export interface FormTexts {
  labels: Record<SystemControl, string>
  /** From low to urgent. */
  priorities: readonly [string, string, string, string]
  /** Told when a field that has to be filled in is empty. */
  missing: (field: FormField) => string
  /** Stands in an empty editor. */
  write: string
  bytes: string
  tooLarge: (size: string) => string
  uploadFailed: (name: string) => string
}

/** Lets the agent pick a file, through the screen's host object. */
export type PickFile = () => Promise<UploadAnswer<WorkOrderFile> | null>

export const labelOf = ({ control, field }: FormField, { labels }: FormTexts): string =>
  control in labels ? labels[control as SystemControl] : field.label

/** The size of an attachment as the form tells it. */
export function attachmentSize(bytes: number, { bytes: unit }: FormTexts): string {
  if (bytes < 1024) return `${bytes}${unit}`
  const kilobytes = bytes / 1024
  return kilobytes < 1024 ? `${kilobytes.toFixed(0)}K` : `${(kilobytes / 1024).toFixed(1)}MB`
}
