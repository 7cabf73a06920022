import { isProgramLanguage } from '@/contract/programLanguages'
import type { Area } from '../area'
import { sitePage } from './sitePage'

/** The public pages that the login window leads to, and those that help to connect channels. */
export const site: Area = {
  routes(http) {
    for (const page of ['terms', 'privacy', 'register', 'whatsapp'] as const) {
      http.get<{ Querystring: { lng?: unknown } }>(`/${page}`, async ({ query: { lng } }, reply) =>
        reply
          .type('text/html; charset=utf-8')
          .header('Content-Security-Policy', "default-src 'none'; style-src 'unsafe-inline'")
          .header('X-Content-Type-Options', 'nosniff')
          .send(sitePage(page, isProgramLanguage(lng) ? lng : 'en')),
      )
    }
  },
}
