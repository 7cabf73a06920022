import { randomBytes } from 'node:crypto'
import { createReadStream, createWriteStream, mkdirSync } from 'node:fs'
import { rm, stat, writeFile } from 'node:fs/promises'
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http'
import { extname, join, posix } from 'node:path'
import { pipeline } from 'node:stream/promises'
import { WebSocketServer, type WebSocket } from 'ws'
import type { PageFrame, PickedFile } from '@/contract/windowLink'
import { Downloads } from './downloads'
import type { PageWindow } from './pageWindow'

const TYPES: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.mp3': 'audio/mpeg',
  '.woff2': 'font/woff2',
}

/** Pages run their own scripts only; company pages may stand in frames, and nobody may frame the workbench. */
const POLICY = [
  "default-src 'self'",
  "script-src 'self'",
  "style-src 'self' 'unsafe-inline'",
  'img-src http: https: data: blob:',
  'media-src http: https: data: blob:',
  // Without the last two, a link to a mail address takes the company's page away that it stands on.
  'frame-src http: https: mailto: tel:',
  "frame-ancestors 'none'",
  // A form would open pages past the guard that holds for links.
  "form-action 'none'",
].join('; ')

const MOST_PICKED = 2 * 1024 * 1024 * 1024

interface BridgeOptions {
  /** The host's own folder. */
  folder: string
  pages: string
  port: number
  origins?: string[]
}

/** Serves the pages and their sockets, on loopback only. */
export class BridgeServer {
  readonly downloads = new Downloads()
  private readonly windows = new Map<string, PageWindow>()
  private readonly http: Server
  private readonly sockets = new WebSocketServer({ noServer: true, maxPayload: 64 * 1024 * 1024 })
  /** Copies of the files that agents picked; gone with the program, or at the next start after it was killed. */
  private readonly picked: string
  private port: number

  constructor(private readonly options: BridgeOptions) {
    this.port = options.port
    this.picked = join(options.folder, 'picked')
    this.http = createServer((request, response) => {
      // A malformed address or a broken upload concerns only its sender.
      this.serve(request, response).catch(() => response.destroy())
    })
    this.http.on('upgrade', (request, socket, head) => {
      if (request.url !== '/bridge' || !this.isOwnPage(request)) return socket.destroy()
      this.sockets.handleUpgrade(request, socket, head, (link) => this.greet(link))
    })
  }

  get address(): string {
    return `http://127.0.0.1:${this.port}/`
  }

  /** Opens a login window for a tab that showed the launch key; gives the address it goes on to. */
  onLaunch?: (key: string) => Promise<string | undefined>

  async listen(): Promise<void> {
    await this.removePicked()
    await new Promise<void>((resolve, reject) => {
      this.http.once('error', reject)
      this.http.listen(this.port, '127.0.0.1', resolve)
    })
    const bound = this.http.address()
    if (bound && typeof bound === 'object') this.port = bound.port
  }

  add(window: PageWindow): void {
    this.windows.set(window.secret, window)
  }

  remove(window: PageWindow): void {
    this.windows.delete(window.secret)
    window.close()
  }

  /** Keeps what a page sent inside a request like a picked file. */
  async keep(name: string, bytes: Uint8Array): Promise<PickedFile> {
    const { path, stored } = this.newPicked()
    await writeFile(path, bytes)
    return { stored, name, size: bytes.length, type: '' }
  }

  /** The copy of a picked file is needed no more. */
  forget(file: PickedFile): void {
    // Whoever still reads it may keep it from going; then it goes with the program.
    rm(this.pickedPath(file), { force: true }).catch(() => undefined)
  }

  reloadPages(): void {
    for (const window of this.windows.values()) window.command({ kind: 'reload' })
  }

  /** The path of a picked file's copy. */
  pickedPath({ stored }: PickedFile): string {
    if (!/^[0-9a-f]{32}$/.test(stored)) throw new Error('No picked file has this name')
    return join(this.picked, stored)
  }

  async close(): Promise<void> {
    for (const window of this.windows.values()) window.close()
    // Pages that are just connecting, or no longer answer, would hold the program for ever.
    for (const socket of this.sockets.clients) socket.terminate()
    this.http.closeAllConnections()
    await new Promise((resolve) => this.http.close(resolve))
    await this.removePicked()
  }

