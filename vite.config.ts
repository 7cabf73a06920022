import { cpSync, readdirSync, readFileSync } from 'node:fs'
import { resolve } from 'node:path'
import vue from '@vitejs/plugin-vue'
import { ElementPlusResolver } from 'unplugin-vue-components/resolvers'
import components from 'unplugin-vue-components/vite'
import { build, defineConfig, normalizePath, type Plugin, type Rolldown } from 'vite'

const page = (path: string) => normalizePath(resolve(import.meta.dirname, 'www', path))

/** Every page of the program, by its path: `views/login/index`. */
const pages = Object.fromEntries(
  readdirSync(page('.'), { recursive: true, encoding: 'utf8' })
    .filter((path) => path.endsWith('.html'))
    .map((path) => [normalizePath(path).slice(0, -'.html'.length), page(path)]),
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

/** What companies put on their sites is one small script of its own, at an address that stays. */
const siteLoader: Plugin = {
  name: 'site-loader',
  apply: 'build',
  async writeBundle({ dir }) {
    await build({
      configFile: false,
      logLevel: 'warn',
      build: {
        outDir: dir,
        emptyOutDir: false,
        copyPublicDir: false,
        target: ['chrome87', 'firefox78', 'safari14'],
        lib: {
          entry: page('visitor/onSite/loader.ts'),
          formats: ['iife'],
          name: 'chat',
          fileName: () => 'loader.js',
        },
      },
    })
  },
}

/**
 * A visitor's page shows at once that the chat is on its way. Browsers draw nothing before the styles above it have come, so
 * these stand below.
 */
const comingChat: Plugin = {
  name: 'coming-chat',
  transformIndexHtml: {
    order: 'post',
    handler(markup, { path }) {
      if (!path.startsWith('/visitor/')) return markup
      const styles = /\s*<link rel="stylesheet"[^>]*>/g
      const links = markup.match(styles)?.join('') ?? ''
      // A site loads its chat window anew by itself.
      const again = path.endsWith('/window.html') ? '' : readFileSync(page('visitor/again.htm'), 'utf8')
      return markup
        .replace(styles, '')
        .replace('<title>', (title) => again + title)
        .replace('<div id="app">', (app) => app + readFileSync(page('visitor/coming.htm'), 'utf8'))
        .replace('</body>', `${links}</body>`)
    },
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

type Modules = Pick<Rolldown.PluginContext, 'getModuleInfo'>

/** A module and all through which it is loaded at once, or also `later`. */
function loadedWith(id: string, modules: Modules, later = false): Set<string> {
  const found = new Set([id])
  for (const one of found) {
    const { importers = [], dynamicImporters = [] } = modules.getModuleInfo(one) ?? {}
    for (const above of later ? [...importers, ...dynamicImporters] : importers) found.add(above)
  }
  return found
}

/** The page on which companies try a widget takes what the others have: nobody waits longer for its sake. */
const pagesAmong = (found: ReadonlySet<string>) =>
  Object.keys(pages).filter((name) => name !== 'preview/index' && found.has(pages[name]!))

/**
 * The names of the pages that begin with a module: `login-main`. What other pages load later stands apart, or they would
 * get the beginning of these with it.
 */
function pagesOf(id: string, modules: Modules): string | null {
  const names = pagesAmong(loadedWith(id, modules))
  if (!names.length) return null
  const isLent = pagesAmong(loadedWith(id, modules, true)).length > names.length
  return names.map((name) => /([^/]+?)(\/index)?$/.exec(name)![1]).join('-') + (isLent ? '-lent' : '')
}

/** The screen with which the main window begins. Only our own modules tell which parts of a package they use. */
function chatScreen(id: string, modules: Modules): string | null {
  const isOwn = !id.includes('node_modules')
  return isOwn && loadedWith(id, modules).has(page('views/main/chat/chat.screen.vue')) ? 'chat' : null
}

/** All that a module loads at once. */
function loadedBy(id: string, modules: Modules): Set<string> {
  const found = new Set([id])
  for (const one of found) for (const below of modules.getModuleInfo(one)?.importedIds ?? []) found.add(below)
  return found
}

let firstIcons: Set<string> | undefined
/** A package of icons doesn't tell who draws which, but our own modules name them. */
function iconsOf(id: string, modules: Modules): string {
  firstIcons ??= new Set(
    [...loadedBy(page('views/main/chat/chat.screen.vue'), modules)]
      .filter((one) => !one.includes('node_modules'))
      .flatMap((one) => modules.getModuleInfo(one)?.code?.match(/\bIcon[A-Z]\w+/g) ?? []),
  )
  return firstIcons.has(/(\w+)\.mjs$/.exec(id)?.[1] ?? '') ? 'icons' : 'further-icons'
}

export default defineConfig({
  root: 'www',
  base: './',
  resolve: { alias: { '@': import.meta.dirname } },
  plugins: [
    vue(),
    components({ dirs: [], dts: false, resolvers: [ElementPlusResolver()] }),
    fixedAssets,
    siteLoader,
    comingChat,
    plainEmojis,
  ],
  build: {
    outDir: resolve(import.meta.dirname, 'dist/www'),
    // Whoever runs the program has yet to load some of the older files: `scripts/parts/older.mjs` removes them in time.
    emptyOutDir: false,
    // The workbench runs in Chromium; visitors also come with phones.
    target: ['chrome110', 'safari15'],
    // The editor of formatted text is large; it loads with the screens that need it.
    chunkSizeWarningLimit: 2_000,
    // The window would begin with a list of what each of its screens loads, longer than all else in it.
    modulePreload: {
      resolveDependencies: (_file, files, { hostType }) => (hostType === 'html' ? files : []),
    },
    rollupOptions: {
      input: pages,
      output: {
        codeSplitting: {
          // What loads together travels in one file: a hundred small ones would slow each start.
          groups: [
            // The workbench lends parts of the chat, and must not get the type and colours of its page with them.
            { name: 'chat-page', test: /visitor\/styles\/page\.css/ },
            // All that companies' pages load of these for the card of a campaign.
            {
              name: 'card',
              test: /contract\/(rules\/conditions|places\/regions|storedText|text\/callLink)\.|util\/clipboard\./,
            },
            { debugName: 'pages', name: pagesOf, tags: ['$initial'] },
            // Visitors load some of them later, and must not get a screen of the workbench with them.
            { debugName: 'icons', name: iconsOf, test: /@tabler/ },
            { debugName: 'chat', name: chatScreen },
          ],
          includeDependenciesRecursively: false,
        },
      },
    },
  },
})
