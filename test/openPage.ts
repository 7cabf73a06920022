import { resolve } from 'node:path'
import { build } from 'esbuild'
import { chromium, type Page } from 'playwright-core'
import { findBrowser } from '@/app/shell/findBrowser'

/** An empty page of a real browser with the modules that `code` exports, as the global `modules`. */
export async function openPage(code: string): Promise<Page> {
  const bundle = await build({
    stdin: { contents: code, resolveDir: resolve(import.meta.dirname, '..') },
    bundle: true,
    write: false,
    format: 'iife',
    globalName: 'modules',
  })
  const browser = await chromium.launch({ executablePath: findBrowser(), args: ['--no-sandbox'] })
  const page = await browser.newPage()
  await page.addScriptTag({ content: bundle.outputFiles[0]!.text })
  return page
}
