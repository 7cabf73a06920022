import { JSConfig } from '@/www/shared/config/config'
import { showErrorTip } from '@/www/shared/prompts'
import { failureText } from './uploadOne'

/** Leaves out the files that are larger than the service takes, and tells the agent. */
export function withinLimit(files: readonly File[]): readonly File[] {
  const limit = JSConfig.UploadMaxSize ?? Infinity
  const taken = files.filter(({ size }) => size <= limit)
  if (taken.length < files.length) showErrorTip(failureText(limit))
  return taken
}
