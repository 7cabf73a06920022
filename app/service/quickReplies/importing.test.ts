/*
 * Walks a workbook through the import of quick replies as a page would: names the page was not
 * given fail with 1001, then the picked file is imported once and its name is used up.
 */
import { expect, it } from 'vitest'
import { startHost } from '../../testing/startHost'
import { writeWorkbook } from '@/programs/writeWorkbook'
import { sheetTextsIn } from './texts'

it('imports only a workbook that the agent picked, and only once', async () => {
  const { open, request, program } = await startHost()
  const { context, shell, page } = await open()
  await context.login(request)
  const main = page()
  const { columns } = sheetTextsIn('cn')
  // The head must match the Chinese titles exactly to count as our own layout. The last row has no
  // group, so it is refused as row 3, counted as in the sheet with the head as row 1.
  const rows = [columns, ['物流', '明天到', '', '', '', '明天送达'], ['', '没有分组', '', '', '', 'x']]
  const picked = await program.server.keep('a.xlsx', await writeWorkbook([{ name: 'a', widths: [], rows }]))
  shell.windows.at(-1)!.pickFiles = async () => [picked] as never

  // The result comes as a push rather than as an answer, with the code first and the counts after
  // it.
  const importing = async (filename?: string) => {
    main.send('hostQuickReply', 'importReply', { filename, op: '1', kind: '0' })
    return main.next('JSQuickReply.importReplySuccess')
  }
  // Kept by the host, but not given to the page.
  for (const name of [undefined, '../a.xlsx', '/etc/passwd', picked.stored])
    expect((await importing(name))![0]).toBe(1001)

  // Only this upload gives the page a right to the stored name, which failed just before.
  expect(await main.call('hostQuickReply', 'uploadFile', { istmp: 1 })).toMatchObject({
    savename: picked.stored,
  })
  expect(await importing(picked.stored)).toEqual([
    0,
    { taken: 1, alike: 0, refused: [{ row: 3, problem: 'group' }] },
  ])
  expect((await importing(picked.stored))![0]).toBe(1001)
})
