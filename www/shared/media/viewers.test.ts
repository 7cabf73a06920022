/*
 * Tests the picture viewer, saving of files, pictures put into an editor and the quick time
 * ranges. Transport and prompts are shared between tests, so those that need them set them up
 * anew.
 */
import { afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest'
import { Main_MultiLang } from '@/www/i18n/main'
import { useTransport } from '@/www/common/requests/api'
import { prompts } from '@/www/shared/prompts'
import { insertPicture } from '@/www/shared/editor/insertPicture'
import { layuiTimeShortcuts } from '@/www/shared/fields/timeShortcuts'
import { saveAsFile, viewers, viewImage } from './viewers'

beforeAll(() => Main_MultiLang.load('cn'))

it('shows one picture viewer at a time', () => {
  const first = viewImage('a.png')
  const second = viewImage(['b.png', 'c.png'], 1)
  // Closing a viewer that was already replaced must leave the newer one open.
  first.close()
  expect(viewers.picture).toBe(second)
  second.close()
  expect(viewers.picture).toBeUndefined()
})

it('saves a file as a picture under its own name unless told otherwise', () => {
  const send = vi.fn()
  useTransport({ send, invoke: vi.fn() })
  saveAsFile('https://x.cn/a')
  expect(send).toHaveBeenCalledWith('hostMain', 'saveFile', 'https://x.cn/a', 1, '')
})

describe('pictures in an editor', () => {
  // Code 0 inserts the picture with the quote in its address escaped. Code 2 names the limit,
  // 5,242,880 bytes being 5 × 1024 × 1024 and so 5MB. Code 1 neither inserts nor tells anything.
  it.each([
    [{ code: 0, url: 'https://x.cn/a.png?b="' }, '<img src="https://x.cn/a.png?b=&quot;">', undefined],
    [{ code: 2, maxsize: 5_242_880 }, undefined, '超出文件上传限制大小[5MB]，请重新选择！'],
    [{ code: 4 }, undefined, '图片上传失败，请重试！'],
    [{ code: 1 }, undefined, undefined],
  ])('answers %o', async (answer, inserted, toast) => {
    // A toast left by the row before would otherwise be found in the row that expects none.
    Object.assign(prompts, { toast: undefined })
    useTransport({ send: vi.fn(), invoke: () => Promise.resolve(answer) })
    const editor = {
      isDestroyed: false,
      selection: {},
      focus: vi.fn(),
      restoreSelection: vi.fn(),
      dangerouslyInsertHtml: vi.fn(),
    }
    await insertPicture(editor)
    expect(editor.dangerouslyInsertHtml.mock.calls[0]?.[0]).toBe(inserted)
    expect(prompts.toast?.text).toBe(toast)
  })
})

describe('quick ranges', () => {
  // Months count from 0, so this is 1 March 2024, 9:30. The day before is 29 February, as 2024 is
  // a leap year, which tests ranges across the end of a month.
  beforeEach(() => void vi.useFakeTimers({ now: new Date(2024, 2, 1, 9, 30) }))
  afterEach(() => void vi.useRealTimers())

  // The seven days include today: 24 to 29 February are six, 1 March is the seventh.
  it.each([
    ['昨天', '2/29 9:30', '2/29 9:30'],
    ['近7天', '2/24 9:30', '3/1 9:30'],
    ['本月', '3/1 0:00', '3/1 9:30'],
  ])('%s runs from %s to %s', (name, start, end) => {
    const { value } = layuiTimeShortcuts().find(({ text }) => text === name)!
    const written = value().map(
      (date) =>
        `${date.getMonth() + 1}/${date.getDate()} ${date.getHours()}:${String(date.getMinutes()).padStart(2, '0')}`,
    )
    expect(written).toEqual([start, end])
  })
})
