import { readdirSync, readFileSync } from 'node:fs'
import { join, sep } from 'node:path'
import { describe, expect, it } from 'vitest'

type Texts = Record<string, string>

const root = join(import.meta.dirname, '../..')
const ofAgents = ['big5', 'cn', 'en', 'kr', 'th', 'vi']
/** Widgets and AI employees speak to visitors in more languages than agents work in. */
const ofVisitors = [...ofAgents, 'bn', 'de', 'id', 'ja', 'pt', 'ru', 'tr'].sort()

/** Every language table of pages, host and service: its path without the language, and its languages. */
const tables = new Map<string, string[]>()
const folders = [
  'www/i18n',
  'contract/languages',
  'app/texts',
  'cloud/robots/automations/scenes/texts',
  'cloud/robots/dialogueFlows/texts',
  'cloud/company/site/texts',
]
for (const folder of folders) {
  for (const path of readdirSync(join(root, folder), { recursive: true, encoding: 'utf8' }).sort()) {
    const [, table, lng] = /^(.+)_([a-z0-9]+)\.json$/.exec(path.replaceAll(sep, '/')) ?? []
    if (table) tables.set(`${folder}/${table}`, [...(tables.get(`${folder}/${table}`) ?? []), lng!])
  }
}

const placeholders = (text: string) => (text.match(/\{\d+\}/g) ?? []).sort()
const markup = (text: string) => (text.match(/<[^>]+>/g) ?? []).sort()
const outerBlanks = (text: string) => [/^\s*/.exec(text)![0], /\s*$/.exec(text)![0]]

/** Words of simplified Chinese in other signs, for which the traditional tables have another: "欄位", "訊息", "設定" … */
const otherWords =
  /字段|消息|信息|設置|搜索|響應|模板|自定義|默認|界面|鏈接|添加|導出|導入|菜單|網絡|服務器|視頻(?!號)|音頻|文檔|變量|字符|粘貼|郵箱|賬號|登入/
describe.each([...tables])('%s', (table, found) => {
  const languages = /\/(?:visitor|robotphrases)$/.test(table) ? ofVisitors : ofAgents
  const source = (lng: string) => readFileSync(join(root, `${table}_${lng}.json`), 'utf8')
  const load = (lng: string) => JSON.parse(source(lng)) as Texts

  it('has all languages, each with the same sorted keys and none twice', () => {
    expect(found).toEqual(languages)
    const keys = Object.keys(load('cn')).sort()
    for (const lng of languages) {
      const written = [...source(lng).matchAll(/^ {2}"([^"]+)":/gm)].map(([, key]) => key)
      expect(written, lng).toEqual(keys)
    }
  })

  it('has one word for one thing in traditional Chinese', () => {
    // The login window speaks as it always has.
    const texts = table.endsWith('/login') ? {} : load('big5')
    expect(Object.entries(texts).filter(([, text]) => otherWords.test(text))).toEqual([])
  })

  it('translates every text and keeps its placeholders, markup and outer blanks', () => {
    const texts = Object.fromEntries(languages.map((lng) => [lng, load(lng)]))
    const cn = texts.cn!
    for (const lng of languages) {
      const chinese = lng === 'cn' || lng === 'big5'
      const hasHan = chinese || lng === 'ja'
      for (const [key, text] of Object.entries(texts[lng]!)) {
        const at = `${key} in ${lng}`
        expect(placeholders(text), at).toEqual(placeholders(cn[key]!))
        // The note on campaign pictures is laid out otherwise in some languages.
        if (key !== 'marketActive_17') expect(markup(text), at).toEqual(markup(cn[key]!))
        // Chinese joins texts without blanks where the other languages need one.
        expect(outerBlanks(text), at).toEqual(outerBlanks(texts[chinese ? 'cn' : 'en']![key]!))
        // Each language is named in itself, as in "日本語".
        const isLanguage = /^(?:login\d|lng_)/.test(key)
        expect(hasHan || isLanguage || !/\p{Script=Han}/u.test(text), at).toBe(true)
      }
    }
  })
})
