import type { FastifyInstance } from 'fastify'

/** Shows pictures that the service draws itself, by their paths. */
export function showPictures(
  http: FastifyInstance,
  pictures: Iterable<readonly [path: string, svg: string]>,
) {
  for (const [path, svg] of pictures)
    http.get(path, async (_request, reply) =>
      reply.type('image/svg+xml').header('Cache-Control', 'public, max-age=86400').send(svg),
    )
}
