/*
 * Builds the HTML page that shows one article to whoever has its link, and the content policy to
 * be sent with it. Title, author, account and source are encoded as plain text, while the body
 * goes through readableBody, which keeps its markup. The page needs no script and no other file of
 * its own.
 */
import type { Article } from '@/contract/articles'
import { htmlEncode } from '@/contract/text/htmlEncode'
import { readableBody } from '@/cloud/ground/readableBody'

/**
 * Stands inside the page because the policy allows inline styles only; a linked stylesheet
 * wouldn't load. The !important rules win over sizes that a body sets in its own style attributes,
 * which would otherwise push wide pictures out of the column.
 */
const STYLE = `
  :root { color-scheme: light }
  body { margin: 0; background: #fff; color: #1f2329; overflow-wrap: anywhere;
    font: 17px/1.8 'PingFang SC', 'Microsoft YaHei', 'Noto Sans CJK SC', 'Noto Sans', system-ui, sans-serif }
  main { max-width: 640px; margin: 0 auto; padding: 56px 24px 96px }
  h1 { margin: 0; font-size: 26px; line-height: 1.4; text-wrap: balance }
  header p { margin: 12px 0 0; color: #646a73; font-size: 14px; line-height: 22px }
  header span + span { margin-inline-start: 12px }
  article { margin-top: 32px }
  article :is(p, ul, ol, blockquote, figure) { margin: 0 0 1em }
  article :is(h1, h2, h3, h4) { margin: 1.6em 0 0.6em; font-size: 19px; line-height: 1.5 }
  article :is(section, div, blockquote) > :last-child { margin-bottom: 0 }
  article blockquote { padding-inline-start: 16px; border-inline-start: 3px solid #d3d9d9; color: #646a73 }
  article :is(img, video) { max-width: 100% !important; height: auto !important; border-radius: 4px }
  article table { max-width: 100%; border-collapse: collapse }
  article :is(td, th) { padding: 6px 10px; border: 1px solid #e4e8e8 }
  a { color: #0b8276; text-underline-offset: 3px }
  footer { margin-top: 48px; padding-top: 16px; border-top: 1px solid #e4e8e8; font-size: 14px }
  @media (width < 600px) { main { padding: 24px 20px 64px } h1 { font-size: 22px } article { margin-top: 24px } }
`

/** Whatever a body from outside may hold: nothing in it runs, sends or leads the page away by itself. */
export const PREVIEW_POLICY = [
  "default-src 'none'",
  'img-src http: https: data:',
  'media-src http: https:',
  "style-src 'unsafe-inline'",
  "base-uri 'none'",
  "form-action 'none'",
  'sandbox allow-popups allow-popups-to-escape-sandbox',
].join('; ')

/** An article as its readers will see it. */
export function previewPage(article: Article, { account, day }: { account: string; day: string }): string {
  const { title, author, content, content_source_url: source } = article
  // Leaves out what is empty, so an article without an author gets no blank span.
  const facts = [author, account, day].filter(Boolean)
  const host = /^https?:/i.test(source) && URL.canParse(source) ? new URL(source).host : ''
  return `<!doctype html>
<html>
<head><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>${htmlEncode(title || account)}</title><style>${STYLE}</style></head>
<body><main>
<header><h1>${htmlEncode(title)}</h1><p>${facts.map((fact) => `<span>${htmlEncode(fact)}</span>`).join('')}</p></header>
<article>${readableBody(content)}</article>
${host && `<footer><a href="${htmlEncode(source)}" target="_blank" rel="noopener">${htmlEncode(host)} ↗</a></footer>`}
</main></body>
</html>`
}
