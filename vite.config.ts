import { resolve } from 'node:path'
import vue from '@vitejs/plugin-vue'
import { ElementPlusResolver } from 'unplugin-vue-components/resolvers'
import components from 'unplugin-vue-components/vite'
import { defineConfig } from 'vite'

const page = (path: string) => resolve(import.meta.dirname, 'www', path)

export default defineConfig({
  root: 'www',
  base: './',
  resolve: { alias: { '@': import.meta.dirname } },
  plugins: [vue(), components({ dirs: [], dts: false, resolvers: [ElementPlusResolver()] })],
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
