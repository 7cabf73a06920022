import { request as requestPlainly } from 'node:http'
import { request as requestSafely } from 'node:https'

const LONGEST = 5_000
/** Some servers stop working when nobody listens to their answer; more than this is no answer. */
const MOST_READ = 64 * 1024

interface PostOptions {
  headers?: Record<string, string>
  signal?: AbortSignal
  /** Milliseconds. */
  longest?: number
  /** Bytes of the answer. */
  most?: number
}

/** The other side has answered, but not with 2xx. */
export class RefusedPost extends Error {
  constructor(readonly status: number) {
    super(`answered with ${status}`)
  }
}

/** The other side has taken too long. */
export class LatePost extends Error {
  constructor() {
    super('no answer in time')
  }
}

/**
 * Posts JSON to an address that the company has typed, and to no other: a redirect counts as a failure, like every
 * answer that isn't 2xx. Whatever the other side does, it is over after five seconds, or after
 * `longest`. Gives what was answered.
 */
export function postJson(
  address: string,
  body: string,
  { headers, signal, longest = LONGEST, most = MOST_READ }: PostOptions = {},
): Promise<string> {
  const request = /^https:/i.test(address) ? requestSafely : requestPlainly
  return new Promise((resolve, reject) => {
    const posted = request(address, {
      method: 'POST',
      headers: { 'content-type': 'application/json', 'content-length': Buffer.byteLength(body), ...headers },
      signal,
    })
    const end = setTimeout(() => posted.destroy(new LatePost()), longest)
    posted.on('close', () => clearTimeout(end))
    posted.on('error', reject)
    posted.on('response', (response) => {
      const { statusCode = 0 } = response
      const parts: Buffer[] = []
      let read = 0
      response.on('data', (part: Buffer) => {
        parts.push(part)
        read += part.length
        if (read > most) response.destroy()
      })
      response.on('error', () => undefined)
      response.on('close', () => {
        if (statusCode >= 200 && statusCode < 300) resolve(Buffer.concat(parts).toString())
        else reject(new RefusedPost(statusCode))
      })
    })
    posted.end(body)
  })
}
