import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { onTestFinished } from 'vitest'
import WebSocket from 'ws'
import { openSample } from '@/cloud/sample'
import { serve } from '@/cloud/server'
import { openService } from '@/cloud/service'
import type { LoginRequest } from '@/contract/hosts/hostLogin'
import type { HostFrame, PageFrame } from '@/contract/windowLink'
import { Program } from '../program'
import { MachineSettings } from '../settings/machineSettings'
import { RecordingShell } from '../shell/recordingShell'
import { choosePorts } from '../start/ports'
import { openFront } from './secureFront'

/** Plays the page of a window: it connects as the page does and keeps what the host pushes. */
export class TestPage {
  readonly pushes: [entryPoint: string, ...args: unknown[]][] = []
  private readonly socket: WebSocket
  private readonly listeners = new Set<() => void>()
  private readonly answers = new Map<number, unknown>()
  private called = 0
  private gone = false

  /** `again`: a page that had lost its connection. */
  constructor(address: string, { again = false } = {}) {
    const { origin, hash } = new URL(address)
    this.socket = new WebSocket(`${origin.replace('http', 'ws')}/bridge`, { origin })
    this.socket.on('open', () => this.socket.send(JSON.stringify(['hello', hash.slice(1), again])))
    this.socket.on('message', (data) => {
      const frame = JSON.parse(String(data)) as HostFrame
      if (frame[0] === 'push') this.pushes.push(frame.slice(1) as [string, ...unknown[]])
      if (frame[0] === 'ended' && frame.length > 2) this.pushes.push(frame.slice(2) as [string, ...unknown[]])
      if (frame[0] === 'answer') this.answers.set(frame[1], frame[2])
      this.listeners.forEach((listener) => listener())
    })
    this.socket.on('close', () => {
      this.gone = true
      this.listeners.forEach((listener) => listener())
    })
  }

  send(object: string, operation: string, ...args: unknown[]): void {
    this.transmit(['send', ++this.called, object, operation, ...args])
  }

  /** Waits for the answer of an operation that has one of its own. */
  async call(object: string, operation: string, ...args: unknown[]): Promise<unknown> {
    const number = ++this.called
    this.transmit(['call', number, object, operation, ...args])
    while (!this.answers.has(number)) await this.change()
    return this.answers.get(number)
  }

  async closed(): Promise<void> {
    while (!this.gone) await this.change()
  }

  /** The arguments of the next push to an entry point; nothing when the host closes the window instead. */
  async next(entryPoint: string): Promise<unknown[] | undefined> {
    for (;;) {
      const at = this.pushes.findIndex(([name]) => name === entryPoint)
      if (at >= 0) return this.pushes.splice(at, 1)[0]!.slice(1)
      if (this.gone) return undefined
      await this.change()
    }
  }

  private transmit(frame: PageFrame): void {
    const transmit = () => this.socket.send(JSON.stringify(frame))
    if (this.socket.readyState === WebSocket.CONNECTING) this.socket.once('open', transmit)
    else transmit()
  }

  private change(): Promise<void> {
    return new Promise((resolve) => {
      this.listeners.add(resolve)
    })
  }
}

/** Starts host and service on a temporary folder, with one agent and without a screen; `secure`: behind a certificate. */
export async function startHost({ secure = false } = {}) {
  const folder = mkdtempSync(join(tmpdir(), 'host-'))
  const ports = await choosePorts(folder, 0)
  const local = `http://127.0.0.1:${ports.service}/`
  const address = secure ? (await openFront(ports.service)).address : local
  const service = openService({ folder: join(folder, 'service'), address })
  const stopService = await serve(service, ports.service)
  const [admin] = await openSample(service.office, { samples: false, language: 'cn' })
  const settings = new MachineSettings(folder)
  settings.language = 'cn'
  const program = new Program({
    folder,
    settings,
    pages: folder,
    port: 0,
    service: address,
    isOwnService: true,
    version: '1.0.0',
  })
  await program.server.listen()
  onTestFinished(async () => {
    await program.server.close()
    await stopService()
    service.close()
    rmSync(folder, { recursive: true, force: true })
  })

  const request: LoginRequest = { ...admin!, remberpwd: 1, autologin: 1, agree: 1 }
  return {
    folder,
    program,
    /** The service behind it. */
    office: service.office,
    /** What the login window sends for the agent. */
    request,
    /** Opens a login window on a desktop of its own; `page` plays the page of the newest window there. */
    async open() {
      const shell = new RecordingShell()
      const context = await program.openLogin(shell)
      const page = (state?: { again: boolean }) => new TestPage(shell.windows.at(-1)!.plan.address, state)
      return { context, shell, page }
    },
  }
}
