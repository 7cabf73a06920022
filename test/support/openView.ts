/*
 * Bundles a module in memory and runs it as a plain script in a new browser, so that tests can
 * reach its exports through `page.evaluate`.
 */
import { resolve } from 'node:path'
import vue from '@vitejs/plugin-vue'
import { chromium, type Page } from 'playwright-core'
import { build, type Rollup } from 'vite'
import { findBrowser } from '@/app/shell/findBrowser'

const root = resolve(import.meta.dirname, '../..')

/** An empty page of a real browser with what a module of the workbench exports, as the global `view`. */
export async function openView(path: string): Promise<Page> {
  // A library build gives an array with one output per format; `iife` is the only one, so the
  // first is taken.
  const [built] = (await build({
    root,
    configFile: false,
    logLevel: 'error',
    resolve: { alias: { '@': root } },
    define: { 'process.env.NODE_ENV': '"production"' },
    plugins: [vue()],
    build: {
      write: false,
      minify: false,
      target: 'chrome110',
      lib: { entry: resolve(root, path), formats: ['iife'], name: 'view' },
    },
  })) as Rollup.RollupOutput[]
  // Each call launches a browser of its own and returns just the page; the caller ends it through
  // `page.context().browser()`.
  const browser = await chromium.launch({
    executablePath: findBrowser(),
    args: ['--no-sandbox'],
    ignoreDefaultArgs: ['--hide-scrollbars'],
  })
  const page = await browser.newPage()
  await page.addScriptTag({ content: built!.output[0].code })
  return page
}
