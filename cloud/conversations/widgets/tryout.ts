import type { FastifyInstance } from 'fastify'
import { embedCode } from '@/contract/embedCode'
import { ServiceError } from '@/contract/serviceError'
import { htmlEncode } from '@/contract/text/htmlEncode'
import { widgetType } from '@/contract/widgets'
import { qrCode } from '@/programs/qrCode'
import type { Office } from '../../office'
import { builtPage } from '@/cloud/ground/builtPages'
import { companyName } from '@/cloud/company/profile/shown'
import { widgetAt } from './look'

const QR_SIZE = 300

const HEAD = `<!doctype html>
<html>
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1, interactive-widget=resizes-content">`

/** Where a widget can be tried: a link leads to the chat, a plug-in stands on a page. */
export async function previewOf({ store, address }: Office, { appid }: { appid: string }) {
  const widget = widgetAt(store, appid)
  if (!widget) throw new ServiceError('appid_error')
  const page = widget.apptype === widgetType.link ? 'chat' : 'preview'
  const url = `${address}${page}?appid=${appid}`
  return { url, base64: await qrCode(url, QR_SIZE) }
}

/**
 * The page that a company puts on its own server to have the chat under an address of its own. What its address says
 * goes on to the chat, and where it stands as well.
 */
export function chatPage(office: Office, appid: string): string {
  if (!widgetAt(office.store, appid)) throw new ServiceError('appid_error')
  const address = `${office.address}chat?appid=${appid}`
  return `${HEAD}
<title>${htmlEncode(companyName(office))}</title>
<style>html, body { height: 100%; margin: 0; overflow: hidden } iframe { width: 100%; height: 100%; border: 0 }</style>
</head>
<body>
<iframe allow="microphone; autoplay; clipboard-write; fullscreen"></iframe>
<script>
var here = encodeURIComponent(location.href), before = encodeURIComponent(document.referrer);
document.querySelector('iframe').src =
  '${address}' + location.search.replace('?', '&') + '&tp=' + here + '&tr=' + before;
</script>
</body>
</html>
`
}

/** A page such as a company has, with one of its plug-in widgets on it. */
export function previewRoute(http: FastifyInstance, office: Office): void {
  http.get<{ Querystring: { appid?: unknown } }>('/preview', async (request, reply) => {
    const widget = widgetAt(office.store, String(request.query.appid))
    const page = widget && (await builtPage('preview/index.html'))
    if (!page) return reply.code(404).send()
    const { address } = office
    const code = embedCode({ appid: widget.appid, address, host: new URL(address).host })
    return reply
      .type('text/html; charset=utf-8')
      .header('X-Content-Type-Options', 'nosniff')
      .send(
        page
          .replace('<title>', (title) => title + htmlEncode(companyName(office)))
          .replace('</body>', (end) => code + end),
      )
  })
}