  /** What a virus scanner still reads goes at the next start. */
  private async removePicked(): Promise<void> {
    await rm(this.picked, { recursive: true, force: true, maxRetries: 4 }).catch(() => undefined)
  }

  private isOwnPage({ headers }: IncomingMessage): boolean {
    const own = [`http://127.0.0.1:${this.port}`, ...(this.options.origins ?? [])]
    return own.includes(headers.origin ?? '')
  }

  /** The first frame names the window by its secret; anything else is turned away. */
  private greet(socket: WebSocket): void {
    socket.on('error', () => socket.terminate())
    socket.once('message', (data) => {
      const [key, again] = readHello(String(data))
      const window = key && this.windows.get(key)
      if (window) return window.attach(socket, again)
      const launch = key && this.onLaunch ? this.onLaunch(key) : Promise.resolve(undefined)
      void launch.then((address) => {
        if (address) socket.send(JSON.stringify(['shell', { kind: 'show', address }]))
        else socket.close(1008)
      })
    })
  }

  private async serve(request: IncomingMessage, response: ServerResponse): Promise<void> {
    const { pathname, searchParams } = new URL(request.url ?? '/', this.address)
    // A name that only looks like this machine's would let a foreign page read ours.
    if (!/^(127\.0\.0\.1|localhost)(:\d+)?$/.test(request.headers.host ?? ''))
      return void response.writeHead(421).end()
    if (request.method === 'PUT' && pathname === '/picked') {
      return this.keepPicked(request, response, searchParams.get('name') ?? '')
    }
    if (request.method !== 'GET' && request.method !== 'HEAD') return void response.writeHead(405).end()
    if (await this.downloads.serve(pathname, response)) return
    await this.servePage(decodeURIComponent(pathname), response)
  }

  private async servePage(pathname: string, response: ServerResponse): Promise<void> {
    let path = posix.normalize(pathname)
    if (path.endsWith('/')) path += 'index.html'
    else if (!extname(path)) path += '.html'
    const file = join(this.options.pages, path)
    const size =
      file.startsWith(join(this.options.pages, '/')) && (await stat(file).catch(() => undefined))?.size
    if (size === false || size === undefined) return void response.writeHead(404).end()
    response.writeHead(200, {
      'Content-Type': TYPES[extname(file)] ?? 'application/octet-stream',
      'Content-Length': size,
      'Content-Security-Policy': POLICY,
      'Referrer-Policy': 'no-referrer',
      'X-Content-Type-Options': 'nosniff',
      // Built files carry a hash of their content in their name; pages don't.
      'Cache-Control': /-[\w-]{8}\.\w+$/.test(file) ? 'max-age=31536000, immutable' : 'no-cache',
    })
    createReadStream(file).pipe(response)
  }

  private newPicked(): { path: string; stored: string } {
    mkdirSync(this.picked, { recursive: true, mode: 0o700 })
    const stored = randomBytes(16).toString('hex')
    return { path: join(this.picked, stored), stored }
  }

  /** Takes the bytes of a file that the agent picked in a window. */
  private async keepPicked(request: IncomingMessage, response: ServerResponse, name: string): Promise<void> {
    const secret = request.headers.authorization?.replace(/^Bearer /, '') ?? ''
    const size = Number(request.headers['content-length'] ?? Number.NaN)
    if (!this.windows.has(secret)) return void response.writeHead(401).end()
    if (!(size <= MOST_PICKED)) return void response.writeHead(413).end()
    const { path, stored } = this.newPicked()
    await pipeline(request, createWriteStream(path))
    const file: PickedFile = { stored, name, size, type: request.headers['content-type'] ?? '' }
    response.writeHead(200, { 'Content-Type': TYPES['.json'] }).end(JSON.stringify(file))
  }
}

function readHello(data: string): [key?: string, again?: boolean] {
  try {
    const [kind, key, again] = JSON.parse(data) as PageFrame
    return kind === 'hello' && typeof key === 'string' ? [key, again === true] : []
  } catch {
    return []
  }
}
