/*
 * Answers a fixed set of public addresses with markup from `sitePage`, in the language asked for
 * by `lng` or in English if that is missing or unknown.
 */
import { isProgramLanguage } from '@/contract/programLanguages'
import type { Area } from '../../area'
import { sitePage } from './sitePage'

/**
 * `as const` keeps the names literal, so one that has no section in `sitePage` doesn't compile.
 */
const pages = {
  '/terms': 'terms',
  '/privacy': 'privacy',
  '/register': 'register',
  '/whatsapp': 'whatsapp',
  '/line': 'line',
  '/telegram': 'telegram',
  '/messenger': 'messenger',
  '/kuaishou': 'kuaishou',
  '/xiaohongshu': 'xiaohongshu',
  '/help/doc/channels-web.html': 'help',
} as const

/** The public pages to which the login window and other screens lead. */
export const site: Area = {
  routes(http, office) {
    for (const [address, page] of Object.entries(pages)) {
      // The policy allows inline styles and nothing else: a script, picture or style sheet added
      // to a page would not load until it is widened here.
      http.get<{ Querystring: { lng?: unknown } }>(address, async ({ query: { lng } }, reply) =>
        reply
          .type('text/html; charset=utf-8')
          .header('Content-Security-Policy', "default-src 'none'; style-src 'unsafe-inline'")
          .header('X-Content-Type-Options', 'nosniff')
          .send(sitePage(page, isProgramLanguage(lng) ? lng : 'en', office.address)),
      )
    }
  },
}
