import { cpSync, readdirSync } from 'node:fs'
import { resolve } from 'node:path'
import vue from '@vitejs/plugin-vue'
import { ElementPlusResolver } from 'unplugin-vue-components/resolvers'
import components from 'unplugin-vue-components/vite'
import { defineConfig, type Plugin } from 'vite'

const page = (path: string) => resolve(import.meta.dirname, 'www', path)

/** Every page of the program, by its path: `views/login/index`. */
const pages = Object.fromEntries(
  readdirSync(page('.'), { recursive: true, encoding: 'utf8' })
    .filter((path) => path.endsWith('.html'))
    .map((path) => [path.slice(0, -'.html'.length), page(path)]),
)

/** Records and screens name pictures and sounds by their address, so these keep it in the build. */
const fixedAssets: Plugin = {
  name: 'fixed-assets',
  apply: 'build',
  writeBundle({ dir }) {
    for (const folder of ['assets/images', 'assets/sounds'])
      cpSync(page(folder), resolve(dir!, folder), {
        recursive: true,
        filter: (path) => !path.endsWith('.mjs'),
      })
  },
}

/** Pickers show an emoji, its name and group: a quarter of what the package tells. */
const plainEmojis: Plugin = {
  name: 'plain-emojis',
  enforce: 'pre',
  transform: {
    filter: { id: /emojibase-data\/.+\/compact\.json$/ },
    handler: (json) => JSON.stringify(JSON.parse(json), ['hexcode', 'unicode', 'label', 'group']),
  },
}

export default defineConfig({
  root: 'www',
  base: './',
  resolve: { alias: { '@': import.meta.dirname } },
  plugins: [
    vue(),
    components({ dirs: [], dts: false, resolvers: [ElementPlusResolver()] }),
    fixedAssets,
    plainEmojis,
  ],
  build: {
    outDir: resolve(import.meta.dirname, 'dist/www'),
    emptyOutDir: true,
    // The workbench runs in Chromium; visitors also come with phones.
    target: ['chrome110', 'safari15'],
    // The editor of formatted text is large; it loads with the screens that need it.
    chunkSizeWarningLimit: 2_000,
    rollupOptions: {
      input: pages,
    },
  },
})
