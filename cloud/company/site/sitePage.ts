/*
 * Builds the public pages as complete HTML from texts in six languages. A page's name picks its
 * sections, each section's key picks a heading and a paragraph, and the language picks the file
 * they come from. Nothing is fetched or stored; the same arguments give the same page.
 */
import { programLanguages, type ProgramLanguage } from '@/contract/programLanguages'
import big5 from './texts/site_big5.json'
import cn from './texts/site_cn.json'
import en from './texts/site_en.json'
import kr from './texts/site_kr.json'
import th from './texts/site_th.json'
import vi from './texts/site_vi.json'

type Key = keyof typeof cn

/**
 * The keys are those of the Chinese file, and a language that lacks one of them doesn't compile.
 */
const texts: Record<ProgramLanguage, Record<Key, string>> = { big5, cn, en, kr, th, vi }

/**
 * The order here is the order on the page. Besides its own key for the heading, a section needs
 * one ending in `_text`, and a page one ending in `_title`.
 */
const sections = {
  terms: ['terms_1', 'terms_2', 'terms_3'],
  privacy: ['privacy_1', 'privacy_2', 'privacy_3'],
  register: ['register_1', 'register_2'],
  whatsapp: ['whatsapp_1', 'whatsapp_2', 'whatsapp_3', 'whatsapp_4'],
  line: ['line_1', 'line_2', 'line_3'],
  telegram: ['telegram_1', 'telegram_2', 'telegram_3'],
  messenger: ['messenger_1', 'messenger_2', 'messenger_3'],
  kuaishou: ['kuaishou_1', 'kuaishou_2', 'kuaishou_3'],
  xiaohongshu: ['xiaohongshu_1', 'xiaohongshu_2', 'xiaohongshu_3'],
  help: ['help_1', 'help_2', 'help_3'],
} as const

/** Under which names screens lead to a section. */
const anchors: Partial<Record<Key, string>> = {
  help_1: 'page-content-15',
  help_2: 'page-content-16',
  help_3: 'page-content-17',
}

type SitePage = keyof typeof sections

/**
 * Stands inside the page because the route's policy forbids style sheets from elsewhere.
 */
const STYLE = `
  body { margin: 0; padding: 12vh 24px 48px; background: #f5f7f7; color: #1f2329;
    font: 16px/28px 'PingFang SC', 'Microsoft YaHei', 'Noto Sans CJK SC', 'Noto Sans', system-ui, sans-serif }
  main { box-sizing: border-box; max-width: 640px; margin: 0 auto; padding: 40px 48px 48px;
    border: 1px solid #e4e8e8; border-top: 4px solid #0b8276; border-radius: 10px; background: #fff }
  header { color: #0b8276; font-weight: bold }
  h1 { margin: 4px 0 0; font-size: 28px; line-height: 40px }
  h2 { margin: 28px 0 4px; font-size: 18px }
  p { margin: 0; color: #646a73; overflow-wrap: anywhere }
  @media (width < 600px) { body { padding: 0; background: #fff } main { padding: 24px; border-width: 4px 0 0; border-radius: 0 } }
`

/** A public page as markup; everything in it is our own text, with the service's address in its places. */
export function sitePage(page: SitePage, lng: ProgramLanguage, address: string): string {
  // `terms_1` gives the heading, `terms_1_text` the paragraph. The id is the section's key unless
  // `anchors` has another, so `help_1` becomes `page-content-15` and links to it keep working.
  // Texts go in as markup without escaping, and the address replaces the first `{0}` of a
  // paragraph.
  const text = texts[lng]
  const body = sections[page]
    .map(
      (key) =>
        `<h2 id="${anchors[key] ?? key}">${text[key]}</h2><p>${text[`${key}_text`].replace('{0}', address)}</p>`,
    )
    .join('')
  const title = text[`${page}_title`]
  return `<!doctype html>
<html lang="${programLanguages[lng]}">
<head><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>${title} - Quorvanta</title><style>${STYLE}</style></head>
<body><main><header>Quorvanta</header><h1>${title}</h1>${body}</main></body>
</html>`
}
