import { createHash } from 'node:crypto'
import { readFile } from 'node:fs/promises'
import { extname, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { promisify } from 'node:util'
import { gzip } from 'node:zlib'
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify'

const types: Record<string, string> = {
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.mp3': 'audio/mpeg',
}
const packable = new Set(['.js', '.css', '.svg'])
const pack = promisify(gzip)

/** Every page of the program is built beside the service. */
const folder = fileURLToPath(new URL('./www', import.meta.url))

/** Built files carry a hash of their content in their name, so that browsers may keep them for good. */
const BUILT = /^(?:[\w-]+\/)*[\w.-]+-[\w-]{8}\.\w+$/
const FOR_GOOD = 'public, max-age=31536000, immutable'

/** The script that companies put on their sites: its name stays, so that browsers have to ask now and then. */
const LOADER = '/Web/js/loader.js'
const FOR_A_WHILE = 'public, max-age=600'

/** Pages run their own scripts only, and talk to the service only. Companies may frame the chat on their sites. */
const POLICY = [
  "default-src 'self'",
  "style-src 'self' 'unsafe-inline'",
  'img-src http: https: data: blob:',
  'media-src http: https: data: blob:',
].join('; ')

/** The scripts that stand in a page itself run too. */
function policyOf(markup: string): string {
  const own = [...markup.matchAll(/<script>(.*?)<\/script>/gs)].map(
    ([, code = '']) => `'sha256-${createHash('sha256').update(code).digest('base64')}'`,
  )
  return [POLICY, ["script-src 'self'", ...own].join(' ')].join('; ')
}

/** A built file as it travels. */
interface Sent {
  whole: Buffer
  packed?: Buffer
}

async function readBuilt(file: string): Promise<Sent | undefined> {
  const whole = await readFile(join(folder, file)).catch(() => undefined)
  return whole && { whole, packed: packable.has(extname(file)) ? await pack(whole) : undefined }
}

/** A page as it was built; none where only the service was. */
export const builtPage = (page: string): Promise<string | undefined> =>
  readFile(join(folder, page), 'utf8').catch(() => undefined)

/** Serves the pages for people outside the company, by their address. */
export function pageRoutes(http: FastifyInstance, pages: Record<string, string>): void {
  for (const [address, page] of Object.entries(pages)) {
    http.get(address, async (_request, reply) => {
      const markup = await builtPage(page)
      if (!markup) return reply.code(404).send()
      return reply
        .type('text/html; charset=utf-8')
        .header('Content-Security-Policy', policyOf(markup))
        .header('X-Content-Type-Options', 'nosniff')
        .header('Referrer-Policy', 'same-origin')
        .header('Cache-Control', 'no-cache')
        .send(markup)
    })
  }

  // One copy for all: whoever reads slowly would otherwise hold one each.
  const read = new Map<string, Sent>()
  async function send(request: FastifyRequest, reply: FastifyReply, file: string, caching: string) {
    const sent = read.get(file) ?? (await readBuilt(file))
    if (!sent) return reply.code(404).send()
    read.set(file, sent)
    const packed = /\bgzip\b/.test(request.headers['accept-encoding'] ?? '') ? sent.packed : undefined
    if (packed) reply.header('Content-Encoding', 'gzip')
    return reply
      .type(types[extname(file)]!)
      .header('Cache-Control', caching)
      .header('Vary', 'Accept-Encoding')
      .header('X-Content-Type-Options', 'nosniff')
      .header('Cross-Origin-Resource-Policy', 'cross-origin')
      .send(packed ?? sent.whole)
  }

  http.get(LOADER, (request, reply) => send(request, reply, 'loader.js', FOR_A_WHILE))
  http.get<{ Params: { '*': string } }>('/assets/*', async (request, reply) => {
    const { '*': file } = request.params
    if (!types[extname(file)] || !BUILT.test(file)) return reply.code(404).send()
    return send(request, reply, `assets/${file}`, FOR_GOOD)
  })
}
