/*
 * Runs `uploadOne` through each way an upload can end, with a fake `upload` in place of the host's
 * operation, and checks both the result and the toast.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import type { UploadAnswer } from '@/contract/answers'
import { Main_MultiLang } from '@/www/i18n/main'
import { prompts } from '@/www/shared/prompts'
import { uploadOne } from './uploadOne'

const stored = { url: 'u', name: 'a.pdf', displayname: 'Guide.pdf', length: 2048 }

beforeEach(async () => {
  await Main_MultiLang.load('en')
  // The toast is shared state; one left from an earlier case would fail those that expect none.
  prompts.toast = undefined
})

// Each row holds a name, the host's answer (an `Error` is thrown), the expected result and a part
// of the toast's text, or undefined for no toast.
it.each<[string, UploadAnswer | null | Error, object | undefined, string | undefined]>([
  ['a stored file', { success: true, ...stored }, stored, undefined],
  ['no choice', null, undefined, undefined],
  ['a file that is too large', { success: false, error_code: 1001, maxsize: 1024 }, undefined, '1KB'],
  ['a refusal', { success: false, error_code: 1003 }, undefined, 'upload'],
  ['a lost connection', new Error('gone'), undefined, 'upload'],
  ['a file that the screen refuses', { success: true, ...stored, length: 9_999 }, undefined, 'Too long'],
])('takes %s for what it is', async (_name, answer, expected, told) => {
  vi.spyOn(console, 'error').mockReturnValue()
  const upload = vi.fn(async () => {
    if (answer instanceof Error) throw answer
    return answer
  })
  // Only the last row, with a length of 9999, goes over this limit; the stored file has 2048.
  const accepts = ({ length }: { length: number }) => (length > 9_000 ? 'Too long' : undefined)
  expect(await uploadOne('file', { upload, accepts, options: { thumb: 0 } })).toEqual(expected)
  // `istmp: 0` is filled in by `uploadOne`, as the call gives only `thumb`.
  expect(upload).toHaveBeenCalledWith({ istmp: 0, thumb: 0 })
  const { toast } = prompts as { toast?: { text: string } }
  if (told) expect(toast?.text.toLowerCase()).toContain(told.toLowerCase())
  else expect(toast).toBeUndefined()
})
