import { cpSync } from 'node:fs'
import { resolve } from 'node:path'
import vue from '@vitejs/plugin-vue'
import { ElementPlusResolver } from 'unplugin-vue-components/resolvers'
import components from 'unplugin-vue-components/vite'
import { defineConfig, type Plugin } from 'vite'

const page = (path: string) => resolve(import.meta.dirname, 'www', path)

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
    target: 'chrome110',
    rollupOptions: {
      input: {
        start: page('index.html'),
        login: page('views/login/index.html'),
        main: page('views/main/index.html'),
        about: page('views/common/about.html'),
      },
    },
  },
})
