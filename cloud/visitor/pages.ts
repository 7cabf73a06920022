import { readFile } from 'node:fs/promises'
import { extname, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import type { FastifyInstance } from 'fastify'

const types: Record<string, string> = {
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.mp3': 'audio/mpeg',
}

/** Every page of the program is built beside the service. */
const folder = fileURLToPath(new URL('./www', import.meta.url))

/** Built files carry a hash of their content in their name, so that browsers may keep them for good. */
const BUILT = /^(?:[\w-]+\/)*[\w.-]+-[\w-]{8}\.\w+$/

/** Pages run their own scripts only, and talk to the service only. Companies may frame the chat on their sites. */
const POLICY = [
  "default-src 'self'",
  "style-src 'self' 'unsafe-inline'",
  'img-src http: https: data: blob:',
  'media-src http: https: data: blob:',
].join('; ')

/** Serves the pages for people outside the company, by their address. */
export function pageRoutes(http: FastifyInstance, pages: Record<string, string>): void {
  for (const [address, page] of Object.entries(pages)) {
    http.get(address, async (_request, reply) => {
      const markup = await readFile(join(folder, page)).catch(() => undefined)
      if (!markup) return reply.code(404).send()
      return reply
        .type('text/html; charset=utf-8')
        .header('Content-Security-Policy', POLICY)
        .header('X-Content-Type-Options', 'nosniff')
        .header('Referrer-Policy', 'same-origin')
        .header('Cache-Control', 'no-cache')
        .send(markup)
    })
  }

  // One copy for all: whoever reads slowly would otherwise hold one each.
  const read = new Map<string, Buffer>()
  http.get<{ Params: { '*': string } }>('/assets/*', async ({ params: { '*': file } }, reply) => {
    const type = types[extname(file)]
    if (!type || !BUILT.test(file)) return reply.code(404).send()
    const content = read.get(file) ?? (await readFile(join(folder, 'assets', file)).catch(() => undefined))
    if (!content) return reply.code(404).send()
    read.set(file, content)
    return reply
      .type(type)
      .header('Cache-Control', 'public, max-age=31536000, immutable')
      .header('X-Content-Type-Options', 'nosniff')
      .send(content)
  })
}
