import { get, type IncomingMessage } from 'node:http'
import { get as getSecure } from 'node:https'
import { Readable } from 'node:stream'
import type { ProxySettings } from '@/contract/hosts/hostLogin'
import { isUsed, proxyAgent, proxyOptions } from './proxyAgent'

const MOST_REDIRECTS = 20

/** Asks for a file as `fetch` does, which knows no proxy, through that of the agent if there is one. */
export async function openFile(address: string, proxy?: ProxySettings): Promise<Response> {
  if (!isUsed(proxy) || !/^https?:/i.test(address)) return fetch(address)
  let place = new URL(address)
  for (let redirects = 0; redirects <= MOST_REDIRECTS; redirects++) {
    const answer = await ask(place, proxy)
    const { statusCode = 0, headers } = answer
    if (statusCode === 200) {
      const body = Readable.toWeb(answer) as ReadableStream
      return new Response(body, { headers: headers as Record<string, string> })
    }
    answer.destroy()
    if (!(statusCode >= 300 && statusCode < 400 && headers.location)) return Response.error()
    place = new URL(headers.location, place)
  }
  return Response.error()
}

/** A proxy opens a tunnel to encrypted pages; others it mostly fetches itself alone. */
function ask(place: URL, proxy: ProxySettings): Promise<IncomingMessage> {
  return new Promise((resolve, reject) => {
    const plain = { 'Accept-Encoding': 'identity' }
    const { headers, ...server } = proxyOptions(proxy)
    const asked =
      place.protocol === 'https:'
        ? getSecure(place, { agent: proxyAgent(place, proxy), headers: plain }, resolve)
        : get({ ...server, path: place.href, headers: { ...plain, ...headers, Host: place.host } }, resolve)
    asked.once('error', reject)
  })
}
